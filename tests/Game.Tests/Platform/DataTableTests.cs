/*
 * Checks that data tables load by name and that their rows come out alike from text and from
 * packed bytes. The loading tests give a host a table name and an asset path, step it once so that
 * the outcome events arrive, and then look at those events or at the rows.
 */
using Lumaret.Platform;

namespace Lumaret.Tests.Platform;

public class DataTableTests
{
    [Fact]
    public void The_shipped_tables_hold_the_rows_that_the_game_asks_for()
    {
        using var host = TestHost.Create();
        var failed = new List<string>();
        host.Events.Subscribe<DataTableFailedEvent>((_, e) => failed.Add(e.AssetName));
        string[] names = ["UIForm", "BlockTypeSetting", "JourneyLevel"];
        foreach (string name in names)
            host.DataTables.LoadDataTable(name, $"Assets/GameMain/DataTables/{name}.bytes");
        host.Step();
        Assert.Empty(failed);
        // A form id without a row would only be noticed when that form is opened, so each id but
        // Undefined is looked up here.
        Assert.All(Enum.GetValues<UIFormId>().Except([UIFormId.Undefined]), form => Assert.NotNull(host.DataTables.GetDataRow<DRUIForm>((int)form)));
    }

    [Fact]
    public void A_row_reads_the_same_from_text_and_bytes()
    {
        const string Text = "\t7\tany remark\t300\t8\t\"1,300,3\"\t-1";
        byte[] bytes = [7, 0xAC, 2, 8, 3, 0, 0, 0, 1, 0, 0, 0, 0x2C, 1, 0, 0, 3, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F];
        var fromText = new DRJourney();
        // Pack does two jobs: it returns the bytes and also fills fromText, which is why that row
        // can be checked below without being parsed.
        Assert.Equal(bytes, fromText.Pack(Text));
        var fromBytes = new DRJourney();
        fromBytes.ParseDataRow(bytes);
        foreach (var row in new[] { fromText, fromBytes })
        {
            Assert.Equal((7, 300, 8, -1), (row.Id, row.MaxLevelNumber, row.NextJourneyId, row.JourneyMapSouvenirId));
            Assert.Equal([1, 300, 3], row.LevelList);
        }
    }

    [Fact]
    public void A_packed_table_holds_the_same_rows()
    {
        using var folder = new TemporaryFolder();
        string text = File.ReadAllText(Path.Combine(LumaretGame.Setup.AssetFolder, "tables", "EffectResource_Color2.txt"));
        // Write is used for the path it returns; the empty text is then replaced by the packed
        // bytes.
        string packed = folder.Write("tables/EffectResource_Color2.bytes", "");
        File.WriteAllBytes(packed, DataTables.Pack(typeof(DREffectResource), text));
        using var host = new HeadlessHost(new HostSetup { AssetFolder = folder.Path });
        host.DataTables.LoadDataTable("EffectResource_Color2", "Assets/GameMain/DataTables/EffectResource_Color2.bytes");
        var row = host.DataTables.GetDataRow<DREffectResource>(182, "Color2");
        Assert.Equal(("board/outline_hot", 1f), (row?.EffectPath, row?.EffectDuration));
    }

    /// <summary>
    /// The path is the same in all cases, so the name alone decides: Journey with one further word
    /// loads, two further words or an unknown class raise no loaded event.
    /// </summary>
    [Theory]
    [InlineData("Journey_second", 1)]
    [InlineData("Journey_second_third", 0)]
    [InlineData("Unknown", 0)]
    public void A_name_with_one_more_word_is_a_further_table_of_its_class(string name, int answers)
    {
        using var host = TestHost.Create();
        int heard = 0;
        host.Events.Subscribe<DataTableLoadedEvent>((_, _) => heard++);
        host.DataTables.LoadDataTable(name, "Assets/GameMain/DataTables/JourneyLevel.bytes");
        host.Step();
        Assert.Equal(answers, heard);
    }
}
