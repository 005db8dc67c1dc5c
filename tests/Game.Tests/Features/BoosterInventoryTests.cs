/*
 * Follows the count of the rotate booster from a gain or a use to the reports, the saved data and
 * the next start. The tests act through events or by writing the booster's data, and read the
 * result from the shared BoosterModuleManager. A start is played by a new ClassicGame or by
 * SetGameData, which takes up what was saved before.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Features;

public class BoosterInventoryTests
{
    /// <summary>
    /// Looked up at each use, so that after a new start it gives the data of that start and not of
    /// the one before.
    /// </summary>
    private static RotateBoosterData Rotate => (RotateBoosterData)BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    [Fact]
    public void A_gain_is_counted_told_and_saved()
    {
        using var folder = new TemporaryFolder();
        string killed = Path.Combine(folder.Path, "killed");
        using (var game = new ClassicGame(Path.Combine(folder.Path, "first")))
        {
            game.Set("", 4, 4, 4);
            Assert.Equal((1, false), (Rotate.count, Rotate.GuidanceComplete));
            // The start values differ from what is expected, so an event that does not come is
            // noticed.
            int told = 0, slot = -1;
            game.On<JBoosterCountChangedEvent>(e => told = e.Count);
            game.On<BoosterGuidanceShowEvent>(e => slot = e.UseBlockGroupIndex);
            game.Fire(BoosterGetEvent.Create(BoosterType.Rotate, BoosterGetFromType.RewardVideo, 3));
            // The one booster from the start and the three gained make 4, and the event tells the
            // new total, not the gain.
            Assert.Equal((4, 4, 2), (Rotate.count, told, slot));
            Assert.Equal(1, BoosterModuleManager.Instance.BoosterGroupData.RoundWatchedRVCount);
            game.Fire(BoosterGetEvent.Create(BoosterType.Magnet, BoosterGetFromType.CollectionSystem, 3)); // is no booster of this game
            // Copies the saved data while the game still runs. What is read from the copy was
            // therefore saved at the gain itself and not when the game was closed.
            game.SaveTo(killed);
        }
        // A count of 4 also shows that the gain of the other type has added nothing to this one.
        using (new ClassicGame(killed))
            Assert.Equal((4, true), (Rotate.count, Rotate.GuidanceComplete));
    }

    [Fact]
    public void Gains_and_uses_are_reported_with_what_the_player_had_before()
    {
        using var game = new ClassicGame();
        game.Set("", 4, 4, 4);
        Host.Current.Single<ReportLog>().IsKept = true;
        game.Fire(BoosterGetEvent.Create(BoosterType.Rotate, BoosterGetFromType.RewardVideo, 3));
        var group = BaseBlockGroupEntityData.Create(game.Data.GetBottomBlocks()[0]!, null, default);
        // Sets the marks that a turned group and a clicked button would have, so that the drop
        // counts as a use.
        group.IsUsedRotateBooster = true;
        Rotate.IsClicked = true;
        // Shape 4 reaches two cells down from its anchor, so it covers rows 7, 6 and 5 of column
        // 0.
        game.Fire(BlockGroupPutEvent.CreateEvent(group, 0, 7, default));

        var reports = Host.Current.Single<ReportLog>().Take();
        Assert.Equal((1, 3, "rv"), (Field("BoosterGet", "HaveNum"), Field("BoosterGet", "GetNum"), Field("BoosterGet", "GetWay")));
        // The use is reported with 4 at hand, the 1 + 3 from before it, just as the gain was
        // reported with 1.
        Assert.Equal(("rotate", 4, 1), (Field("BoosterUse", "BoosterID"), Field("BoosterUse", "HaveNum"), Field("BoosterUse", "LTBoosterUseCount")));
        Assert.Equal(("0", "4,4,4"), (Field("BoosterUse", "BeforeUseBoard"), Field("BoosterUse", "BeforeUseBlock")));
        Assert.NotEqual("0", Field("BoosterUse", "AfterUseBoard"));
        Assert.Equal([0, 4, 4], (IEnumerable<int>)Field("BoosterUse", "AfterUseBlock")!); // as the turn leaves it
        Assert.Contains(reports, report => report.Name == "PromptTimingBooster");

        // Single throws when a report is missing or was made twice, so each lookup also checks
        // that there is exactly one.
        object Field(string name, string field) => ((Dictionary<string, object>)reports.Single(report => report.Name == name).Value!)[field];
    }

    [Fact]
    public void New_settings_change_what_a_video_brings_but_not_what_the_player_has()
    {
        using var host = TestHost.Create();
        // The three calls share one host, so each finds what the one before has saved. The count
        // stays at 2 although the initial quantity becomes 9, the reward follows to 7, and a text
        // that cannot be read leaves it there.
        Assert.Equal((2, 5), Register("""{"initial_quantity": 2, "rv_reward": 5}"""));
        Assert.Equal((2, 7), Register("""{"initial_quantity": 9, "rv_reward": 7}"""));
        Assert.Equal((2, 7), Register("no JSON"));

        static (int, int) Register(string settings)
        {
            Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, "rotate_booster", settings);
            Host.Current.Single<SettingRefresh>().ReadForNextRound();
            BoosterModuleManager.Instance.SetGameData(new GameData());
            return (Rotate.count, Rotate.RvRewardCount);
        }
    }

    [Fact]
    public void A_reward_on_its_way_is_paid_when_the_game_ended_before_it_arrived()
    {
        using var host = TestHost.Create();
        BoosterModuleManager.Instance.SetGameData(new GameData());
        Rotate.Owed = 3;
        Rotate.SaveData();
        // The first start pays 1 + 3 = 4. The second must find the debt settled, or it would come
        // to 7.
        for (int start = 0; start < 2; start++)
        {
            BoosterModuleManager.Instance.SetGameData(new GameData());
            Assert.Equal(4, Rotate.count);
        }
    }
}
