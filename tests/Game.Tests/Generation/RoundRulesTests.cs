/*
 * Tests one by one the managers that decide about a round: script, player layer, special scripts,
 * endless score, chapter weapon, start board and colours. Most tests put a small table into the
 * remote configuration through Set and then ask the manager; the others rely on the built-in
 * tables. The managers are reached through Instance and remember earlier rounds, so repeated calls
 * within a test build on each other. The host made for each test has a fixed seed, which makes the
 * counted draws repeatable.
 */
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation;

/// <summary>What is settled for a round before its first offer, and the chapter and weapon that follow from it.</summary>
public sealed class RoundRulesTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Seed = 1 });

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The score is taken as a percentage of the target of 1000, and an upper bound belongs to the
    /// next part: 50 points are 5 % and give chapter 2. 650 points are 65 % and fall into the
    /// fourth part, for which there is no chapter, so the last one, 3, serves.
    /// </summary>
    [Theory]
    [InlineData("[5, 40, -1]", 0, 1)]
    [InlineData("[5, 40, -1]", 50, 2)] // 5 percent is no longer part of the first
    [InlineData("[5, 40, -1]", 400, 3)]
    [InlineData("[5, 40, 60, 70, -1]", 650, 3)] // a chapter too few
    public void A_script_names_a_chapter_for_each_part_of_the_round(string ends, int score, int chapter)
    {
        Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama", $$"""{"difficulty_script": [{"ScriptId": 7, "ProgressSeg": {{ends}}, "StrategyId": [1, 2, 3]}]}""");
        Assert.Equal(chapter, Scripts.SelectStrategyId(7, new BlockGeneratorData { CurScore = score, DramaScore = 1000 }));
    }

    [Fact]
    public void A_script_can_count_placements_and_an_unknown_or_empty_one_has_chapter_1()
    {
        Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama", """
            {"difficulty_script": [{"ScriptId": 7, "ProgressTypeStr": "PutCount", "ProgressSeg": [10, -1], "StrategyId": [11, 12]},
                                   {"ScriptId": 8, "ProgressSeg": [], "StrategyId": []}]}
            """);
        // With PutCount the bound is a plain number of placed blocks: 9 is below 10, while 10
        // already belongs to the second part. Script 8 has no parts and script 9 does not exist;
        // both give chapter 1.
        Assert.Equal([11, 12, 1, 1], new[] { (7, 9), (7, 10), (8, 0), (9, 0) }
            .Select(t => Scripts.SelectStrategyId(t.Item1, new BlockGeneratorData { PutBlockCount = t.Item2 })));
    }

    /// <summary>
    /// The bounds are inclusive at the top: 1000 and 5000 still belong to the lower layer, and one
    /// point more changes it.
    /// </summary>
    [Theory]
    [InlineData(0, 11900)]
    [InlineData(1000, 11900)]
    [InlineData(1001, 12300)]
    [InlineData(5000, 13200)]
    [InlineData(5001, 14200)]
    public void Players_are_sorted_by_their_best_score(int best, int script) =>
        Assert.Equal(script, Layers.SelectScriptId(new BlockGeneratorData { HistoryBestScore = best }));

    [Fact]
    public void A_layer_hands_its_scripts_out_in_order_and_begins_anew_for_who_comes_back()
    {
        // The sixth script is 13200 and not 13202, so the expected order is no plain circle of
        // three.
        Assert.Equal([13200, 13201, 13202, 13200, 13201, 13200], Play(6, best: 4000));
        Assert.Equal([11900], Play(1, best: 0));
        Assert.Equal([13200], Play(1, best: 4000));
    }

    [Fact]
    public void A_bag_gives_every_script_before_it_repeats_one()
    {
        SetLayers("""[{"HistoryBestScore": -1, "ScriptGroupResort": 1, "ScriptGroup": [1, 2, 3]}]""");
        // Thirty rounds make ten bags. Only the content of each bag is fixed; sorting it leaves
        // the order within free.
        Assert.All(Play(30, best: 0).Chunk(3), bag => Assert.Equal([1, 2, 3], bag.Order()));
    }

    /// <summary>
    /// The first three rows cover an empty group for each way of handing out: in order, as a bag
    /// and at random. In the last no layer fits the player.
    /// </summary>
    [Theory]
    [InlineData("""[{"HistoryBestScore": -1, "ScriptGroup": []}]""")]
    [InlineData("""[{"HistoryBestScore": -1, "ScriptGroupResort": 1, "ScriptGroup": []}]""")]
    [InlineData("""[{"HistoryBestScore": -1, "ScriptGroupRandom": 1, "ScriptGroup": []}]""")]
    [InlineData("""[{"HistoryBestScore": 0, "ScriptGroup": [1]}]""")] // for nobody
    public void Without_a_script_there_is_a_default_one(string layers)
    {
        SetLayers(layers);
        Assert.Equal([UserLayeringManager.DefaultScriptId], Play(1, best: 0));
    }

    [Fact]
    public void Weak_rounds_bring_a_script_of_their_own()
    {
        Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "when_drama", ""); // the built-in rules
        // 240 of 800 points are 30 % of the best score, the same in each of the five rounds.
        var round = new BlockGeneratorData { HistoryBestScore = 800, CurScore = 240 };
        var scripts = new List<int>();
        for (int played = 1; played <= 5; played++)
        {
            // The finished round must be counted before the check, since the rules go by the
            // number of weak rounds so far. A 0 in the list below means that no rule applied.
            SessionManager.Instance.UpdateSessionCount(round.SessionCount, round);
            scripts.Add(SessionManager.Instance.CheckSpecialDrama(round, out int script) ? script : 0);
        }
        Assert.Equal([0, 1001, 0, 1001, 4], scripts); // every second time by one rule, the fifth by the other
    }

    /// <summary>
    /// EndlessOn holds pairs of score and weight. A -1 of weight 0 cannot be drawn, so 2500 is
    /// certain. An odd length, an empty list, a weight sum of 0 or a negative weight makes the list
    /// useless, and 3000 with chapter 9999 takes its place.
    /// </summary>
    [Theory]
    [InlineData("[2500, 10]", 2500, 77)]
    [InlineData("[2500, 10, -1, 0]", 2500, 77)]
    [InlineData("[2500, 10, 4000]", 3000, 9999)]
    [InlineData("[]", 3000, 9999)]
    [InlineData("[2500, 0]", 3000, 9999)]
    [InlineData("[2500, -5]", 3000, 9999)]
    public void A_round_becomes_endless_at_a_drawn_score(string pairs, int score, int chapter)
    {
        SetEndless($$"""{"endless_mode_rule": [{"When": {"HisBestScore": [0, 99999]}, "EndlessOn": {{pairs}}, "EndlessModule": 77}]}""");
        Assert.Equal((score, chapter), DrawEndless(best: 5));
        // This best score lies just outside the rule's range. No rule applies then, which gives -1
        // and 0 instead of the replacement values.
        Assert.Equal((-1, 0), DrawEndless(best: 100000));
    }

    /// <summary>
    /// An absent or empty list of rules is a valid answer and means no endless part. A text that
    /// cannot be parsed, or an object in place of the list, gives 9999 for both score and chapter.
    /// </summary>
    [Theory]
    [InlineData("{}", -1, 0)]
    [InlineData("""{"endless_mode_rule": []}""", -1, 0)]
    [InlineData("{", 9999, 9999)]
    [InlineData("""{"endless_mode_rule": {}}""", 9999, 9999)]
    public void Without_rules_no_round_becomes_endless_and_without_readable_ones_every_round_does_late(string text, int score, int chapter)
    {
        SetEndless(text);
        Assert.Equal((score, chapter), DrawEndless(best: 5));
    }

    [Fact]
    public void Endless_scores_are_drawn_by_their_weights()
    {
        var drawn = Enumerable.Range(0, 5000).CountBy(_ => DrawEndless(best: 5).Score).ToDictionary();
        // The bounds lie around shares of 20, 50 and 30 %, that is 1000, 2500 and 1500 of the 5000
        // draws. They leave about four standard deviations or more on each side. -1 counts the
        // rounds that do not become endless.
        Assert.InRange(drawn[1000], 850, 1150);
        Assert.InRange(drawn[3000], 2350, 2650);
        Assert.InRange(drawn[-1], 1350, 1650);
    }

    [Fact]
    public void Chapter_weapons_are_drawn_by_weight_until_they_are_used_up()
    {
        // 400 may serve twice, then 0 is left.
        var data = new BlockGeneratorData { CurGenComplexity = -14.8f };
        var offers = new List<int>();
        for (int i = 0; i < 4; i++)
        {
            offers.Add(ChapterManager.Instance.GetUseWeapon(1010, data));
            // The key is the chapter times 10000 plus the weapon, so 400 in chapter 1010 is
            // 10100400. GetUseWeapon reads its limits from here, and the test has to enter each
            // use itself. The running number equals the uses of 400 only because 400 comes first
            // twice.
            data.WeaponInScoreTotal[offers[^1] + 10100000] = offers.Count;
        }
        Assert.Equal([400, 400, 0, 0], offers);
        Assert.Equal(400, ChapterManager.Instance.GetUseWeapon(1, data)); // no such chapter
        // Weapon 0 is expected in about 70 % of the draws, give or take 50 of 1000.
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => ChapterManager.Instance.GetUseWeapon(1001, data) == 0), 650, 750);
    }

    [Fact]
    public void Rules_of_a_chapter_that_cannot_be_followed_are_left_out()
    {
        Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment", """
            {"difficulty_strategy": [{"StrategyId": 5, "WhenAction": [
                {"When": {}, "Action": {"Weapon": [1, 2], "Probability": [1], "Limitation": [-1]}},
                {"When": {}, "Action": {"Weapon": [1], "Probability": [-1], "Limitation": [-1]}},
                {"When": {"round_count": [3]}, "Action": {"Weapon": [3], "Probability": [0], "Limitation": [-1]}},
                {"When": {"round_count": [4]}, "Action": {"Weapon": [4], "Probability": [9], "Limitation": [-1]}}]}]}
            """);
        // The first two rules have no condition and would apply in every round, but one has fewer
        // probabilities than weapons and the other a negative one. In round 3 the weights add up
        // to 0, in round 4 the last rule works, and in round 5 none is left. Without a usable rule
        // the weapon is 0.
        Assert.Equal([0, 4, 0], new[] { 3, 4, 5 }.Select(r => ChapterManager.Instance.GetUseWeapon(5, new BlockGeneratorData { RoundCount = r })));
    }

    [Fact]
    public void The_first_round_has_a_start_board_of_its_own()
    {
        Assert.True(SpecialBoardManager.Instance.CheckSpecialBoard(new BlockGeneratorData { RoundCount = 1 }, out string board, out int[] shapes));
        Assert.Equal((64, 3), (board.Length, shapes.Length));
        Assert.False(SpecialBoardManager.Instance.CheckSpecialBoard(new BlockGeneratorData { RoundCount = 2 }, out _, out _));
    }

    [Fact]
    public void Every_tray_has_three_colours()
    {
        BlockColorManager.Instance.Init(5);
        var trays = Enumerable.Range(0, 2000).Select(_ =>
        {
            // A new group has to be made before its three colours are read, or each tray would
            // show the same ones.
            BlockColorManager.Instance.GenNewBlockGroup();
            return string.Concat(Enumerable.Range(0, 3).Select(BlockColorManager.Instance.GetColor));
        }).Distinct().ToList();
        // Five colours give 60 ordered trays without repetition. With 2000 draws the chance that
        // one of them is missing is negligible. Counting distinct characters works because each
        // colour is written as a single one.
        Assert.Equal(5 * 4 * 3, trays.Count);
        Assert.All(trays, tray => Assert.Equal(3, tray.Distinct().Count()));
    }

    private static NVOfferNewBlockHelper11101 Scripts => NVOfferNewBlockHelper11101.Instance;

    private static UserLayeringManager Layers => UserLayeringManager.Instance;

    private static List<int> Play(int rounds, int best)
    {
        var scripts = new List<int>();
        for (int i = 0; i < rounds; i++)
        {
            // The data is new each time, so the position in the layer is kept by the manager.
            // RoundOver moves it on; asking twice without it would not stand for two rounds.
            scripts.Add(Layers.SelectScriptId(new BlockGeneratorData { HistoryBestScore = best }));
            Layers.RoundOver();
        }
        return scripts;
    }

    private static (int Score, int Chapter) DrawEndless(int best)
    {
        EndlessModeManager.Instance.UseEndlessChapter(new BlockGeneratorData { HistoryBestScore = best }, out int score, out int chapter);
        return (score, chapter);
    }

    private static void SetLayers(string layers) =>
        Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_user_layering", $$"""{"user_layering": {{layers}}}""");

    private static void SetEndless(string text) => Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "endless_mode_rule", text);

    private static void Set(string topic, string variation, string text) => Host.Current.Single<RemoteConfiguration>().Set(topic, variation, text);
}
