/*
 * Callers hand over lines with AddLog, which queues the writing and makes sure that the thread is
 * started. Each kind of line gets its own text file, opened with its first line and kept open
 * until Run ends.
 */
namespace Lumaret.Foundation.Runtime;

/// <summary>
/// The names become file names, so renaming one starts another file.
/// </summary>
public enum FileWriteType
{
    All,
    BlockTime,
}

/// <summary>Writes lines into a file for each kind, and all of them into one more, without holding up the caller.</summary>
/// <param name="rootPath">The files are in its folder "Log".</param>
public sealed class FileWriterThread(string rootPath) : ZVFLoopThread
{
    /// <summary>
    /// Has no lock, so only the posted actions and Run may touch it.
    /// </summary>
    private readonly Dictionary<FileWriteType, StreamWriter> writers = [];

    public void AddLog(FileWriteType type, string line)
    {
        Post(() =>
        {
            WriterOf(type).WriteLine(line);
            // A BlockTime line lands in two files, an All line just once.
            if (type != FileWriteType.All)
                WriterOf(FileWriteType.All).WriteLine(line);
        });
        Start("FileWriter");
    }

    protected override void Run(CancellationToken stop)
    {
        try
        {
            base.Run(stop);
        }
        finally
        {
            foreach (var writer in writers.Values)
                writer.Dispose();
            // Disposed writers must not be found again by WriterOf.
            writers.Clear();
        }
    }

    private StreamWriter WriterOf(FileWriteType type)
    {
        if (writers.TryGetValue(type, out var writer))
            return writer;
        string folder = Path.Combine(rootPath, "Log");
        Directory.CreateDirectory(folder);
        // Appending keeps the lines of former launches, and AutoFlush passes each line on without
        // waiting for Dispose.
        writers[type] = writer = new StreamWriter(Path.Combine(folder, $"{type}.txt"), append: true) { AutoFlush = true };
        var now = TimeTools.Now;
        writer.WriteLine($"Launch Begin Line ------------ {now.Month}_{now.Day}_{now.Hour}_{now.Minute}_{now.Second}_{now.Millisecond}");
        return writer;
    }
}
