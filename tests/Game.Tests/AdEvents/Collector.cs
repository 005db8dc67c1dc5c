using System.Threading.Channels;
using Lumaret.Tests.Network;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.AdEvents;

/// <summary>The other end of the ads' records: a server on this machine that reads them by tables of its own.</summary>
internal sealed class Collector : IAsyncDisposable
{
    private readonly Channel<byte[]> records = Channel.CreateUnbounded<byte[]>();
    private readonly Channel<string> questions = Channel.CreateUnbounded<string>();
    private TestServer server = null!; // from the start on

    public string Url => server.Url;

    /// <summary>What it does before an answer leaves.</summary>
    public Func<HttpResponse, Task> Answer { get; set; } = static _ => Task.CompletedTask;

    /// <summary>What it answers to a question about the player.</summary>
    public string Judgement { get; set; } = "{}";

    public bool HasRecords => records.Reader.Count > 0;

    public bool WasAsked => questions.Reader.Count > 0;

    public static async Task<Collector> Start()
    {
        var collector = new Collector();
        collector.server = await TestServer.Start(collector.Take);
        return collector;
    }

    public ValueTask DisposeAsync() => server.DisposeAsync();

    public Task<byte[]> NextBytes() => records.Reader.Next();

    public async Task<JObject> Next() => CollectorForm.Read(await NextBytes());

    public Task<string> NextQuestion() => questions.Reader.Next();

    /// <summary>The next record of this name. Others before it are left out.</summary>
    public async Task<JObject> Next(string name)
    {
        while (true)
            if (await Next() is var record && (string?)record["event_name"] == name)
                return record;
    }

    private async Task Take(HttpContext context)
    {
        string address = context.Request.Path + context.Request.QueryString;
        if (context.Request.Method == "GET")
        {
            questions.Writer.TryWrite(address);
            await Answer(context.Response);
            await context.Response.WriteAsync(Judgement);
            return;
        }
        var body = new MemoryStream();
        await context.Request.Body.CopyToAsync(body);
        Assert.Equal(("/api/v1/g_event?gdpr=0", "application/json"), (address, context.Request.ContentType));
        var answer = Answer; // a test that has its record may already prepare the answer to the next
        records.Writer.TryWrite(body.ToArray());
        await answer(context.Response);
    }
}
