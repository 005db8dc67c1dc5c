using System.Globalization;
using System.Text;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Network;

/// <summary>
/// An answer of the command server, or why there is none. Most are JSON: an object with "meta", which tells how it went,
/// and "data".
/// </summary>
public sealed class Response(int requestType, int code, byte[]? data)
{
    private const int Success = 200;

    public int RequestType => requestType;

    public int Code { get; private set; } = code;

    public bool IsSuccess => Code == Success;

    /// <summary>The id of the request that it answers. A server that speaks on its own gives none.</summary>
    public string RequestId { get; internal set; } = "";

    public string Error { get; internal set; } = "";

    /// <summary>What has been made of the data.</summary>
    public object? Result { get; private set; }

    /// <summary>From the request to the answer, in ms.</summary>
    public double NetDuration { get; internal set; }

    /// <returns>All that the decoder has found, not only its "data".</returns>
    internal object? Decode(Func<byte[], object?> decode)
    {
        object? decoded = null;
        try
        {
            if (IsSuccess && data != null)
                decoded = Result = decode(data);
        }
        catch (Exception e) // decoders fail in many ways, and the request has to end
        {
            Logger.GlobalLogger.LogException(e);
        }
        if (decoded is Dictionary<string, object?> envelope)
        {
            if (envelope.GetValueOrDefault("meta") is Dictionary<string, object?> meta)
                ReadMeta(meta);
            Result = envelope.GetValueOrDefault("data", envelope);
        }
        else if (decoded == null && !IsSuccess && Error == "")
            Error = data == null ? "data is null" : Encoding.UTF8.GetString(data);
        return decoded;
    }

    private void ReadMeta(Dictionary<string, object?> meta)
    {
        try
        {
            if (meta.TryGetValue("code", out object? told))
                Code = Convert.ToInt32(told, CultureInfo.InvariantCulture) is not 0 and var other ? other : Success;
            if (!IsSuccess)
                Error = meta.GetValueOrDefault("error_message")?.ToString() ?? "";
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException)
        {
            Error = e.Message;
        }
        RequestId = meta.GetValueOrDefault(NetGUID.NAME)?.ToString() ?? "";
    }
}

/// <summary>A request whose answer is still to come.</summary>
/// <param name="resend">Sends it once more.</param>
public sealed class AsyncCompletionHttp(string requestId, Func<AsyncCompletionHttp> resend) : AsyncCompletionSource<Response>
{
    /// <summary>Stands for a request whose answer nobody would understand.</summary>
    public static AsyncCompletionHttp NullObject { get; } = MakeNull();

    public bool IsSuccess => Result?.IsSuccess == true;

    public override string Error =>
        base.Error != "" ? base.Error
        : Result == null ? $"req_id:{requestId},error:Result is null"
        : Result.Error != "" ? $"req_id:{requestId},error:{Result.Error}"
        : "";

    /// <summary>Sends the same once more, under the same id. While an answer is awaited, it stays this request that gets it.</summary>
    public AsyncCompletionHttp ResendAsync() => resend();

    private static AsyncCompletionHttp MakeNull()
    {
        var ended = new AsyncCompletionHttp("", static () => NullObject);
        ended.SetError("null");
        return ended;
    }
}
