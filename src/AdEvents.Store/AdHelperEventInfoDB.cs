using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Lumaret.AdEvents.Store;

/// <summary>
/// Keeps records in a database until they are sent, on the day of their making. The game does not use it, as it would bring a
/// database of 3 MB along; whoever does makes one of these beside the library. All this happens on the library's worker.
/// </summary>
/// <param name="databaseName">Names the file, without its ending.</param>
public sealed class AdHelperEventInfoDB(AdHelper library, TimeProvider clock, string folder, string databaseName = "adeventinfos") : IDisposable
{
    private const int BatchSize = 5, BatchMs = 5000;

    private static readonly (string Name, string Type)[] Columns = [("EventId", "INTEGER PRIMARY KEY AUTOINCREMENT"), ("EventDay", "TEXT"), ("EventData", "BLOB")];

    private SqliteConnection? connection; // open from the first use on

    private string Today => clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public void SaveEventToDB(GEvent record) => Try("keep a record", () =>
    {
        record.EventMeta.Extras["IsDbData"] = "true";
        using var insert = Command("INSERT INTO EventInfoTable (EventDay, EventData) VALUES (@day, @data)", ("@day", Today), ("@data", EventV1.Write(record)));
        insert.ExecuteNonQuery();
    });

    /// <summary>Sends what is kept of today, the newest first and a few at a time, and forgets what the collector has and what is older.</summary>
    public void UploadAllDatabaseEvent() => Try("send what is kept", () =>
    {
        using (var delete = Command("DELETE FROM EventInfoTable WHERE EventDay != @day", ("@day", Today)))
            delete.ExecuteNonQuery();
        int count = 0;
        using var read = Command("SELECT EventId, EventData FROM EventInfoTable ORDER BY EventId DESC");
        using var rows = read.ExecuteReader();
        while (rows.Read())
        {
            var (id, record) = (rows.GetInt64(0), rows.GetFieldValue<byte[]>(1));
            library.Worker.RunOnSerialThread(() => library.Events.Upload(record, isSent => Forget(id, isSent)), count++ / BatchSize * BatchMs);
        }
    });

    public void Dispose() => library.Worker.RunOnSerialThread(() => connection?.Dispose());

    private void Forget(long id, bool isSent)
    {
        if (isSent)
            Try("forget a record", () =>
            {
                using var delete = Command("DELETE FROM EventInfoTable WHERE EventId = @id", ("@id", id));
                delete.ExecuteNonQuery();
            });
    }

    /// <summary>A full disk or a damaged file costs these records and nothing else.</summary>
    private void Try(string what, Action action) => library.Worker.RunOnSerialThread(() =>
    {
        try
        {
            action();
        }
        catch (SqliteException e)
        {
            library.Log.W?.Invoke($"The store could not {what}: {e.Message}");
        }
    });

    private SqliteCommand Command(string text, params (string Name, object Value)[] parameters)
    {
        var command = (connection ??= Open()).CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command;
    }

    private SqliteConnection Open()
    {
        Directory.CreateDirectory(folder);
        string file = (databaseName == "" ? "event_caches_infos" : databaseName) + ".db";
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, file), Pooling = false }.ConnectionString); // a pool would keep the file locked
        try
        {
            opened.Open();
            Run($"CREATE TABLE IF NOT EXISTS EventInfoTable ({string.Join(", ", Columns.Select(static column => $"{column.Name} {column.Type}"))})");
            foreach (var (name, type) in Columns)
                if (!HasColumn(name))
                    Run($"ALTER TABLE EventInfoTable ADD COLUMN {name} {type}"); // an older version had fewer
            return opened;
        }
        catch (SqliteException)
        {
            opened.Dispose(); // or Windows lets nobody delete the damaged file
            throw;
        }

        void Run(string text)
        {
            using var command = new SqliteCommand(text, opened);
            command.ExecuteNonQuery();
        }

        bool HasColumn(string name)
        {
            using var command = new SqliteCommand("SELECT COUNT(*) FROM pragma_table_info('EventInfoTable') WHERE name = @name COLLATE NOCASE", opened);
            command.Parameters.AddWithValue("@name", name);
            return (long)command.ExecuteScalar()! > 0;
        }
    }
}
