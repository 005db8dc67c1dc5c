using System.Net;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Channels;

namespace Lumaret.Platform;

/// <summary>
/// Posts records, signed, beside the game. Nobody waits for an answer: a record that cannot be delivered is dropped, and when
/// too many wait the oldest goes.
/// </summary>
public sealed class EventChannel
{
    private const int MostWaiting = 200, Senders = 2;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    // A post that follows a redirect arrives empty and looks delivered.
    private static readonly HttpClient Shared =
        new(new SocketsHttpHandler { AllowAutoRedirect = false }) { Timeout = Timeout.InfiniteTimeSpan };

    private readonly record struct Post(Uri Address, string Record, string KeyId, string Key, CancellationToken Refusal);

    private readonly Channel<Post> waiting = Channel.CreateBounded<Post>(new BoundedChannelOptions(MostWaiting) { FullMode = BoundedChannelFullMode.DropOldest });
    private bool hasSenders;

    internal HttpClient Client { get; set; } = Shared;

    internal int Waiting => waiting.Reader.Count;

    /// <param name="record">A JSON object.</param>
    public void Send(Uri address, string record)
    {
        if (!hasSenders)
            for (int i = 0; i < Senders; i++)
                Task.Run(SendAll);
        hasSenders = true;
        waiting.Writer.TryWrite(new(
            address, record,
            PlatformBridge.getConfigString("Application.ESReport.KeyId", ""),
            PlatformBridge.getConfigString("Application.ESReport.Key", ""),
            Host.Current.Single<Consent>().Refusal));
    }

    /// <summary>The form that a record is posted as. The signature is that of the content as it is before it is encoded.</summary>
    internal static string Form(string content, string keyId, string key)
    {
        string signature = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(content)));
        (string Name, string Value)[] fields = [("sig_kv", keyId), ("signature", signature), ("content", content), ("cten", "p")];
        return string.Join('&', fields.Select(static field => $"{field.Name}={WebUtility.UrlEncode(field.Value)}"));
    }

    private async Task SendAll()
    {
        await foreach (var post in waiting.Reader.ReadAllAsync().ConfigureAwait(false))
            try
            {
                await Send(post).ConfigureAwait(false);
            }
            catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
            {
                Logging.LogError($"A record is lost: {e.Message}");
            }
    }

    private async Task Send(Post post)
    {
        if (post.Key == "")
            Logging.LogError("no hashkey");
        post.Refusal.ThrowIfCancellationRequested();
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(post.Refusal);
        patience.CancelAfter(Patience);
        using var request = new HttpRequestMessage(HttpMethod.Post, post.Address)
        {
            Content = new StringContent(
                Form($$"""{"data":[{{post.Record}}]}""", post.KeyId, post.Key),
                Encoding.UTF8, new MediaTypeHeaderValue("application/x-www-form-urlencoded", "utf-8")),
        };
        // Nobody reads on.
        using var answer = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
        answer.EnsureSuccessStatusCode();
        Logging.Log("log es ok");
    }
}
