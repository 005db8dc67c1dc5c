/*
 * Checks how remote settings turn into values: single keys, parameters inside a variation, files
 * laid over one another and declared settings that change between rounds. Tests write texts into
 * the current host's RemoteConfiguration and read them back through PlatformBridge, Parameter or
 * Setting. The last test goes through the game's assembly by reflection to prove that the built-in
 * defaults can be read.
 */
using System.Reflection;
using Lumaret.Platform;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.Platform;

public class SettingsTests
{
    /// <summary>
    /// Looks up the current host each time, so a test must create one first, and after a second is
    /// created this means that one's settings.
    /// </summary>
    private static RemoteConfiguration Settings => Host.Current.Single<RemoteConfiguration>();

    /// <summary>
    /// The caller's default holds only for an empty text. A text that is set but does not fit gives
    /// false or 0: "yes" is not true even though the default is.
    /// </summary>
    [Theory]
    [InlineData("", true, 5, 0.5f, "x")]
    [InlineData("yes", false, 0, 0f, "yes")]
    [InlineData("TRUE", true, 0, 0f, "TRUE")]
    [InlineData("7", false, 7, 7f, "7")]
    [InlineData("0.25", false, 0, 0.25f, "0.25")]
    public void A_key_that_is_unset_gives_the_default_and_an_unreadable_one_nothing(string value, bool asBool, int asInt, float asFloat, string asText)
    {
        using var host = TestHost.Create();
        Settings.Set("key", value);
        Assert.Equal(asBool, PlatformBridge.getConfigBoolean("key", true));
        Assert.Equal(asInt, PlatformBridge.getConfigInt("key", 5));
        Assert.Equal(asFloat, PlatformBridge.getConfigFloat("key", 0.5f));
        Assert.Equal(asText, PlatformBridge.getConfigString("key", "x"));
    }

    /// <summary>What a variation leaves out has another default than a player without one.</summary>
    [Theory]
    [InlineData("", 0.7f, "all", new[] { 1, 2 })]
    [InlineData("{}", 1f, "none", new[] { 3 })]
    [InlineData("no JSON", 1f, "none", new[] { 3 })]
    [InlineData("[]", 1f, "none", new[] { 3 })]
    [InlineData("""{"speed": "fast", "item": "left", "numbers": 7}""", 1f, "none", new[] { 3 })]
    [InlineData("""{"speed": 2, "inner": {"item": "right"}, "numbers": []}""", 2f, "right", new int[0])]
    public void A_parameter_has_a_value_whatever_its_text_says(string text, float speed, string item, int[] numbers)
    {
        using var host = TestHost.Create();
        var parameter = new Parameter("topic", "variation", """{"speed": 0.7, "inner": {"item": "all"}, "numbers": [1, 2]}""");
        Settings.Set("topic", "variation", text);
        // With no text the built-in JSON gives 0.7; with any text, even an unreadable one, a
        // missing or unfitting member gives the caller's default instead. An empty list does fit,
        // so it stays empty rather than becoming 3.
        Assert.Equal((speed, item), (parameter.Float("speed", 1), parameter.In("inner").String("item", "none")));
        Assert.Equal(numbers, parameter.Ints("numbers", 3));
    }

    [Fact]
    public void The_players_file_holds_over_the_shipped_one_and_a_bad_one_changes_nothing()
    {
        using var host = TestHost.Create();
        using var folder = new TemporaryFolder();
        var chance = new Parameter(NavrelTopic.WeaponExperiment, "weapon_experiment", "{}");
        // This 0 can only come from the shipped file: the built-in JSON is empty and the caller's
        // default is 1.
        Assert.Equal(0, chance.Float("probability", 1));
        Settings.ReadFile(folder.Write("remote.json", """{"experiments": {"WeaponExperiment": {"weapon_experiment": {"probability": 0.25}}}}"""));
        Assert.Equal(0.25f, chance.Float("probability", 1));
        // Valid JSON, but keys is a list here; the file is refused and the earlier 0.25 remains.
        Settings.ReadFile(folder.Write("remote.json", """{"keys": [1, "x"]}"""));
        Assert.Equal(0.25f, chance.Float("probability", 1));
    }

    [Fact]
    public void A_declared_setting_changes_between_rounds_only_and_in_its_own_game()
    {
        // Declared before there is a host and used with two of them, as a static field would be.
        var setting = new Setting<string[]>(new("topic", "words", """["built in"]"""), RecordJson.ReadSome<string[]>);
        using var host = TestHost.Create();
        Assert.Equal(["built in"], setting.Value);
        // The steps build on each other: a good text is taken over, an unreadable one leaves the
        // last good value, and an empty one brings back the built-in value.
        foreach (var (text, expected) in new[] { ("""["new"]""", "new"), ("no JSON", "new"), ("", "built in") })
        {
            string[] before = setting.Value;
            Settings.Set("topic", "words", text);
            // The same array, not just an equal one: setting the text must not touch the value
            // before the refresh.
            Assert.Same(before, setting.Value);
            host.Single<SettingRefresh>().ReadForNextRound();
            Assert.Equal([expected], setting.Value);
        }
        using var other = TestHost.Create();
        Settings.Set("topic", "words", "no JSON");
        // The new host has no earlier good value to hold on to, so the unreadable text leads to
        // the built-in one.
        Assert.Equal(["built in"], setting.Value);
    }

    /// <summary>A mistake in one would only be seen by players for whom nothing is set.</summary>
    [Fact]
    public void Every_setting_has_a_readable_default()
    {
        using var host = TestHost.Create();
        var fields = typeof(LumaretGame).Assembly.GetTypes()
            .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)).ToList();
        var parameters = fields.Where(static field => field.FieldType == typeof(Parameter)).ToList();
        // Compared by name because a field has a closed type such as Setting<string[]>, which
        // never equals the open generic type.
        var settings = fields.Where(static field => field.FieldType.Name == typeof(Setting<>).Name).ToList();
        Assert.All(parameters, static field => JToken.Parse(((Parameter)field.GetValue(null)!).Default));
        // Reading Value runs the setting's own reader on its default, which goes further than the
        // check for JSON syntax above.
        Assert.All(settings, static field => field.FieldType.GetProperty("Value")!.GetValue(field.GetValue(null)));
        // Assert.All passes on an empty list, so the counts make sure that the search has found
        // the fields at all.
        Assert.True(parameters.Count > 20 && settings.Count > 20);
    }
}
