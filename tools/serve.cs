#:sdk Microsoft.NET.Sdk.Web
#:property EnableDefaultRunWorkingDirectory=false
// A content server for trying things out: dotnet run tools/serve.cs -- out/content
using Microsoft.Extensions.FileProviders;

if (args is not [var folder] || !Directory.Exists(folder))
{
    Console.Error.WriteLine("Name the folder to serve, as in: dotnet run tools/serve.cs -- out/content");
    return 1;
}
var app = WebApplication.Create(["--urls", "http://127.0.0.1:5000", "--Logging:LogLevel:Microsoft.Extensions.Hosting=None"]);
app.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(Path.GetFullPath(folder)), ServeUnknownFileTypes = true });
try
{
    app.Run();
    return 0;
}
catch (IOException e) // most likely it runs already
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
