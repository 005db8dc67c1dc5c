/*
 * Checks the game's assets by running ContentTrial.FindFaults over a folder and reading the faults
 * it names. One test takes the assets as they are and expects no fault. The others work on a
 * temporary copy: CopyAssets puts chosen mistakes into the texts, further files may be written on
 * top, and the faults are searched for what the mistake should bring. The real asset folder is
 * only read, so a test can damage its copy freely.
 */
using Lumaret.Platform;

namespace Lumaret.Tests;

public sealed class AssetTests
{
    /// <summary>
    /// Paths are relative to the asset folder and use forward slashes, because CopyAssets compares
    /// them as plain strings with names it has brought into that form.
    /// </summary>
    private const string Journey = "RazazorArov/Remote/Config/", Levels = Journey + "JourneyLevelData/Level/";

    /// <summary>The end of a template with something before it that takes all presses.</summary>
    private const string Sheet = "<Object name=\"sheet\" fill=\"screen\"> <Blocker /> </Object>\n</Object>";

    [Fact]
    public void Players_can_have_what_the_game_brings() => Assert.Empty(ContentTrial.FindFaults(new AssetFiles(new HostSetup().AssetFolder)));

    [Fact]
    public void Players_of_a_look_that_begins_slowly_can_have_it_too()
    {
        using var folder = CopyAssets();
        // The copy has to be complete before this is written, or copying could put another file of
        // that name over it. The spaces between the closing braces matter: in a string with two
        // dollar signs, two braces in a row would end an interpolation.
        folder.Write("config/remote.json", $$"""{"experiments": {"HOMEPAGE_EXPERIENCE": {"show_homepage": true}, "ColorUIStyle": {"colorui_style_id": {"colorui_style_id": {{Look.Flare.Id}}} } } }""");
        Assert.Empty(ContentTrial.FindFaults(new AssetFiles(folder.Path)));
    }

    /// <summary>Each would stop a player, perhaps much later.</summary>
    [Fact]
    public void A_mistake_in_any_kind_of_file_is_named()
    {
        (string File, string Sound, string Mistake, string Told)[] mistakes =
        [
            ("templates/forms/MsgTip.xml", "<Image", "<Imge", "Imge"),
            ("templates/forms/GDPRForm.xml", "</Object>", $"{Many("<Object>")}{Many("</Object>")}</Object>", "more than 50 times"),
            ("art/boosters/badge.svg", "</svg>", "", "end of file"),
            ("art/boosters/magnet.svg", "</svg>", $"{Many("<g>")}{Many("</g>")}</svg>", "more than 50 times"),
            ("art/items/apple.clip.json", "{", "", "JSON"),
            ("effects/color/confetti.json", "{", "", "JSON"),
            ("effects/line_clear.json", "\"count\": 5", "\"count\": 5000", "5003 particles"),
            ("shaders/dissolve.sksl", ";", "", "compile"),
            ("sounds/sounds.json", "\"instrument\": \"", "\"instrument\": \"un", "was not present"),
            ("sounds/sounds.json", "\"decay\": 0.9", "\"decay\": 90", "90 s"),
            ("sounds/sounds.json", "\"attack\": 0.004", "\"attack\": 0", "is 0"),
            ("sounds/islands.loops.json", "\"island_meadow\"", "\"newBest\"", "newBest, too"),
            ("config/when_drama.json", "{", "", "JSON"),
            ("config/MainGameGuidanceDataV2.json", "\"BlockGroupId\":5", "\"BlockGroupId\":55", "\"tutorial\" cannot be read: There is no shape 55"),
            ("config/block_weight.json", "[8400, -1]", "[8400, 9000]", "single cells"),
            ("config/journey_block_weight.json", "[84, -1]", "[84, 900]", "single cells"),
            ("config/classic_revive_strategy.json", "\"When\"", "\"Then\"", "When"),
            ("config/journey_revive_strategy.json", "{\"When\"", "{\"countdown_duration\": \"long\", \"When\"", "long"),
            ("templates/forms/RatePopupForm.xml", "\n</Object>", Sheet, "tables/UIForm, RatePopupForm: No button of"),
            ("tables/BlockTypeSetting.txt", "101", "1o1", "1o1"),
            ("tables/JourneyMapSouvenir.txt", "bear\t2", "bear\t7", "drawing_8.svg"),
            ("tables/UIForm.txt", "SecondChance", "SecondChanse", "SecondChance"),
            ("tables/UIForm.txt", "ColorGameOverFrom\tPage", "ColorGameOverFrom\tPages", "ColorGameOverFrom"),
            ("tables/UIForm.txt", "\tCollectionGameOverForm", "\tRatePopupForm", "RatePopupForm does not lead from a round to the next"),
            (Levels + "JourneyLevel_2.json", "\"LevelId\":3,", "\"LevelId\":\"x\",", "row 3"),
            (Levels + "JourneyLevel_2.json", "\"LevelGoal\":\"121,", "\"LevelGoal\":\"121,9", "more of 121"),
            (Levels + "JourneyLevel_2.json", "\"LevelInit\":[", $"\"LevelInit\":[{string.Join(',', Enumerable.Range(0, 64).Select(static cell => 100 + 10 * (cell / 8) + cell % 8))},", "first drop: level 0"),
            (Levels + "JourneyLevel_1.json", "]}", "", "cannot be read"),
            (Levels + "JourneyLevel_3.json", "\"LevelInit\":[", "\"LevelInit\":[99900,", "no block 999"),
            (Journey + "JourneyLevelData/LevelPara/JourneyPara.json", "JourneyLevel_3", "JourneyLevel_4", "no levels JourneyLevel_4"),
            (Journey + "JourneyLevelData/LevelPara/JourneyPara.json", "\"JourneyId\":1", "\"JourneyId\":3", "come to"),
            (Journey + "Block/JourneyBlockResource.json", "items/gem:blue", "items/gme:blue", "gme.svg"),
            (Journey + "Island/IslandSetting.json", "\"ship\"", "\"shop\"", "shop"),
        ];
        // All mistakes go into one copy and are looked for after a single trial, so FindFaults has
        // to go on after a fault and name the rest as well.
        using var folder = CopyAssets(mistakes);
        folder.Write(Levels + "Empty.json", """{"Levels": []}""");
        var faults = ContentTrial.FindFaults(new AssetFiles(folder.Path));
        // A fault counts for a mistake when it starts with the expected words, or when it starts
        // with the file's path without its last extension and has the words somewhere in it. So
        // art/items/apple.clip.json is looked for as art/items/apple.clip.
        Assert.All(mistakes, mistake => Assert.Contains(faults, fault => fault.StartsWith(mistake.Told) || (fault.StartsWith(Path.ChangeExtension(mistake.File, null)) && fault.Contains(mistake.Told))));
        // This file is new rather than changed, so it is not in the table, and its fault is
        // compared as a whole.
        Assert.Contains(Levels + "Empty.json: There are no levels in it.", faults);

        // Nesting of 100,000 tags is far beyond the 50 that the expected fault speaks of. It has
        // to come back as a fault and not end the test run.
        static string Many(string tag) => string.Concat(Enumerable.Repeat(tag, 100_000));
    }

    [Theory]
    [InlineData("home/home", "The first round: No button of the first page")]
    [InlineData("scenes/Color2Scene", "The first round: No round begins")]
    [InlineData("scenes/JourneyTempScene", "The first level: No group")]
    public void What_lies_over_all_that_a_player_could_press_is_named(string template, string told)
    {
        // The searched text begins with a line break, so it matches only a closing tag at the very
        // start of a line. Sheet brings that closing tag along again, which keeps the template
        // well formed with the blocker as its last child.
        using var folder = CopyAssets(($"templates/{template}.xml", "\n</Object>", Sheet, told));
        Assert.Contains(ContentTrial.FindFaults(new AssetFiles(folder.Path)), fault => fault.StartsWith(told));
    }

    /// <summary>
    /// Copies the asset folder file by file and swaps Sound for Mistake in the files that the
    /// mistakes name. Told is not used here. A mistake whose file does not exist changes nothing,
    /// and its test then fails because the fault is missing. The caller owns the folder and has to
    /// dispose of it.
    /// </summary>
    private static TemporaryFolder CopyAssets(params (string File, string Sound, string Mistake, string Told)[] mistakes)
    {
        var folder = new TemporaryFolder();
        string assets = new HostSetup().AssetFolder;
        foreach (string file in Directory.EnumerateFiles(assets, "*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(assets, file).Replace('\\', '/'), text = File.ReadAllText(file);
            // Mistakes for the same file are made in the order of the list, each in the text that
            // the one before has left. JourneyLevel_2.json gets three this way.
            foreach (var made in mistakes.Where(mistake => mistake.File == name))
            {
                int place = text.IndexOf(made.Sound);
                // Without this check, an asset that was edited later would fail with an obscure
                // range error instead of the text that is missing.
                Assert.True(place >= 0, $"{name} has no {made.Sound} any more.");
                // Only the first occurrence is replaced, so one mistake stays one mistake even
                // where the text is repeated.
                text = text[..place] + made.Mistake + text[(place + made.Sound.Length)..];
            }
            folder.Write(name, text);
        }
        return folder;
    }
}
