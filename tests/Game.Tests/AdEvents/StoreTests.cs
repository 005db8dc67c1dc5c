/*
 * Checks the SQLite store that keeps events of a day and sends them later through the helper.
 * Events go in through Keep and out through UploadAllDatabaseEvent, and are recognised at the
 * collector by their slot numbers. The other tests start from a database file that is outdated or
 * damaged.
 */
using Lumaret.AdEvents;
using Lumaret.AdEvents.Store;
using Microsoft.Data.Sqlite;

namespace Lumaret.Tests.AdEvents;

public sealed class StoreTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task What_is_kept_of_a_day_is_sent_once_the_newest_first()
    {
        await using var library = await Library.Open();
        await library.Collector.Next("device_event");
        using var store = new AdHelperEventInfoDB(library.Helper, library.Clock, folder.Path);
        Keep(store, 1);
        // Lets the worker finish with event 1 before the clock moves into the next day.
        await library.Pass(0);
        // From noon, twelve hours and 1 ms lead just past midnight. Event 1 now belongs to the day
        // before and is not sent; 2 to 212 are.
        await library.Pass(12 * 3_600_000 + 1); // a new day
        for (int i = 2; i <= 212; i++)
            Keep(store, i);
        library.Collector.Answer = static response =>
        {
            response.StatusCode = 500;
            return Task.CompletedTask;
        };
        store.UploadAllDatabaseEvent();
        int[] first = await Slots(5);
        // The five newest, 208 to 212, leave first. They are sorted because their order of arrival
        // is not fixed.
        Assert.Equal(Enumerable.Range(208, 5), first.Order());
        library.Collector.Answer = static _ => Task.CompletedTask;
        await library.Answered(1 + 5); // and the first record
        // Long enough for the second tries, due after two seconds, and for the remaining 206
        // events, 2 to 207.
        await library.Pass(1_000_000);
        int[] all = await Slots(5 + 206); // the second tries of the first, and the others
        Assert.Equal(Enumerable.Range(2, 211), all.Order());
        await library.Answered(211);
        store.UploadAllDatabaseEvent();
        await library.Helper.Worker.Flush();
        await library.Pass(1_000_000);
        // A second upload finds nothing, so what was accepted is not sent again.
        Assert.False(library.Collector.HasRecords);

        async Task<int[]> Slots(int count)
        {
            int[] slots = new int[count];
            for (int i = 0; i < count; i++)
            {
                var meta = (await library.Collector.Next())["event_meta"]!;
                // This mark tells records from the database from those sent directly, which carry
                // "false".
                Assert.Equal("true", (string?)meta["extra"]!["IsDbData"]);
                slots[i] = (int)meta["slot_id"]!;
            }
            return slots;
        }
    }

    [Theory]
    [InlineData("CREATE TABLE EventInfoTable (EventId INTEGER PRIMARY KEY AUTOINCREMENT, eventday TEXT)")] // of an older version
    [InlineData("CREATE TABLE Other (Id INTEGER)")]
    public async Task A_database_of_an_older_version_is_brought_up_to_date(string before)
    {
        // The old file must exist before the store opens it. Without pooling, disposing the
        // connection also lets go of the file.
        using (var connection = new SqliteConnection($"Data Source={Path.Combine(folder.Path, "event_caches_infos.db")};Pooling=False"))
        {
            connection.Open();
            new SqliteCommand(before, connection).ExecuteNonQuery();
        }
        await using var library = await Library.Open();
        await library.Collector.Next("device_event");
        using var store = new AdHelperEventInfoDB(library.Helper, library.Clock, folder.Path, databaseName: "");
        Keep(store, 7);
        store.UploadAllDatabaseEvent();
        Assert.Equal(7, (int)(await library.Collector.Next())["event_meta"]!["slot_id"]!);
    }

    [Fact]
    public async Task A_damaged_database_costs_only_what_it_keeps()
    {
        // These bytes are no SQLite file, so keeping and uploading cannot work. The faults are
        // reported instead of thrown, and event 8, which goes past the store, still arrives.
        File.WriteAllText(Path.Combine(folder.Path, "adeventinfos.db"), new string('x', 5000));
        await using var library = await Library.Open();
        await library.Collector.Next("device_event");
        using var store = new AdHelperEventInfoDB(library.Helper, library.Clock, folder.Path);
        Keep(store, 7);
        store.UploadAllDatabaseEvent();
        library.Helper.LogSlotEvent(8, 0);
        Assert.Equal(8, (int)(await library.Collector.Next())["event_meta"]!["slot_id"]!);
        Assert.Equal(2, library.Faults.Count);
    }

    /// <summary>
    /// The nested initializer sets SlotId on the EventMeta that GEvent brings along; it makes no
    /// new one.
    /// </summary>
    private static void Keep(AdHelperEventInfoDB store, int slot) => store.SaveEventToDB(new GEvent { EventMeta = { SlotId = slot } });
}
