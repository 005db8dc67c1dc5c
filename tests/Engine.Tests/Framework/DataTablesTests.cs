/*
 * Loads the same table once as text and once as bytes, and checks that both give equal rows, then
 * that missing or damaged files are told by an event. The nested Row reads its columns into a
 * single string, so one comparison covers each kind of value. Load only asks for the table; the
 * events come with the next step of the host.
 */
using System.Globalization;
using Lumaret.Engine.Framework;

namespace Lumaret.Engine.Tests.Framework;

public class DataTablesTests
{
    private sealed class Row : DataRow
    {
        public string Content { get; private set; } = "";

        /// <summary>
        /// The calls must follow the order of the columns in the table, as each one takes the next
        /// value. Comment passes over the remark, which is not part of Content.
        /// </summary>
        protected override void Read(DataColumns columns)
        {
            columns.Comment();
            Content = string.Create(CultureInfo.InvariantCulture, $"{columns.Int()} {columns.Float()} {columns.Bool()} {columns.Text()} ")
                + string.Join('|', [.. columns.Ints().Select(i => $"{i}"), .. columns.Floats().Select(f => f.ToString(CultureInfo.InvariantCulture)), .. columns.Texts()]);
        }
    }

    private const string Text = "#\tid\tremark\n\t7\tany remark\t300\t0.5\tTRUE\t\"a b\"\t1,300\t2.5\tx,y\r\n\n\t8\t\tno number\t1\ttrue\t\t1\t1\t\n\t9\t\t-1\t0\tfalse\t\t1\t1\t\n";

    // Row 7, then row 9: each begins with its length.
    private const string Bytes = "28" + "07" + "AC02" + "0000003F" + "01" + "03612062" + "02000000010000002C010000" + "0100000000002040" + "0200000001780179"
        + "25" + "09" + "FFFFFFFF0F" + "00000000" + "00" + "00" + "0100000001000000" + "010000000000803F" + "0100000000" + "00000000";

    [Theory]
    [InlineData("text")]
    [InlineData("bytes")]
    public void Both_forms_of_a_table_give_the_same_rows(string form)
    {
        using var folder = new TemporaryFolder();
        if (form == "text")
            folder.Write("tables/Rows.txt", Text);
        else
            File.WriteAllBytes(folder.Write("tables/Rows.bytes", ""), Convert.FromHexString(Bytes));
        using var host = TestHost.Create(folder.Path);
        var told = new List<object?>();
        host.Events.Subscribe<DataTableLoadedEvent>((_, e) => told.Add(e.UserData));
        // The name asked for ends in .bytes in both cases, yet the table is also found when only
        // Rows.txt exists.
        host.DataTables.Load(typeof(Row), "Assets/GameMain/DataTables/Rows.bytes", userData: "mine");
        Assert.Empty(told);
        if (form == "text")
            Assert.Throws<FormatException>(() => host.Step()); // tells of row 8, which is left out
        else
            host.Step();
        // The table counts as loaded even though one row was left out.
        Assert.Equal(["mine"], told);
        Assert.Equal("300 0.5 True a b 1|300|2.5|x|y", host.DataTables.GetDataRow<Row>(7)?.Content);
        // The empty text leaves two spaces before the lists, and the empty last cell is a list of
        // one empty text, hence the bar at the end.
        Assert.Equal("-1 0 False  1|1|", host.DataTables.GetDataRow<Row>(9)?.Content);
        Assert.Null(host.DataTables.GetDataRow<Row>(8));
        Assert.Null(host.DataTables.GetDataRow<Row>(7, "another"));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("05")] // a row longer than the file
    [InlineData("FFFFFFFFFF")] // a length without end
    public void A_table_that_cannot_be_read_is_told(string? bytes)
    {
        using var folder = new TemporaryFolder();
        if (bytes != null)
            File.WriteAllBytes(folder.Write("tables/Rows.bytes", ""), Convert.FromHexString(bytes));
        using var host = TestHost.Create(folder.Path);
        var told = new List<string>();
        host.Events.Subscribe<DataTableFailedEvent>((_, e) => told.Add(e.AssetName));
        host.DataTables.Load(typeof(Row), "Assets/GameMain/DataTables/Rows.bytes");
        // The step does not throw here: the failure is told only by the event, under the name that
        // was asked for.
        host.Step();
        Assert.Equal(["Assets/GameMain/DataTables/Rows.bytes"], told);
    }
}
