/*
 * Runs a real web server inside the test process: Start builds it, gives the delegate every
 * request, and returns only once the server listens.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Lumaret.Tests.Network;

/// <summary>A web server on this machine that answers as the test wants.</summary>
internal sealed class TestServer : IAsyncDisposable
{
    private readonly WebApplication app;

    private TestServer(WebApplication app) => this.app = app;

    public string Url => app.Urls.First();

    public static async Task<TestServer> Start(RequestDelegate answer)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        var app = builder.Build();
        // Port 0 lets the system pick a free port, so servers can run side by side; the address
        // with the real port is known only after StartAsync.
        app.Urls.Add("http://127.0.0.1:0");
        app.UseWebSockets();
        app.Run(answer);
        await app.StartAsync();
        return new TestServer(app);
    }

    public ValueTask DisposeAsync() => app.DisposeAsync();
}
