using System.Buffers.Binary;
using System.Text;
using Lumaret.Foundation.Runtime;

namespace Lumaret.Analytics;

/// <summary>
/// Keeps texts in one file until somebody takes them, the oldest first. The file is a ring of slots; when it is full, the
/// oldest texts make room. A thread of its own writes. Nothing in the game keeps records yet.
/// </summary>
public sealed class FileRecordQueue : IDisposable
{
    private const int HeaderSize = 16;
    private const short Sign = 1;

    private readonly Lock access = new();
    private readonly ZVFLoopThread writer = new();
    private readonly string fileName;
    private readonly int recSize, recMax;
    private FileStream? fileStream;
    private int recCount, recFirst, recLast; // the slots of the oldest text and of the next

    /// <param name="recordSize">The bytes of a slot. A long text takes several, one after the other.</param>
    /// <param name="maxRecords">The slots of the ring.</param>
    public FileRecordQueue(string fileName, int recordSize, int maxRecords)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(recordSize);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(maxRecords);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(recordSize, short.MaxValue);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(maxRecords, short.MaxValue);
        (this.fileName, recSize, recMax) = (fileName, recordSize, maxRecords);
        try
        {
            fileStream = new FileStream(fileName, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"Cannot open file: {fileName}", e);
        }
        if (!TryReadHeader(fileStream))
            ClearAll();
        writer.Start(nameof(FileRecordQueue));
    }

    /// <summary>The texts that the file holds now.</summary>
    public int RecordCount
    {
        get
        {
            lock (access)
                return recCount;
        }
    }

    private int UsedSlots => recCount == 0 ? 0 : recFirst < recLast ? recLast - recFirst : recMax - recFirst + recLast;

    /// <summary>Returns at once; the text is written later.</summary>
    public void WriteRecord(string record)
    {
        if (record.Contains('\0'))
            throw new ArgumentException("A text ends at its first character 0.", nameof(record));
        if (SlotsFor(record) > recMax)
            throw new ArgumentException("FileRecordQueue::WriteRecord: record too long", nameof(record));
        _ = Open("WriteRecord");
        writer.Post(() => Add(record));
    }

    /// <summary>Acts when all that was given before has been written.</summary>
    public void DoAction(Action<FileRecordQueue> action) => writer.Post(() => action(this));

    /// <summary>The oldest texts, as many as there are and no more than asked for.</summary>
    public IReadOnlyList<string> FetchRecord(int count, bool remove)
    {
        lock (access)
        {
            var file = Open("FetchRecord");
            var records = new List<string>();
            var (slot, left) = (recFirst, UsedSlots);
            while (records.Count < Math.Min(count, recCount))
                records.Add(Read(file, ref slot, ref left));
            if (remove)
                RemoveRecord(records.Count);
            return records;
        }
    }

    /// <summary>Forgets the oldest texts.</summary>
    public void RemoveRecord(int count)
    {
        lock (access)
        {
            var file = Open("RemoveRecord");
            for (; count > 0 && recCount > 0; count--)
                RemoveOne(file);
            WriteHeader(file);
        }
    }

    public void ClearAll()
    {
        lock (access)
        {
            var file = Open("ClearAll");
            recCount = recFirst = recLast = 0;
            file.SetLength(HeaderSize);
            WriteHeader(file);
        }
    }

    /// <summary>Closes the file for good and deletes it.</summary>
    public void RemoveFile()
    {
        Dispose();
        File.Delete(fileName);
    }

    public void Dispose()
    {
        writer.Stop();
        lock (access)
        {
            fileStream?.Dispose();
            fileStream = null;
        }
    }

    private void Add(string record)
    {
        int slots = SlotsFor(record);
        byte[] bytes = new byte[slots * recSize]; // what follows the text is 0
        Encoding.UTF8.GetBytes(record, bytes);
        lock (access)
        {
            var file = Open("WriteRecord");
            for (int i = 0; i < slots; i++)
                if (recCount > 0 && (recLast + i) % recMax == recFirst)
                    RemoveOne(file);
            for (int i = 0; i < slots; i++)
            {
                RandomAccess.Write(file.SafeFileHandle, bytes.AsSpan(i * recSize, recSize), PlaceOf(recLast));
                recLast = After(recLast);
            }
            recCount++;
            WriteHeader(file);
        }
    }

    private void RemoveOne(FileStream file)
    {
        Span<byte> last = [0];
        do
        {
            RandomAccess.Read(file.SafeFileHandle, last, PlaceOf(recFirst) + recSize - 1);
            recFirst = After(recFirst);
        }
        while (last[0] != 0 && recFirst != recLast);
        recCount = recFirst == recLast ? 0 : recCount - 1;
    }

    /// <param name="left">The slots in use that have not been read yet.</param>
    private string Read(FileStream file, ref int slot, ref int left)
    {
        var bytes = new List<byte>();
        do
        {
            if (left-- == 0)
                throw new InvalidDataException("FileRecordQueue::FetchRecord: loop record");
            byte[] read = new byte[recSize];
            RandomAccess.Read(file.SafeFileHandle, read, PlaceOf(slot));
            bytes.AddRange(read);
            slot = After(slot);
        }
        while (bytes[^1] != 0);
        return Encoding.UTF8.GetString([.. bytes.TakeWhile(static b => b != 0)]);
    }

    /// <summary>Takes over what the file says of itself, if that can be true.</summary>
    private bool TryReadHeader(FileStream file)
    {
        Span<byte> header = stackalloc byte[HeaderSize];
        if (RandomAccess.Read(file.SafeFileHandle, header, 0) < HeaderSize)
            return false;
        var (sign, size, most) = (Number(header, 0), Number(header, 1), Number(header, 2));
        (recCount, recFirst, recLast) = (Number(header, 3), Number(header, 4), Number(header, 5));
        return sign == Sign && size == recSize && most == recMax
            && recFirst >= 0 && recFirst < recMax && recLast >= 0 && recLast < recMax && recCount >= 0 && recCount <= UsedSlots
            && file.Length >= PlaceOf(recCount == 0 ? 0 : recFirst < recLast ? recLast : recMax);

        static short Number(Span<byte> header, int place) => BinaryPrimitives.ReadInt16LittleEndian(header[(place * 2)..]);
    }

    private void WriteHeader(FileStream file)
    {
        Span<byte> header = stackalloc byte[HeaderSize];
        foreach (var (place, number) in new[] { Sign, recSize, recMax, recCount, recFirst, recLast }.Index())
            BinaryPrimitives.WriteInt16LittleEndian(header[(place * 2)..], (short)number);
        RandomAccess.Write(file.SafeFileHandle, header, 0);
    }

    private FileStream Open(string caller) => fileStream ?? throw new InvalidOperationException($"FileRecordQueue::{caller}: file not open");

    /// <summary>A text ends with a 0, for which there has to be room.</summary>
    private int SlotsFor(string record) => Encoding.UTF8.GetByteCount(record) / recSize + 1;

    private int After(int slot) => (slot + 1) % recMax;

    private long PlaceOf(int slot) => HeaderSize + (long)slot * recSize;
}
