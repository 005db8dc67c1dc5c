using System.IO.Compression;
using Lumaret.Recording;

namespace Lumaret.Studio;

/// <summary>Finds the record of a round, as it was kept or sent.</summary>
public static class RecordFile
{
    /// <param name="path">One of its files, its folder or its archive.</param>
    /// <exception cref="InvalidDataException">There is no record in it.</exception>
    public static PlayerOptReplayData Read(string path)
    {
        try
        {
            return PlayerOptJson.Read(ReadText(path));
        }
        catch (Exception e) when (e is not (IOException or UnauthorizedAccessException))
        {
            throw new InvalidDataException($"{path} holds no record: {e.Message}", e);
        }
    }

    private static string ReadText(string path)
    {
        if (Directory.Exists(path))
            return File.ReadAllText(Path.Combine(path, Whole(Directory.GetFiles(path).Select(static file => Path.GetFileName(file)))));
        if (!path.EndsWith(".zip", StringComparison.OrdinalIgnoreCase))
            return File.ReadAllText(path);
        using var archive = ZipFile.OpenRead(path);
        using var reader = new StreamReader(archive.GetEntry(Whole(archive.Entries.Select(static entry => entry.Name)))!.Open());
        return reader.ReadToEnd();
    }

    private static string Whole(IEnumerable<string> names) => PlayerOptJson.FindWhole(names) ?? throw new InvalidDataException("none of its files has a number for a name.");
}
