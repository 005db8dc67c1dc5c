using System.Net.NetworkInformation;
using System.Net.Sockets;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Network;

/// <summary>Fetches texts, files and more. A file whose download was interrupted goes on where it stopped.</summary>
public sealed class ZVHttpManager : Singleton<ZVHttpManager>
{
    private static readonly HttpClient Client = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(20), ConnectCallback = Connect }) { Timeout = Timeout.InfiniteTimeSpan };
    private static readonly Logger NetLog = new("ZVNetworkManager");

    private readonly JobQueue queue = new();
    private readonly List<(string Path, CancellationTokenSource End)> running = []; // and the lock for it

    /// <summary>For topics with needs of their own.</summary>
    public Dictionary<string, HttpConfiguration> Configurations { get; } = [];

    /// <summary>Sends a request, once those before it in its topic have ended. Whatever goes wrong is told by the response.</summary>
    /// <param name="fileName">Where the answer is written; empty to keep it in memory.</param>
    /// <param name="info">A text or values to be posted, signed by <see cref="NetworkGlobalConfig.PostEncrypt"/>. Without a signer they are not sent.</param>
    /// <param name="progress">Hears how many bytes of how many there are.</param>
    /// <param name="isPost">What is posted is answered with a text, with commands, or with mere bytes.</param>
    /// <param name="mostBytes">How long the answer may be. Nobody can be made to read on and on.</param>
    public async Task<ZVHttpResponse> SendMessageAsync(RequestType requestType, string url, string fileName = "", string topic = "",
        object? info = null, IProgress<(long Downloaded, long Length)>? progress = null, bool isPost = false, IReadOnlyDictionary<string, string>? headers = null, long mostBytes = AssetFiles.MostBytes)
    {
        if (Hindrance(url) is { } hindrance)
        {
            NetLog.Error($"http error,url:{url}, message is {hindrance}");
            return new ZVHttpResponse(ZVHttpResponse.Unusable, hindrance);
        }
        NetLog.LogFormat("http request url:{0}  head: {1}  requestType:{2} fileName:{3}", url, info == null ? "" : ZorvaneJson.Serialize(info), (int)requestType, fileName);
        var configuration = Configurations.GetValueOrDefault(topic) ?? new HttpConfiguration();
        string? content = null;
        if (isPost && requestType is not (RequestType.REQUEST_TEXT or RequestType.REQUEST_ProtoBuf or > RequestType.REQUEST_CUSTOM_BASELINE))
            requestType = RequestType.REQUEST_Binary;
        using var end = new CancellationTokenSource();
        var entry = (fileName == "" ? url : fileName, end);
        lock (running)
            running.Add(entry);
        try
        {
            var transfer = new DataTransfer(Client, Prepare, requestType, isPost ? "" : fileName, mostBytes, configuration.Timeout / configuration.MaxRetries, progress, end.Token);
            using var turn = await queue.Enter(topic, end.Token).ConfigureAwait(false);
            for (int attempt = 1; ; attempt++)
            {
                var response = await transfer.SendAsync().ConfigureAwait(false);
                if (response.IsSuccess)
                {
                    if (response.Data is string text)
                        NetLog.Log($"http response url:{url},data:{text}");
                    return response;
                }
                end.Token.ThrowIfCancellationRequested();
                NetLog.Error($"http error,url:{url}, message is {response.Message}");
                if (attempt >= configuration.MaxRetries)
                    return response;
            }
        }
        catch (OperationCanceledException)
        {
            return new ZVHttpResponse(ZVHttpResponse.Cancelled, "download cancelled");
        }
        finally
        {
            lock (running)
                running.Remove(entry);
        }

        HttpRequestMessage Prepare()
        {
            var request = new HttpRequestMessage(isPost ? HttpMethod.Post : HttpMethod.Get, url);
            if (info != null && NetworkGlobalConfig.Instance.PostEncrypt is { } signer)
                signer.Encrypt(request, content ??= ContentOf(info), configuration.Compress);
            if (headers != null)
                HttpManager.AddHeaders(request, headers);
            return request;
        }
    }

    /// <summary>As <see cref="SendMessageAsync"/>, for those who want to be called back.</summary>
    /// <param name="responseFinish">Gets the response's code, data and message, in a frame.</param>
    public async void SendMessage(RequestType requestType, string url, Action<int, object?, string> responseFinish, string fileName = "", string topic = "",
        object? info = null, IProgress<(long Downloaded, long Length)>? progress = null, bool isPost = false, IReadOnlyDictionary<string, string>? headers = null)
    {
        var host = Host.Current;
        var response = await SendMessageAsync(requestType, url, fileName, topic, info, progress, isPost, headers).ConfigureAwait(false);
        host.Post(() => responseFinish(response.Code, response.Data, response.Message));
    }

    /// <summary>Ends a request. What has come of a file stays for the next download.</summary>
    /// <param name="path">The file that it writes, or its address where it writes none.</param>
    public void Cancel(string path)
    {
        lock (running)
            running.Find(request => request.Path == path).End?.Cancel();
    }

    /// <summary>Why an address cannot be asked, or null.</summary>
    private static string? Hindrance(string url) =>
        (Uri.TryCreate(url, UriKind.Absolute, out var address) && address.IsLoopback) || NetworkInterface.GetIsNetworkAvailable()
            ? null // without a network there is still this machine
            : "Network not connected";

    /// <summary>Opens each connection as .NET would, and none that would end the game. Only here is known where a redirect leads.</summary>
    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext connection, CancellationToken end)
    {
        var request = connection.InitialRequestMessage;
        var (address, proxy) = (request.RequestUri!, HttpClient.DefaultProxy);
        bool isForHttps = address.Scheme == Uri.UriSchemeHttps || request.Method == HttpMethod.Connect // through a proxy
            || (!proxy.IsBypassed(address) && proxy.GetProxy(address)?.Scheme == Uri.UriSchemeHttps); // which is itself asked by https
        if (isForHttps && OpenSsl.IsMissing)
            throw new IOException("This system has no OpenSSL");
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(connection.DnsEndPoint, end).ConfigureAwait(false);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static string ContentOf(object info)
    {
        if (info is not Dictionary<string, object?> values)
            return (string)info;
        values.TryAdd(NetGUID.NAME, NetGUID.Instance.Generate());
        return ZorvaneJson.Serialize(NetworkGlobalConfig.Instance.PostCommonData?.Invoke(values) ?? values) ?? "";
    }
}
