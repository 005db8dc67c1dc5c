/*
 * Checks a table of configuration values kept in a local file. GenLocalNV builds the file from a
 * configuration text, the typed getters read it, and RecodeValue with RecodeLocalNv replaces it by
 * values gathered one at a time. Each test has a folder of its own, so no table exists at its
 * start.
 */
using Lumaret.Platform;

namespace Lumaret.Tests.Platform;

public sealed class LocalTableTests : IDisposable
{
    private const string Configuration = """{"json_id": 5, "topics": {"a": {"variations": {"switch": {"value": true}, "list": {"value": [1, 2]}, "odd": {"value": "yes"}}}, "b": {}}}""";

    private readonly HeadlessHost host = TestHost.Create(); // keeps the log
    private readonly TemporaryFolder folder = new();
    private readonly LocalNVManager table;

    public LocalTableTests() => table = new LocalNVManager(Path.Combine(folder.Path, "LocalNV.json"));

    public void Dispose()
    {
        folder.Dispose();
        host.Dispose();
    }

    [Fact]
    public void Values_come_from_the_configuration_that_the_file_was_built_from()
    {
        // Nothing has been generated yet, so the getter reports failure instead of throwing.
        Assert.False(table.GetStringValue("a", "list", out _));
        table.GenLocalNV(Configuration);
        Assert.True(table.GetStringValue("a", "list", out string list));
        // A value that is no text comes back as its JSON, with the blank as it was written.
        Assert.Equal("[1, 2]", list);
        Assert.True(table.GetBoolValue("a", "switch", out bool isOn) && isOn);
        // The key exists, but "yes" is no boolean, and that counts as not found.
        Assert.False(table.GetBoolValue("a", "odd", out _));
        table.GenLocalNV(Configuration.Replace("[1, 2]", "[3]")); // the same id: the file stays
        Assert.True(table.GetStringValue("a", "list", out list));
        Assert.Equal("[1, 2]", list);
    }

    [Fact]
    public void A_table_that_cannot_be_written_hurts_nobody()
    {
        var unwritable = new LocalNVManager(Path.Combine(folder.Write("file", ""), "LocalNV.json")); // no folder can be made below a file
        // Neither call may throw, and the table simply stays empty.
        unwritable.GenLocalNV(Configuration);
        unwritable.RecodeLocalNv();
        Assert.False(unwritable.GetStringValue("a", "list", out _));
    }

    [Fact]
    public void What_the_game_has_read_can_take_the_place_of_the_file()
    {
        table.GenLocalNV(Configuration);
        table.RecodeValue("c", "speed", "1.5");
        table.RecodeLocalNv();
        Assert.True(table.GetDoubleValue("c", "speed", out double speed));
        Assert.Equal(1.5, speed);
        // The new file holds just the recorded values; nothing of the configuration is merged in.
        Assert.False(table.GetStringValue("a", "list", out _));
    }
}
