namespace Lumaret.Foundation;

/// <summary>The latest notes of a running game, for tests and developers. Any thread may write.</summary>
public sealed class DebugLog
{
    private const int Kept = 500;

    private readonly Queue<string> lines = [];

    /// <summary>Set by developers who want to read along.</summary>
    public bool IsPrinted { get; set; } = Environment.GetEnvironmentVariable("LUMARET_LOG") == "1";

    public string[] Lines
    {
        get
        {
            lock (lines)
                return [.. lines];
        }
    }

    /// <summary>Gives the notes since it was asked last, and forgets them.</summary>
    public string[] Take()
    {
        lock (lines)
        {
            string[] taken = [.. lines];
            lines.Clear();
            return taken;
        }
    }

    public void Add(string line)
    {
        lock (lines)
        {
            lines.Enqueue(line);
            if (lines.Count > Kept)
                lines.Dequeue();
        }
        if (IsPrinted)
            Terminal.Print(line);
    }
}
