namespace Lumaret.Network;

/// <summary>Signs what is sent, so that the server knows that it comes from the game.</summary>
public interface IHttpPostEncrypt
{
    /// <summary>Makes a signed form the body of a request.</summary>
    void Encrypt(HttpRequestMessage request, string content, bool compress);

    /// <summary>The fields of the signed form.</summary>
    Dictionary<string, object?> Encrypt(string content);
}
