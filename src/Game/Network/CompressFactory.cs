using System.IO.Compression;

namespace Lumaret.Network;

/// <summary>Makes what is sent smaller.</summary>
public static class CompressFactory
{
    private const int MinCompressLength = 500; // what is shorter hardly shrinks

    /// <returns>Null when it is not worth it.</returns>
    public static byte[]? Gzip(byte[] source)
    {
        if (source.Length < MinCompressLength)
            return null;
        var compressed = new MemoryStream();
        using (var stream = new GZipStream(compressed, CompressionLevel.Optimal))
            stream.Write(source);
        return compressed.ToArray();
    }
}
