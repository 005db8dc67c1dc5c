#:sdk Microsoft.NET.Sdk.Web
#:property EnableDefaultRunWorkingDirectory=false
// A content server for trying things out: dotnet run tools/serve.cs -- out/content
using Microsoft.Extensions.FileProviders;

var app = WebApplication.Create(["--urls", "http://127.0.0.1:5000"]);
app.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(Path.GetFullPath(args[0])), ServeUnknownFileTypes = true });
app.Run();
