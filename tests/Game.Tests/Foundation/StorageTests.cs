/*
 * Checks how records become JSON text and how saved values survive a restart or damage. RecordJson
 * is tried directly, while Values stands for a group of saved entries whose keys are stored as the
 * group's name, an underscore and the entry's name. Reading is meant to lose as little as
 * possible: what is missing or unreadable falls back to a default, and a group keeps the
 * unreadable text under a key of its own. The tests need a running host, since the store and the
 * log are reached through it.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Foundation;

public class StorageTests
{
    private enum Colour
    {
        Red = 4,
    }

    /// <summary>
    /// Holds one member of each kind that is treated differently: a public field, a private setter,
    /// a dictionary without a setter that is filled in place, and the computed Worked, which is
    /// left out of the text.
    /// </summary>
    private sealed class Record
    {
        public int Id { get; set; } = 3;
        public int[,] grid = new int[2, 1];
        public List<int> Weights { get; set; } = [1, 2];
        public string? Name { get; private set; }
        public Dictionary<int, float> Sums { get; } = [];
        public int Worked => Id * 2;

        public Record Named(string name)
        {
            Name = name;
            return this;
        }
    }

    private sealed class Values : SingletonPrefsData<Values>
    {
        /// <summary>
        /// Saved under the property's own name, so the store's key is Values_Count; renaming the
        /// property would lose saved values.
        /// </summary>
        public int Count { get => Kept(0); set => Keep(value); }

        public override string GetModuleKey() => "Values";
    }

    private sealed record Pace(int Cooldown = 5, int Round = 99);

    [Fact]
    public void Saved_text_has_one_form_on_every_system()
    {
        using var host = TestHost.Create();
        Assert.Equal("true", RecordJson.Write(true));
        Assert.Equal("0.0", RecordJson.Write(0f));
        Assert.Equal("1.5", RecordJson.Write(1.5f));
        Assert.Equal("0.0125", RecordJson.Write(0.0125m));
        Assert.Equal("4", RecordJson.Write(Colour.Red));
        Assert.Equal("null", RecordJson.Write<string?>(null));
        Assert.Equal("\"2026-03-04T05:06:07.5Z\"", RecordJson.Write(new DateTime(2026, 3, 4, 5, 6, 7, 500, DateTimeKind.Utc)));
        // A time of unspecified kind gets no Z, while the UTC time above does.
        Assert.Equal("\"2026-03-04T00:00:00\"", RecordJson.Write(new DateTime(2026, 3, 4)));
        var record = new Record { grid = new[,] { { 1 }, { 2 } } }.Named("a");
        record.Sums[-7] = 2;
        // Fields come before properties, and a whole float keeps its ".0".
        Assert.Equal("""{"grid":[[1],[2]],"Id":3,"Weights":[1,2],"Name":"a","Sums":{"-7":2.0}}""", RecordJson.Write(record));
    }

    [Fact]
    public void A_record_reads_back_and_keeps_what_its_text_leaves_out()
    {
        using var host = TestHost.Create();
        var record = RecordJson.Read<Record>("""{"grid":[[1],[2]],"Weights":[7],"Name":"a","Sums":{"-7":2.0}}""")!;
        // An explicit null leaves the default in place, just like a missing member.
        Assert.Equal([1, 2], RecordJson.Read<Record>("""{"Id":null,"Weights":null}""")!.Weights);
        Assert.Equal((3, 2, "a", 2f), (record.Id, record.grid[1, 0], record.Name, record.Sums[-7]));
        // A list in the text replaces the default; appending to it would give [1, 2, 7].
        Assert.Equal([7], record.Weights);
        // Round is missing and takes the constructor's default 99, not zero.
        Assert.Equal(new Pace(3, 99), RecordJson.Read<Pace>("""{"Cooldown":3}"""));
    }

    /// <summary>Whatever the members of a record are called in its text, and in all records of the game.</summary>
    [Fact]
    public void An_empty_text_gives_what_the_constructor_says()
    {
        using var host = TestHost.Create();
        var read = typeof(RecordJson).GetMethod(nameof(RecordJson.Read))!;
        // Record classes are recognised by their "<Clone>$" method. Those with a required member
        // are skipped, as an empty object cannot be read into them.
        var records = typeof(LumaretGame).Assembly.GetTypes()
            .Where(static type => !type.IsAbstract && type.GetMethod("<Clone>$") != null && !type.GetProperties().Any(static member => member.IsDefined(typeof(JsonRequiredAttribute))))
            .SelectMany(static type => type.GetConstructors()).Where(static made => made.GetParameters().Any(static parameter => parameter.HasDefaultValue)).ToList();
        // Guards against a search that finds nothing, with which the loop below would pass without
        // checking anything.
        Assert.Contains(records, static made => made.DeclaringType!.Name == "JourneyMode");
        // Compares the written texts, because record equality would compare lists inside by
        // reference.
        foreach (var made in records)
            Assert.Equal(RecordJson.Write(made.Invoke([.. made.GetParameters().Select(Usual)])), RecordJson.Write(read.MakeGenericMethod(made.DeclaringType!).Invoke(null, ["{}"])));

        // Type.Missing makes the reflection call use the declared default; parameters without one
        // get zero or null, as a missing member does.
        static object? Usual(ParameterInfo parameter) =>
            parameter.HasDefaultValue ? Type.Missing : parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : null;
    }

    [Fact]
    public void A_group_lists_its_keys_and_forgets_only_those()
    {
        using var host = TestHost.Create();
        host.Store.Set("Values_Other", "9"); // not saved through the group
        var values = Values.Instance;
        // Reading with a default does not register the key, so no list of keys exists yet.
        Assert.Equal(0, values.GetData("Count", 0));
        Assert.False(host.Store.Has("Values"));

        values.Count = 1;
        values.SaveData("Name", "x");
        values.Count = 2;
        Assert.Equal("""["Count","Name"]""", host.Store.Get("Values", ""));
        Assert.Equal("2", host.Store.Get("Values_Count", ""));

        // Not in the group's list, hence left alone, which the final HasKey confirms.
        values.ClearData("Other");
        values.ClearData("Name");
        Assert.Equal("""["Count"]""", host.Store.Get("Values", ""));
        // An empty list of names clears all the keys the group has listed.
        values.ClearData([]);
        Assert.Equal("[]", host.Store.Get("Values", ""));
        Assert.Equal((false, true, 0), (values.HasKey("Count"), values.HasKey("Other"), values.Count));
    }

    [Fact]
    public void A_damaged_entry_costs_only_itself()
    {
        using var folder = new TemporaryFolder();
        string file = Path.Combine(folder.Path, Host.StoreFile);
        // The block ends the first host before its file is read and changed.
        using (var first = new HeadlessHost(new HostSetup { DataFolder = folder.Path }))
        {
            Values.Instance.Count = 5;
            Values.Instance.SaveData("Dates", new List<DateTime> { TimeTools.Now });
            GameSetting.Instance.Mute = true;
        }
        var stored = JObject.Parse(File.ReadAllText(file));
        stored.Remove("checksum"); // else the file would not be believed at all
        // Cuts the JSON off in the middle of a string, so only this entry cannot be parsed.
        stored["Values_Dates"] = "[\"2026-";
        File.WriteAllText(file, stored.ToString());

        using var second = new HeadlessHost(new HostSetup { DataFolder = folder.Path });
        Assert.Equal((5, true), (Values.Instance.Count, GameSetting.Instance.Mute));
        Assert.Empty(Values.Instance.GetData<List<DateTime>>("Dates", []));
        Assert.Equal("[\"2026-", second.Store.Get("Values_Dates.unreadable", ""));
        Assert.Contains("Values_Dates", Assert.Single(second.Single<DebugLog>().Lines));
    }

    /// <summary>
    /// The name comes after the wrong member and must still be read, so reading has to go on past
    /// the error. The full text is kept beside the entry.
    /// </summary>
    [Theory]
    [InlineData("Id", """{"Id":"many","Weights":[7],"Name":"a"}""", 3, new[] { 7 })]
    [InlineData("Weights", """{"Id":5,"Weights":[7,{}],"Name":"a"}""", 5, new[] { 1, 2 })] // half a list is none
    public void A_member_of_the_wrong_type_costs_only_itself(string member, string text, int id, int[] weights)
    {
        using var host = TestHost.Create();
        host.Store.Set("Values_Record", text);
        var record = Values.Instance.GetData("Record", new Record());
        Assert.Equal((id, "a"), (record.Id, record.Name));
        Assert.Equal(weights, record.Weights);
        Assert.Equal(text, host.Store.Get("Values_Record.unreadable", ""));
        Assert.Contains(member, Assert.Single(host.Single<DebugLog>().Lines));
    }

    [Fact]
    public void A_plain_value_that_cannot_be_read_is_zero()
    {
        using var host = TestHost.Create();
        Assert.Equal(-1, PrefsHelper.GetData("count", -1));
        host.Store.Set("count", "many");
        // The given default serves only for a missing key; text that is present but no number
        // gives 0, not -1.
        Assert.Equal(0, PrefsHelper.GetData("count", -1));
    }
}
