using System.Net.Http.Headers;
using System.Threading.Channels;

namespace Lumaret.AdEvents;

/// <summary>Sends requests in their order, two at a time. The answers come on the worker.</summary>
internal sealed class CHttpUtils : IDisposable
{
    public const int Success = 200, Failure = 0, Refused = -3;

    private const int MaxPreparedCount = 500, Senders = 2;
    private const int LongestAnswer = 1 << 20; // in bytes

    private readonly ThreadSwitcher worker;
    private readonly AdHelperLog log;
    private readonly Channel<RequestAction> waiting = Channel.CreateBounded<RequestAction>(MaxPreparedCount);

    // A post that follows a redirect arrives empty and looks delivered.
    private readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false, UseCookies = false, AllowAutoRedirect = false })
    {
        Timeout = TimeSpan.FromSeconds(30),
        MaxResponseContentBufferSize = LongestAnswer,
    };

    private readonly record struct RequestAction(Uri Url, byte[]? Body, Action<int, string> Callback);

    public CHttpUtils(ThreadSwitcher worker, AdHelperLog log)
    {
        (this.worker, this.log) = (worker, log);
        for (int i = 0; i < Senders; i++)
            Task.Run(Send);
    }

    /// <param name="body">Posted. Without one it is a question.</param>
    /// <param name="callback">Gets the status and the text of the answer; no text when there is no good answer.</param>
    public void HttpAsyncRequest(Uri url, byte[]? body, Action<int, string> callback)
    {
        if (!waiting.Writer.TryWrite(new(url, body, callback)))
            worker.RunOnSerialThread(() => callback(Refused, ""));
    }

    public void Dispose()
    {
        waiting.Writer.TryComplete();
        client.Dispose();
    }

    private async Task Send()
    {
        await foreach (var request in waiting.Reader.ReadAllAsync().ConfigureAwait(false))
        {
            var (status, text) = await Exchange(request).ConfigureAwait(false);
            worker.RunOnSerialThread(() => request.Callback(status, text));
            log.D?.Invoke($"{request.Url.AbsolutePath} is answered with {status}: {text}");
        }
    }

    private async Task<(int Status, string Text)> Exchange(RequestAction request)
    {
        try
        {
            using var message = new HttpRequestMessage(request.Body == null ? HttpMethod.Get : HttpMethod.Post, request.Url);
            if (request.Body != null)
                message.Content = new ByteArrayContent(request.Body) { Headers = { ContentType = new MediaTypeHeaderValue("application/json") } }; // as the collector wants it
            using var response = await client.SendAsync(message).ConfigureAwait(false);
            response.EnsureSuccessStatusCode();
            response.Content.Headers.ContentType = null; // it is UTF-8, whatever they call it
            return ((int)response.StatusCode, await response.Content.ReadAsStringAsync().ConfigureAwait(false));
        }
        catch (Exception e) // no connection, no answer in time, a bad one, or the end of the game
        {
            log.W?.Invoke($"No answer from {request.Url.Host}: {e.Message}");
            return (Failure, "");
        }
    }
}
