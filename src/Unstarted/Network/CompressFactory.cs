using System.IO.Compression;

namespace Lumaret.Network;

public enum CompressType : byte
{
    Gzip = 1,

    /// <summary>The zlib format, which packed answers to commands have.</summary>
    Zip = 2,
}

/// <summary>Makes what is sent smaller, and reads what has come so.</summary>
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

    /// <param name="most">The bytes that it may become.</param>
    /// <exception cref="InvalidDataException">It is damaged, or becomes more.</exception>
    public static byte[] Decompress(CompressType type, byte[] compressed, long most)
    {
        var source = new MemoryStream(compressed);
        using Stream stream = type == CompressType.Gzip ? new GZipStream(source, CompressionMode.Decompress) : new ZLibStream(source, CompressionMode.Decompress);
        var content = new MemoryStream();
        byte[] part = new byte[4096];
        while (stream.Read(part) is > 0 and var length)
        {
            content.Write(part, 0, length);
            if (content.Length > most)
                throw new InvalidDataException($"Packed data becomes more than {most} bytes.");
        }
        return content.ToArray();
    }
}
