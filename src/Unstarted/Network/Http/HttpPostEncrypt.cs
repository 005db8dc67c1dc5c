using System.Security.Cryptography;
using System.Text;

namespace Lumaret.Network;

/// <summary>Signs with a key that only the game and the server know.</summary>
/// <param name="sigKey">Names the key to the server.</param>
/// <param name="hashKey">The key's 32 letters from the last to the first, as nobody shall find it by reading the program's texts.</param>
public sealed class HttpPostEncrypt(string sigKey, string hashKey) : IHttpPostEncrypt
{
    private readonly byte[]? key = hashKey.Length == 32 ? Encoding.ASCII.GetBytes([.. hashKey.Reverse()]) : null;

    public Dictionary<string, object?> Encrypt(string content) => new()
    {
        ["content"] = content,
        ["sig_kv"] = sigKey,
        ["signature"] = Convert.ToHexStringLower(HMACSHA256.HashData(key ?? throw new InvalidOperationException("There is no key to sign with."), Encoding.ASCII.GetBytes(content))),
        ["cten"] = "p",
    };

    public void Encrypt(HttpRequestMessage request, string content, bool compress)
    {
        var form = new FormUrlEncodedContent(Encrypt(content).Select(static field => KeyValuePair.Create(field.Key, (string?)field.Value)));
        request.Content = form;
        if (!compress || CompressFactory.Gzip(form.ReadAsByteArrayAsync().GetAwaiter().GetResult()) is not { } compressed)
            return;
        request.Content = new ByteArrayContent(compressed);
        request.Content.Headers.ContentType = form.Headers.ContentType;
        request.Content.Headers.ContentEncoding.Add("gzip");
    }
}
