namespace Lumaret.Network;

/// <summary>How a request went. Codes other than these are those of HTTP.</summary>
/// <param name="Message">The server's words, or what has gone wrong here.</param>
/// <param name="Data">What the answer was made into, see <see cref="RequestType"/>.</param>
public sealed record ZVHttpResponse(int Code, string Message, object? Data = null)
{
    public const int Success = 200, ConnectionTimedOut = 408, Cancelled = 10000, Failed = 10005, TimedOut = 10008;

    /// <summary>There is no network, or what has come is not what was announced.</summary>
    public const int Unusable = -1;

    public bool IsSuccess => Code == Success;
}
