/*
 * Checks when SecondChanceManager offers a revive, how its settings are read, and that the groups
 * dealt after a revive can be placed. Set stores a settings text and has it read, and Offer puts a
 * round and a score into the game and asks the manager. The tests of the offer and the settings
 * share the game field, which is new for each test, while the last one plays games of its own.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Features;

public sealed class ReviveOfferTests : IDisposable
{
    private readonly ClassicGame game = new();

    private static SecondChanceManager Manager => SecondChanceManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Offer sets the best score to 200, so 100 is just half and passes while 99 fails. In the last
    /// row an empty condition lets even round 1 with 1 point through.
    /// </summary>
    [Theory]
    [InlineData(5, 100, "", true)]
    [InlineData(4, 100, "", false)]
    [InlineData(5, 99, "", false)] // less than half of the best score
    [InlineData(5, 100, """revive_switch {"ClassicSwitch": 0, "JourneySwitch": 1}""", false)]
    [InlineData(5, 100, """popup_strategy {"CountDownTime": 5, "ContinueChance": 0}""", false)]
    [InlineData(1, 1, """classic_revive_strategy {"When": {}, "ReviveReward": {"StrategyUse": 9001, "StrategyOwr": 9002}}""", true)]
    public void A_revive_is_offered_when_the_round_is_worth_it(int round, int score, string setting, bool isOffered)
    {
        // The limit of 2 keeps the spaces inside the JSON. A setting without a space gives one
        // part only, so nothing is set.
        if (setting.Split(' ', 2) is [var variation, var text])
            Set(variation, text);
        Assert.Equal(isOffered, Offer(round, score));
    }

    /// <summary>
    /// The manager is disposed before each offer, so the refusal of the second round 5 must rest on
    /// something that outlives it.
    /// </summary>
    [Fact]
    public void Each_round_has_one_offer_also_after_a_restart() => Assert.Equal([true, false, true], new[] { 5, 5, 6 }.Select(round =>
    {
        SecondChanceManager.Dispose();
        return Offer(round, 150);
    }));

    [Theory]
    [InlineData("{ half a te")]
    [InlineData("null")]
    [InlineData("""{"When": {"round_count": [9, -1]}}""")] // nothing to win
    public void A_bad_text_leaves_the_settings_read_last(string bad)
    {
        Set("classic_revive_strategy", """{"When": {"round_count": [2, -1]}, "ReviveReward": {"StrategyUse": 7, "StrategyOwr": 8, "RefreshCount": [1, 1]}}""");
        Assert.Equal(7, SecondChanceNV.CommonGameReviveReward.StrategyUse);
        Set("classic_revive_strategy", bad);
        Assert.Equal(7, SecondChanceNV.CommonGameReviveReward.StrategyUse);
        // 10 points are far below half of 200, so round 2 gets its offer only if the first text
        // still rules.
        Assert.Equal((false, true), (Offer(1, 10), Offer(2, 10)));
    }

    [Fact]
    public void The_journey_fills_in_what_its_settings_leave_out()
    {
        Assert.Equal(new JourneyReviveStrategyBean(0.5f, 3, 5, 1), SecondChanceNV.JourneyReviveStrategy);
        Set("journey_revive_strategy", """{"countdown_duration": 9, "show_condition": {"level_progress": 0.25}}""");
        // Only the first and third values come from the text; 3 and 1 are the defaults seen above.
        Assert.Equal(new JourneyReviveStrategyBean(0.25f, 3, 9, 1), SecondChanceNV.JourneyReviveStrategy);
    }

    [Fact]
    public void All_groups_after_a_revive_fit_wherever_rounds_get_stuck()
    {
        for (int seed = 1; seed <= 12; seed++)
        {
            using var played = new ClassicGame(seed: seed);
            // The range check also stops a game that would never get stuck.
            while (played.DropFirstFit())
                Assert.InRange(played.Data.PlayerData.PutBlockCount, 0, 500);
            played.Round.Stage = RoundStage.AwaitingRevive;
            played.Fire(SecondChanceRewardedEvent.Create());
            // Each shape is tried alone on the same board, which does not promise that all of them
            // fit one after another.
            Assert.All(played.Data.GetBottomIds(), shape => Assert.True(played.Data.BlockGroupCanPlace(shape), $"Seed {seed}"));
        }
    }

    private static void Set(string variation, string text)
    {
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.GameReviveTopic, variation, text);
        // The text must be stored before this call, which reads it.
        Host.Current.Single<SettingRefresh>().ReadForNextRound();
    }

    /// <summary>
    /// Asking leaves a trace: a second call for the same round is refused.
    /// </summary>
    private bool Offer(int round, int score)
    {
        game.Data.PlayerData.RoundCount = round;
        (game.Data.ScoreData.CurScore, game.Data.ScoreData.HistoryBestScore) = (score, 200);
        return Manager.IfCommonShowSecondChance(game.Data);
    }
}
