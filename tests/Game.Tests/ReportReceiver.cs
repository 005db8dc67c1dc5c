/*
 * Receives the event channel's reports inside the test process. The constructor points the
 * settings at a made-up address and gives the channel an HttpClient that ends in this handler, so
 * no request reaches a network. SendAsync checks the signature, the fixed fields and the path, and
 * queues the record for Next. A request that fails a check is answered all the same but leaves
 * nothing in the queue, so a test notices it by Next not returning.
 */
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests;

/// <summary>The other end of the event channel. It opens a record only when it is signed.</summary>
internal sealed class ReportReceiver : HttpMessageHandler
{
    private const string Key = "0123456789abcdef0123456789abcdef";

    /// <summary>
    /// Unbounded, so that TryWrite has room however late the test reads.
    /// </summary>
    private readonly Channel<JObject> records = Channel.CreateUnbounded<JObject>();

    /// <summary>Has the host's records sent here.</summary>
    public ReportReceiver(Host host)
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set("Application.Receivers.Reports", "https://reports.example.org");
        settings.Set("Application.ESReport.KeyId", "A1234567");
        settings.Set("Application.ESReport.Key", Key);
        host.Single<EventChannel>().Client = new HttpClient(this);
    }

    /// <summary>What it makes of a record before it answers.</summary>
    public Func<Task<HttpStatusCode>> Answer { get; set; } = static () => Task.FromResult(HttpStatusCode.NoContent);

    /// <summary>
    /// Waits until a record comes, and ends with the test's cancellation if none does.
    /// </summary>
    public async Task<JObject> Next() => await records.Reader.ReadAsync(TestContext.Current.CancellationToken);

    /// <summary>The names of so many records, in the order of their making.</summary>
    public async Task<string[]> Next(int count)
    {
        var read = new List<JObject>();
        while (read.Count < count)
            read.Add(await Next());
        // Requests may arrive in another order than their records were made, so these are sorted
        // by event_id. Records beyond the count stay queued.
        return [.. read.OrderBy(static record => (int?)record["event_id"]).Select(static record => (string)record["h5Action"]!)];
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        string body = await request.Content!.ReadAsStringAsync(cancellationToken);
        // Splitting comes before decoding, so an encoded & or = inside a value does not break it.
        // A field without = or a name that comes twice throws.
        var fields = body.Split('&').Select(static field => field.Split('=')).ToDictionary(static f => f[0], static f => WebUtility.UrlDecode(f[1]));
        // The signature is made over the decoded content, in lower-case hex, with the key that the
        // constructor put into the settings.
        string signature = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(Key), Encoding.UTF8.GetBytes(fields["content"])));
        if (fields["signature"] == signature && fields["sig_kv"] == "A1234567" && fields["cten"] == "p" && request.RequestUri!.AbsolutePath == "/client_report")
            records.Writer.TryWrite((JObject)JObject.Parse(fields["content"])["data"]!.Single());
        // The record is queued before the answer is awaited, so a test can read it while Answer is
        // still held back or reports a failure.
        return new HttpResponseMessage(await Answer().WaitAsync(cancellationToken));
    }
}
