using System.Text;
using Lumaret.Foundation.Runtime;
using ProtoBuf.Meta;

namespace Lumaret.Network;

/// <summary>Sends requests to the command server, and brings each answer to who waits for it.</summary>
public sealed class ResponseHandlerManager : Singleton<ResponseHandlerManager>
{
    private const int NotOpen = 10002, InvalidData = 10004;

    private static readonly Logger NetLog = new("ZVNetworkManager");

    private readonly Host host = Host.Current;
    private readonly ZVSocketManager socket = ZVSocketManager.Instance;
    private readonly Dictionary<int, Handler> handlers = [];

    /// <summary>The data as a JSON object, or null.</summary>
    public static object? JsonDecode(byte[] data) => ZorvaneJson.Deserialize(data) as Dictionary<string, object?>;

    public static object? StringDecode(byte[] data) => Encoding.UTF8.GetString(data);

    /// <summary>Reads the data as a message in protocol buffers.</summary>
    /// <param name="messages">Knows the type.</param>
    public static Func<byte[], object?> PBDecode<T>(TypeModel messages) => data => messages.Deserialize<T>(new ReadOnlyMemory<byte>(data));

    /// <summary>Says how answers to a command are read, and who hears of each.</summary>
    public void RegisterDecoder(int requestType, Func<byte[], object?> decode, Action<Response>? callback = null) => handlers[requestType] = new Handler(decode, callback);

    public bool HasDecoder(int requestType) => handlers.ContainsKey(requestType);

    /// <summary>Answers to the command are read no more, and who waits for one waits no longer.</summary>
    public void UnRegisterDecoder(int requestType)
    {
        if (handlers.Remove(requestType, out var handler))
            foreach (var (request, _) in handler.Waiting.Values.ToArray())
                request.Cancel();
    }

    /// <summary>Sends values as JSON. The request ends with the answer, or with an error when none can come any more.</summary>
    /// <param name="timeout">In seconds; 0 waits as long as the connection stands.</param>
    public AsyncCompletionHttp SendMessageAsyc(int requestType, Dictionary<string, object?>? postData = null, float timeout = 0)
    {
        string id = NetGUID.Instance.Generate();
        string? text = ZorvaneJson.Serialize(new Dictionary<string, object?>(postData ?? []) { [NetGUID.NAME] = id });
        return Ask(requestType, id, text, timeout);
    }

    /// <summary>Sends values with what all have in common, and signed, where <see cref="NetworkGlobalConfig"/> says how.</summary>
    public AsyncCompletionHttp SendEncryptMessage(int requestType, Dictionary<string, object?> postData, float timeout = 0)
    {
        var common = NetworkGlobalConfig.Instance;
        postData = common.PostCommonData?.Invoke(postData) ?? postData;
        return SendMessageAsyc(requestType, common.PostEncrypt?.Encrypt(ZorvaneJson.Serialize(postData) ?? "") ?? postData, timeout);
    }

    /// <summary>Brings an answer to its request, and to the callback of the command.</summary>
    /// <returns>What the decoder has made of it.</returns>
    public object? HandleResponse(Response response)
    {
        if (!handlers.TryGetValue(response.RequestType, out var handler))
            return null;
        object? decoded = response.Decode(handler.Decode);
        NetLog.Log($"response cmd:{response.RequestType}, code :{response.Code}, requestId:{response.RequestId}{(response.Error == "" ? "" : "Error:" + response.Error)}");
        string id = response.RequestId;
        if (id == "" && handler.Waiting.Count > 0)
        {
            NetLog.Error($"response requestId is null, cmd:{response.RequestType}, code:{response.Code}, msg:{response.Error}");
            if (handler.Waiting.Count == 1)
                id = handler.Waiting.Keys.First(); // it can only be meant
        }
        if (handler.Waiting.TryGetValue(id, out var waiting))
        {
            response.NetDuration = host.Clock.GetElapsedTime(waiting.SentAt).TotalMilliseconds;
            (response.Result as Dictionary<string, object?>)?["SocketNetDuration"] = response.NetDuration;
            waiting.Request.Done(response);
        }
        if (handler.Callback != null)
            host.Try(handler.Callback, response);
        return decoded;
    }

    protected override void OnSingletonInit()
    {
        RegisterDecoder(InnerSerializer.SignUp, JsonDecode, response =>
        {
            if (response.IsSuccess)
                socket.AcceptSignUp();
        });
        socket.Received += reply => HandleResponse(new Response(reply.RequestType, reply.Code, reply.Data));
        socket.OnConnectionStateChange += (status, _) =>
        {
            if (status is SocketStatus.Error or SocketStatus.Disconnect)
                FailAll();
        };
        NetworkGlobalConfig.Instance.CommandDecoder = ReadBody;
    }

    private AsyncCompletionHttp Ask(int requestType, string id, string? text, float timeout)
    {
        NetLog.LogFormat("require cmd:{0}, data:{1}", requestType, text);
        var request = AsyncCompletionHttp.NullObject;
        if (handlers.TryGetValue(requestType, out var handler))
        {
            if (handler.Waiting.TryGetValue(id, out var waiting))
                request = waiting.Request;
            else
            {
                request = new AsyncCompletionHttp(id, () => Ask(requestType, id, text, timeout));
                request.OnCompleted += _ => handler.Waiting.Remove(id);
            }
            request.Timeout(timeout);
            handler.Waiting[id] = (request, host.Clock.GetTimestamp());
        }
        _ = Send(requestType, id, text);
        return request;
    }

    private async Task Send(int requestType, string id, string? text)
    {
        byte[] data = Encoding.UTF8.GetBytes(text ?? "");
        bool canBeSent = data.Length is > 0 and <= InnerSerializer.MostData;
        if (canBeSent && await socket.Send(requestType, data))
            return;
        await Task.Yield(); // whoever has asked gets his request first
        if (canBeSent)
            Fail(requestType, id, NotOpen, "websock is not open yet!");
        else
            Fail(requestType, id, InvalidData, "input data error, serialize result is null!");
    }

    /// <summary>Answers a request that the server will not answer.</summary>
    private void Fail(int requestType, string id, int code, string text)
    {
        if (handlers.TryGetValue(requestType, out var handler) && handler.Waiting.ContainsKey(id))
            HandleResponse(new Response(requestType, code, null) { RequestId = id, Error = text });
    }

    private void FailAll()
    {
        foreach (var (requestType, handler) in handlers.ToArray())
            foreach (string id in handler.Waiting.Keys.ToArray())
                Fail(requestType, id, NotOpen, "websock is not open yet!");
    }

    /// <summary>Handles the answers that have come by HTTP, on another thread.</summary>
    /// <returns>What the decoder has made of the first, or the body where there is none.</returns>
    private object? ReadBody(byte[] body)
    {
        var replies = new List<CommandReply>();
        if (new InnerSerializer().Read(body, replies) is { } fault)
            NetLog.LogException(fault);
        var decoded = new List<object?>();
        host.MainThread.Send(_ =>
        {
            foreach (var reply in replies)
            {
                socket.Acknowledge(reply);
                decoded.Add(HandleResponse(new Response(reply.RequestType, reply.Code, reply.Data)));
            }
        }, null);
        return decoded is [var first, ..] ? first : body;
    }

    private sealed record Handler(Func<byte[], object?> Decode, Action<Response>? Callback)
    {
        public Dictionary<string, (AsyncCompletionHttp Request, long SentAt)> Waiting { get; } = [];
    }
}
