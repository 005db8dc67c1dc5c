namespace Lumaret.Engine.Framework;

/// <summary>A row of a table that designers edit. It reads its columns once, in their order, whatever the file's form.</summary>
public abstract class DataRow
{
    public int Id { get; private set; }

    public void ParseDataRow(string text) => Parse(new TextColumns(text));

    public void ParseDataRow(ReadOnlyMemory<byte> bytes) => Parse(new ByteColumns(bytes));

    /// <summary>Reads the text and gives the same row as bytes.</summary>
    public byte[] Pack(string text)
    {
        var columns = new PackingColumns(text);
        Parse(columns);
        return columns.Bytes;
    }

    /// <summary>Reads what follows the id.</summary>
    protected abstract void Read(DataColumns columns);

    private void Parse(DataColumns columns)
    {
        Id = columns.Int();
        Read(columns);
    }
}
