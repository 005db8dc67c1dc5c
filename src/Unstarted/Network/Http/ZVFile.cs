using Lumaret.Foundation.Runtime;

namespace Lumaret.Network;

/// <summary>The file system, for those who wait by <see cref="IAwaiter"/>.</summary>
public static class ZVFile
{
    public static bool Exists(string path) => File.Exists(path);

    public static void Delete(string path) => File.Delete(path);

    public static void WriteAllText(string path, string contents) => File.WriteAllText(path, contents);

    public static void Move(string sourceFileName, string destFileName) => File.Move(sourceFileName, destFileName);

    public static Stream OpenRead(string path) => File.OpenRead(path);

    /// <summary>What goes wrong is the operation's error.</summary>
    public static async IAwaiter<string> ReadAllText(string path) => await File.ReadAllTextAsync(path);
}

public static class ZVDirectory
{
    public static void CreateDirectory(string path) => Directory.CreateDirectory(path);

    public static bool Exists(string path) => Directory.Exists(path);
}

public sealed class ZVFileInfo(string path)
{
    /// <summary>0 when there is no such file.</summary>
    public async IAwaiter<long> GetLength() => await Task.FromResult(new FileInfo(path) is { Exists: true } file ? file.Length : 0);
}

public sealed class ZVFileStream(string path, FileMode mode) : IDisposable
{
    private readonly FileStream stream = new(path, mode);

    public long Length => stream.Length;

    public void Write(byte[] array, int offset, int count) => stream.Write(array, offset, count);

    public void Dispose() => stream.Dispose();
}
