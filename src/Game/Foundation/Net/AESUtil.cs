using System.Security.Cryptography;
using System.Text;

namespace Lumaret.Foundation;

/// <summary>
/// Texts as AES cipher in Base64. The mode without a vector is what the other side expects: equal texts have equal ciphers.
/// </summary>
public static class AESUtil
{
    /// <param name="key">16, 24 or 32 bytes as text.</param>
    public static string Encrypt(string input, string key)
    {
        using var aes = Cipher(key);
        return Convert.ToBase64String(aes.EncryptEcb(Encoding.UTF8.GetBytes(input), PaddingMode.PKCS7));
    }

    /// <exception cref="CryptographicException">The key does not fit the cipher.</exception>
    /// <exception cref="FormatException">The input is no Base64.</exception>
    public static string Decrypt(string input, string key)
    {
        using var aes = Cipher(key);
        using var reader = new StreamReader(new MemoryStream(aes.DecryptEcb(Convert.FromBase64String(input), PaddingMode.PKCS7)), Encoding.UTF8);
        return reader.ReadToEnd(); // drops a byte order mark
    }

    private static Aes Cipher(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return aes;
    }
}
