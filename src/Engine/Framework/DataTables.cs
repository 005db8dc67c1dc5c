namespace Lumaret.Engine.Framework;

/// <summary>How it went with a table. Nobody waits inside the call that reads it.</summary>
public abstract class DataTableEvent : GameEvent
{
    public string AssetName { get; internal set; } = "";

    public object? UserData { get; internal set; }

    public override void Clear() => UserData = null;
}

/// <summary>The table can be used.</summary>
public sealed class DataTableLoadedEvent : DataTableEvent;

/// <summary>There is no such table, or it cannot be read.</summary>
public sealed class DataTableFailedEvent : DataTableEvent
{
    public string Reason { get; internal set; } = "";
}

/// <summary>Rows by id, for a row class and a name where one class has several tables.</summary>
public sealed class DataTables(Host host)
{
    private readonly Dictionary<(Type RowClass, string Name), Dictionary<int, DataRow>> tables = [];

    /// <summary>Reads a table, whose form the ending of the file tells. An event tells how it went.</summary>
    public void Load(Type rowClass, string assetName, string name = "", object? userData = null)
    {
        try
        {
            tables[(rowClass, name)] = Read(rowClass, assetName);
            Tell<DataTableLoadedEvent>(assetName, userData);
        }
        catch (Exception e) when (e is IOException or FormatException or ArgumentException)
        {
            host.Warn($"The table {assetName} cannot be read: {e.Message}");
            Tell<DataTableFailedEvent>(assetName, userData).Reason = e.Message;
        }
    }

    /// <summary>The row, or null when the table or the row is not there.</summary>
    public T? GetDataRow<T>(int id, string name = "") where T : DataRow =>
        tables.TryGetValue((typeof(T), name), out var rows) ? (T?)rows.GetValueOrDefault(id) : null;

    /// <summary>The bytes of a table whose text designers have written.</summary>
    public static byte[] Pack(Type rowClass, string text)
    {
        var row = (DataRow)Activator.CreateInstance(rowClass)!;
        using var table = new MemoryStream();
        using var writer = new BinaryWriter(table);
        foreach (string line in RowsOf(text))
        {
            byte[] bytes = row.Pack(line);
            writer.Write7BitEncodedInt(bytes.Length);
            writer.Write(bytes);
        }
        return table.ToArray();
    }

    /// <summary>Lines that begin with # are remarks.</summary>
    private static IEnumerable<string> RowsOf(string text) =>
        text.Split('\n').Select(static line => line.TrimEnd('\r')).Where(static line => line.Length > 0 && line[0] != '#');

    private T Tell<T>(string assetName, object? userData) where T : DataTableEvent, new()
    {
        var happened = host.Pool.Acquire<T>();
        (happened.AssetName, happened.UserData) = (assetName, userData);
        host.Events.Fire(this, happened);
        return happened;
    }

    private Dictionary<int, DataRow> Read(Type rowClass, string assetName)
    {
        var rows = new Dictionary<int, DataRow>();
        if (host.Resources.FileOf(assetName).EndsWith(".bytes", StringComparison.Ordinal))
        {
            var file = new ByteColumns(host.Resources.Get<byte[]>(assetName));
            while (!file.IsAtEnd)
            {
                var bytes = file.Row();
                Add(row => row.ParseDataRow(bytes));
            }
        }
        else
        {
            foreach (string text in RowsOf(host.Resources.Get<string>(assetName)))
                Add(row => row.ParseDataRow(text));
        }
        return rows;

        // A row that cannot be read is told and missing; the others serve.
        void Add(Action<DataRow> parse) => host.Try(static a =>
        {
            var row = (DataRow)Activator.CreateInstance(a.rowClass)!;
            a.parse(row);
            a.rows.Add(row.Id, row);
        }, (rowClass, parse, rows));
    }
}
