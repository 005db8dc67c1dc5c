/*
 * Tests how JourneyOffers chooses the next tray: level, attempt and history give a plan and a
 * target, target and progress give a module, and the module gives the weapon and its shapes. The
 * rules are JSON texts in the remote configuration of the current host, which a test replaces
 * before it creates the offers. Conditions come from Level, which hands over the shared history;
 * Deal writes its target and weapon back into it. An attempt is started with Begin, and its place
 * in the cycle is kept in the host's store, so that new offers can go on with it.
 */
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Journey;

/// <summary>From level and attempt over plan and module to the weapon.</summary>
public sealed class JourneyOffersTests : IDisposable
{
    private static readonly string[] Topics =
        [NavrelTopic.JOURNEY_LV_DIFFICULTY, NavrelTopic.JOURNEY_SCRIPT_LIB, NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY];

    private static readonly string[] Variations =
    [
        "lv_difficulty_base", "module_list", "script_list", "journey_inter_lv_macro_strategy", "journey_inter_lv_macro_streatgy_adj", "journey_single_lv_macro_strategy",
        "journey_single_lv_micro_strategy", "journey_inter_lv_script_strategy", "journey_single_step_micro_strategy",
    ];

    private readonly HeadlessHost host = TestHost.Create();
    /// <summary>
    /// Passed by reference into each condition, so tests set the player's past here and read here
    /// what the offers have noted. Not readonly, since a test that changes hosts needs a fresh one.
    /// </summary>
    private JStrategyData history = new();

    /// <summary>
    /// Each test starts from the game's own rules and replaces only those it is about.
    /// </summary>
    public JourneyOffersTests() => SetAll("");

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0, 1, "usual 4")]
    [InlineData(1, 1, "own 3")]
    [InlineData(9, 1, "usual 2")] // the last number holds for all levels that follow
    [InlineData(0, 2, "usual -16")]
    [InlineData(0, 4, "usual 4")] // after its last number the cycle begins anew
    [InlineData(5, 2, "usual 3")] // a level with a cycle of its own
    [InlineData(0, 1, "usual 7", 1)] // another series
    [InlineData(0, 1, "saved -6", 0, 2)]
    [InlineData(0, 1, "winner 9", 0, 0, 3)]
    [InlineData(0, 1, "loser -50", 0, 0, 0, 2)]
    [InlineData(0, 1, "loser -50", 0, 2, 0, 2)] // the first rule that fits is the only one, and replacing comes before adding
    public void Level_attempt_revives_and_history_give_plan_and_offset(
        int level, int attempt, string expected, int series = 0, int revives = 0, int winsInARow = 0, int lostAtFirst = 0)
    {
        // The offers take the entry whose number of levels is that of the series, 40, and pass
        // over the one without targets. Level 0 gets 4, level 1 gets 3 with a plan of its own, and
        // level 9 gets the last number, 2.
        SetLevels("""
            [{"journey_lv_number": 90, "fuuu_target": [50], "default_script": "wrong"}, {"journey_lv_number": 40, "fuuu_target": []},
             {"journey_lv_number": 40, "fuuu_target": [4, 3, 2], "default_script": "usual", "lv_script_owr": [{"lv_id": [1], "script_name": "own"}]}]
            """);
        // Series 1 replaces the target of its levels 0 and 1 by 7, whatever the general list says.
        Set(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_macro_streatgy_adj", """[{"lv_fuuu_owr": [{"journey_id": 1, "lv_id": [0, 1], "fuuu": [7]}]}, {}]""");
        // The attempt picks a number from the cycle, which is added to the target: the second
        // attempt at level 0 gives 4 - 20 = -16, the fourth is back at 4 + 0. Level 5 uses [0, 1]
        // instead, so its second attempt gives 2 + 1 = 3.
        SetAttempts("""
            {"single_lv_fuuu_target_cycle": [0, -20, -40],
             "special_lv_fuuu_target_adj": [{"journey_lv_count": 40, "lv_id": [0]}, ["", {}], {"journey_lv_count": 40, "lv_id": [5]}, ["", {"fuuu_target_cycle": [0, 1]}]]}
            """);
        // Conditions and effects alternate in this list. "owr" replaces the target and "adj" adds
        // to it: two revives take 4 down to -6, which is twice the -5 of the rule.
        SetPlayers("""
            [{"revive": 2}, ["adj", {"fuuu_target": -5}, {"script": "saved"}],
             {"continuous_win": 3}, ["owr", {"fuuu_target": [9, 8], "prob": 1}, {"script": "winner"}],
             {"continous_lose_level_in_1st_time": 2}, ["owr", {"fuuu_target": [-50]}, {"script": "loser"}]]
            """);
        // Without plans by target the plan can only come from the level or from a rule on the
        // player.
        SetPlansByTarget("[]");
        (history.ScriptContinuousWin, history.FirstLoseContinuousCount) = (winsInARow, lostAtFirst);

        var offers = new JourneyOffers();
        // Each round begins an attempt and deals its first tray. The offer that is checked is thus
        // the second tray of the last attempt, which must keep to the target of that attempt.
        for (int lost = 0; lost < attempt; lost++)
        {
            Begin(offers);
            offers.Deal(Level(level, series));
        }
        // Revives belong to the attempt that is running, so they are set after the last Begin,
        // which resets the history.
        history.ReviveCountRound = revives;
        var offer = offers.Deal(Level(level, series));
        Assert.Equal(expected, $"{offer.Plan} {offer.Fuuu}");
        Assert.Equal(offer.Fuuu, history.JourneyFuuuTarget);
    }

    [Theory]
    [InlineData(0, 4, 0, "1200")]
    [InlineData(10, 100, 0, "1200")] // a bound belongs to the part before it
    [InlineData(11, 100, 0, "1201")]
    [InlineData(70, 100, 0, "1204")]
    [InlineData(91, 100, 0, "1206")]
    [InlineData(100, 100, -90, "1200")] // a tenth of a goal that is ten times as far
    [InlineData(100, 100, -100, "1200")] // the number of an attempt that has no target yet; retries add up to it
    [InlineData(1, 8, 4, "1201")] // 1 of 5
    [InlineData(0, 4, 10, "")] // nothing is left of the goal
    [InlineData(1, 4, 12, "")]
    public void The_way_to_the_goal_names_the_module(int progress, int goal, float target, string module)
    {
        // No attempt is begun here, so Deal works with the target that is put into the history.
        history.JourneyFuuuTarget = target;
        var offer = new JourneyOffers().Deal(Level(progress: progress, goal: goal));
        // Only the number before the first underscore is compared. An empty module splits into one
        // empty part, so the lookup holds for it too.
        Assert.Equal(module, offer.Module.Split('_')[0]);
        Assert.Equal(module == "", offer.WeaponId == 0);
    }

    [Theory]
    [InlineData(0, 12, 35)]
    [InlineData(3, 12, 35)] // a bound belongs to the pool before it
    [InlineData(4, 12, 15)]
    [InlineData(84, 26, 0)]
    [InlineData(500, 26, 6)]
    public void Bigger_shapes_come_as_the_attempt_goes_on(int trays, int shape, float weight)
    {
        // The weight depends on the trays dealt so far: shape 12 has 35 up to the third tray and
        // 15 from the fourth.
        history.JourneyCreateBlockGroupStep = trays;
        var entry = new GameStrategyEntry();
        entry.ComparatorComponent.Init(new JourneyConditionsHelper());
        // The comparator needs the level's data before the weights are asked for, since they are
        // chosen by conditions on it.
        entry.ComparatorComponent.UpdateData(new JourneyStrategyData(Level()));
        entry.BlockWeightComponent.Init(ConfigTexts.Get("journey_block_weight"), "", new DefaultBlockWeightHelper(entry));
        Assert.Contains(new BlockWeight(shape, weight), entry.GetBlockWeights());
    }

    /// <summary>
    /// Null stands for a rule that can't be made, such as a range with one end or an unknown name.
    /// Two numbers are a range, so three wins lie outside [1, 2]. Two losses before the win make
    /// three plays of the last level.
    /// </summary>
    [Theory]
    [InlineData("""{"continuous_win": 3}""", true)]
    [InlineData("""{"continuous_win": [1, 2]}""", false)]
    [InlineData("""{"continuous_win": [1]}""", null)]
    [InlineData("""{"continuous_lose": 2}""", false)]
    [InlineData("""{"continuous_lose": -1}""", true)]
    [InlineData("""{"revive": 1}""", true)]
    [InlineData("""{"revive": 2}""", false)]
    [InlineData("""{"leave_journey_hour": 5}""", true)]
    [InlineData("""{"leave_journey_hour": 6}""", false)]
    [InlineData("""{"last_level_play_times": 3}""", true)]
    [InlineData("""{"last_level_play_times": 4}""", false)]
    [InlineData("""{"continous_lose_level_in_1st_time": 1}""", true)]
    [InlineData("""{"continous_lose_level_in_1st_time": 2}""", false)]
    [InlineData("""{"no_such_thing": 0}""", null)]
    public void Rules_ask_how_the_player_has_fared(string when, bool? matches)
    {
        (history.ScriptContinuousWin, history.ReviveCountRound, history.PreLoseCount, history.FirstLoseContinuousCount) = (3, 1, 2, 1);
        // Five hours and 54 minutes ago: enough for a rule of 5 hours, not for one of 6.
        history.GameOverTime = TimeTools.Now.AddHours(-5.9);
        // When Create gives null the call is left out and the result is null, which the cases
        // expect for unusable rules.
        Assert.Equal(matches, JourneySpecialStrategy.Create(JsonTree.Parse(when))?.Invoke(Level()));
    }

    [Fact]
    public void A_beginners_wins_and_a_time_before_the_first_level_count_for_no_rule()
    {
        history.ScriptContinuousWin = 9;
        // With 30 levels won, as Level gives by default, streaks count; with 29 even nine wins in
        // a row don't.
        Assert.False(JourneySpecialStrategy.Create(JsonTree.Parse("""{"continuous_win": 1}"""))!(Level(wins: 29)));
        // No GameOverTime has been set, so there is no absence to measure and even a rule of 0
        // hours doesn't fit.
        Assert.False(JourneySpecialStrategy.Create(JsonTree.Parse("""{"leave_journey_hour": 0}"""))!(Level()));
    }

    [Fact]
    public void Plans_for_a_target_take_turns_and_serve_beyond_their_ends()
    {
        // The entries without plans or without a range are passed over, although the first would
        // cover 0 and 5.
        SetPlansByTarget("""[{"fuuu_range": [-10, 5], "script": []}, {"script": ["x"]}, {"fuuu_range": [0, 5], "script": ["a", "b"]}, {"fuuu_range": [5, 9], "script": ["c"]}]""");
        SetLevels("""[{"fuuu_target": [0, 5, 6, 10]}]""");
        var offers = new JourneyOffers();
        // Target 0 gives a, then b. Target 5 lies in two ranges and takes the earlier, whose turn
        // is at a again. 6 gives c, and so does 10, which lies beyond the last range. The final 5
        // goes on with b.
        Assert.Equal("abaccb", string.Concat(new[] { 0, 0, 1, 2, 3, 1 }.Select(level => offers.Deal(Level(level)).Plan)));
    }

    /// <summary>Whoever plays levels in the player's place leaves his attempts alone.</summary>
    [Fact]
    public void Each_owner_goes_on_with_his_attempt_after_a_restart()
    {
        SetAttempts("""{"single_lv_fuuu_target_cycle": [0, -20, -40], "special_lv_fuuu_target_adj": [{}, []]}""");
        // Each step makes new offers, as a restart would, on the same store. The player's steps
        // give 0, -20, -40 and the editor's 0, -20, each unmoved by the other.
        float[] targets = [.. new[] { "", "Editor", "", "", "Editor" }.Select(owner =>
        {
            var offers = new JourneyOffers(owner);
            Begin(offers);
            return offers.Deal(Level()).Fuuu;
        })];
        Assert.Equal([0, 0, -20, -40, -20], targets);
    }

    [Theory]
    [InlineData("-7")]
    [InlineData("[null]")]
    [InlineData("""{"Ranges": [null], "LastRange": 5, "SelectPlanName": null}""")]
    public void Damaged_records_stop_no_tray(string text)
    {
        // A cycle and a first tray are needed so that there are records to damage.
        SetAttempts("""{"single_lv_fuuu_target_cycle": [0, -20], "special_lv_fuuu_target_adj": [{}, []]}""");
        new JourneyOffers().Deal(Level());
        host.Store.Flush(); // makes the texts
        string[] keys = ["JourneySchedulerHelper.JourneyCurPlanRoundKey", "JourneySchedulerHelper.JourneyCurSingleLvFuuuTargetCycleKey", "JourneyWeaponRecordManager_Attempt"];
        foreach (string key in keys)
        {
            // Guards the test itself: under a changed key the damaged text would be written where
            // nobody reads it.
            Assert.True(host.Store.Has(key));
            string sound = host.Store.Get(key, "");
            // Only one record is damaged at a time, and its sound text is put back afterwards, so
            // a failure points to one key.
            host.Store.Set(key, text);
            // New offers are made for each key because the records are read from the store, not
            // handed on by the earlier offers.
            Assert.Equal(3, new JourneyOffers().Deal(Level()).ShapeIds.Length);
            host.Store.Set(key, sound);
        }
    }

    [Fact]
    public void A_saved_level_gets_another_weapon_than_the_plans()
    {
        var offers = new JourneyOffers();
        offers.Deal(Level());
        var offer = offers.DealAfterRevive(Level());
        // The weapon for a saved level is also noted in the history, so what reads CurWeaponId
        // sees the same one.
        Assert.Equal((412, 412, 1), (offer.WeaponId, history.CurWeaponId, history.JourneyCreateBlockGroupStep));
        // The weapon holds for that one tray; the next ordinary Deal is back with the plans.
        Assert.NotEqual(412, offers.Deal(Level()).WeaponId);
    }

    [Theory]
    [InlineData("{")]
    [InlineData("7")]
    [InlineData("null")]
    [InlineData("[[]]")]
    [InlineData("""[{"module_name": "m", "script_name": "s"}]""")]
    [InlineData("""{"block_weight": [{}], "special_lv_fuuu_target_adj": [3, 4]}""")]
    public void Texts_that_cannot_be_read_leave_the_old_ones(string text)
    {
        var played = new List<List<int>>();
        // The first run gets the game's own texts again and the second the unreadable ones. Both
        // have the same seed and kind of clock, so any difference in the shapes comes from the
        // texts.
        foreach (string second in new[] { "", text })
        {
            // Becomes the current host, to which Set writes; SetAll therefore has to follow it.
            using var other = new HeadlessHost(new HostSetup { Seed = 3, Clock = new ReadingClock() });
            history = new JStrategyData();
            SetAll("");
            var offers = new JourneyOffers();
            var shapes = new List<int>(offers.Deal(Level()).ShapeIds);
            SetAll(second);
            // Texts are taken up only with a changed case. Without this line RefreshNv would leave
            // them unread and the runs would agree without proving anything.
            Set(NavrelTopic.JOURNEY_SCRIPT_LIB, "case", "1");
            offers.RefreshNv();
            // Goes through the whole way to the goal, so that the modules of all its parts are
            // compared and not just the first.
            for (int progress = 1; progress <= 10; progress++)
                shapes.AddRange(offers.Deal(Level(progress: progress)).ShapeIds);
            played.Add(shapes);
        }
        Assert.Equal(played[0], played[1]);
    }

    [Fact]
    public void New_texts_count_once_the_player_is_in_another_variant()
    {
        var offers = new JourneyOffers();
        // The case is still the old one, so the first refresh must not bring this target; after
        // the case changes, the same text counts.
        SetLevels("""[{"fuuu_target": [5]}]""");
        offers.RefreshNv();
        Assert.NotEqual(5, offers.Deal(Level()).Fuuu);
        Set(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "case", "2.9");
        offers.RefreshNv();
        Assert.Equal(5, offers.Deal(Level()).Fuuu);
    }

    [Fact]
    public void A_rule_for_single_trays_that_was_saved_with_a_level_goes_on()
    {
        const string nearlyWhole = "/////..######/########/.#######"; // only what completes a line smooths it
        var offers = new JourneyOffers();
        // Put into the history as if loaded with a saved level; the first Deal must already act on
        // it.
        history.CachedSingleStepSchedulerRuleData = new() { SingleStepEffective = 1, Type = "grey_block", Target = "eliminable_block", StrategyKey = "k" };
        Assert.Equal("k", offers.Deal(Level(board: nearlyWhole)).SingleStepKey);

        // A weapon rule names its weapon at the start of Target, here 0, and three trays in a row
        // must keep to it.
        history.CachedSingleStepSchedulerRuleData = new() { SingleStepEffective = 1, Type = "weapon", Target = "0_random_3" };
        Assert.Equal([0, 0, 0], Enumerable.Range(0, 3).Select(_ => offers.Deal(Level()).WeaponId)); // until another rule acts
    }

    /// <summary>
    /// Starts an attempt on both sides: the history forgets the last round, and the offers move on
    /// in their cycle.
    /// </summary>
    private void Begin(JourneyOffers offers)
    {
        history.ResetData();
        offers.StartNewGame();
    }

    /// <summary>
    /// The defaults make rules apply: 40 levels fit the entries of the tests, and 30 wins are
    /// enough for rules on streaks.
    /// </summary>
    private JourneyConditionData Level(int level = 0, int series = 0, int progress = 0, int goal = 10, int wins = 30, string board = "") => new()
    {
        Board = Boards.Draw(board), Progress = progress, Goal = goal, LevelId = level, JourneyId = series, LevelCount = 40, TotalPass = wins, History = history,
    };

    private static void SetLevels(string text) => Set(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_macro_strategy", text);

    private static void SetPlansByTarget(string text) => Set(NavrelTopic.JOURNEY_INTER_LV_DIFFICULTY, "journey_inter_lv_script_strategy", text);

    private static void SetAttempts(string text) => Set(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY, "journey_single_lv_macro_strategy", text);

    private static void SetPlayers(string text) => Set(NavrelTopic.JOURNEY_SINGLE_LV_DIFFICULTY_STRATEGY, "journey_single_lv_micro_strategy", text);

    /// <summary>Empty texts stand for what comes with the game.</summary>
    private static void SetAll(string text)
    {
        // Sets each variation under each topic, 36 texts in all, so no list of which belongs where
        // is needed. "case" isn't among them and keeps its value.
        foreach (string topic in Topics)
            foreach (string variation in Variations)
                Set(topic, variation, text);
    }

    /// <summary>
    /// Writes to the current host and not to the field, since a test may have made another host
    /// after it.
    /// </summary>
    private static void Set(string topic, string variation, string text) => Host.Current.Single<RemoteConfiguration>().Set(topic, variation, text);
}
