namespace Lumaret.Network;

/// <summary>
/// A file on its way, which may take several runs of the game. Beside it lie what has come so far, and the server's mark
/// (ETag): that of the unfinished file while there is one, else that of the finished one.
/// </summary>
internal sealed class ResumableFile(string file)
{
    /// <summary>The file is complete, and only its mark is to be compared.</summary>
    public const long Complete = -1;

    private readonly string unfinished = file + ".tmp.12985", mark = file + ".info";

    /// <summary>Empty when nothing can be gone on with.</summary>
    public string Mark => File.Exists(mark) ? File.ReadAllText(mark) : "";

    /// <summary>The first byte that is missing.</summary>
    public long Position() =>
        Mark == "" ? 0
        : new FileInfo(unfinished) is { Exists: true } begun ? begun.Length
        : new FileInfo(file) is { Exists: true, Length: > 0 } ? Complete
        : 0;

    /// <summary>Begins anew. The old file stays until the new one is whole, and its mark must not outlive the first byte.</summary>
    public void Begin(string newMark)
    {
        Forget();
        File.Create(unfinished).Dispose();
        if (newMark != "")
            File.WriteAllText(mark, newMark);
    }

    public FileStream Append() => new(unfinished, FileMode.Append);

    public void Finish() => File.Move(unfinished, file, overwrite: true);

    /// <summary>Forgets what has come so far.</summary>
    public void Forget()
    {
        File.Delete(mark); // first: it vouches for the other
        File.Delete(unfinished);
    }

    /// <summary>Forgets the finished file, too: it is not what it should be.</summary>
    public void Discard()
    {
        Forget();
        File.Delete(file);
    }
}
