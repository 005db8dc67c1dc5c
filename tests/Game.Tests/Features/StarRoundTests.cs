/*
 * Checks the rules for stars on a game without a screen, by setting the stored data by hand and
 * calling the manager or firing the replay event. Remote settings go in through Set, which also
 * has the manager read them again. The cases cover whether a round has stars at all, when a full
 * box may be multiplied by a video, and which counters start again with a round or with a day.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Features;

/// <summary>Which rounds have stars, and what of them belongs to a round or a day.</summary>
public sealed class StarRoundTests : IDisposable
{
    private readonly ClassicGame game = new();

    private static CollectionManager Manager => CollectionManager.Instance;

    private static CollectionData Stars => Manager.CollectionData;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("""{"CollectionSwitch": 1, "UnlockCondition": {"HisBestScore": [0, -1]}}""", 3)]
    [InlineData("""{"CollectionSwitch": 1, "UnlockCondition": {"HisBestScore": [1000, -1]}}""", 0)]
    [InlineData("""{"CollectionSwitch": 0, "UnlockCondition": {"HisBestScore": [0, -1]}}""", 0)]
    public void A_round_has_stars_when_they_are_on_and_earned(string settings, int collected)
    {
        // Gives the rows without stars something to switch off.
        Manager.OnNewRound(); // a round with stars before
        Set("collection_switch", settings);
        game.Fire(GameReplayEvent.Create());
        // A second manager that reads only what was stored, so the switch must have been saved and
        // not just changed in memory.
        var saved = new CollectionManager();
        saved.Init(); // as after a restart
        Assert.Equal((collected > 0, collected > 0), (Manager.CollectionSwitch, saved.CollectionSwitch));

        (Stars.NeedDistributeCount, Stars.HadDistributeIndex) = ([9, 0, 0], 0);
        var group = BlockGroupData.Create(0, 4, -1, -1, 0);
        // The data above makes stars due for this tray, so it is the switch that decides whether
        // the group gets one.
        Manager.OnTrayDealt([group]);
        Assert.Equal(collected > 0, group.Blocks.Any(static block => block.BlockId == BlockIds.Star));
        int[,] board = new int[BoardMask.Size, BoardMask.Size];
        // The first index is the column and the second the row. Row 2 holds the first two stars
        // and column 4 the last two; the one at 4, 2 lies in both lines and counts once, which
        // makes 3.
        board[0, 2] = board[4, 2] = board[4, 6] = BlockIds.Star;
        Manager.CollectCollectibles(board, [LineId.Row(2), LineId.Column(4)]);
        Assert.Equal(collected, Stars.CollectedCount);
    }

    [Theory]
    [InlineData(-1, 9, false, true, true)]
    [InlineData(2, 1, false, true, true)]
    [InlineData(2, 2, false, true, false)] // this round has had its videos
    [InlineData(-1, 0, true, true, false)] // the very first box
    [InlineData(-1, 0, false, false, false)] // nobody multiplies what he does not know
    public void Some_boxes_can_be_multiplied(int mostVideos, int watched, bool isFirst, bool isExplained, bool canMultiply)
    {
        // A limit of -1 means no limit, as 9 watched videos still allow another. With a limit of
        // 2, one watched video leaves room and two do not.
        Set("block_booster", $$"""{"round_rv_count": {{mostVideos}}}""");
        Manager.OnNewRound();
        BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!.GuidanceComplete = isExplained;
        (Stars.RoundShowRvCount, Stars.IsFirstCollect) = (watched, isFirst);
        (Stars.CollectedCount, Stars.RewardSetting) = (5, new(5, (int)BoosterType.Rotate, 1));
        Manager.TryToReward();
        // Without a filled box the right side is null, which equals neither true nor false, so
        // this also checks that 5 stars fill a box of 5.
        Assert.Equal(canMultiply, Stars.FilledBox?.NeedShowADButton);
    }

    [Fact]
    public void A_new_round_and_a_new_day_count_anew()
    {
        Stars.RoundShowRvCount = 2;
        HammerCoinManager.Instance.AddClassicCollectCount(4);
        game.Fire(GameReplayEvent.Create());
        Assert.Equal((0, 0), (Stars.RoundShowRvCount, HammerCoinManager.Instance.GetRoundCollectedCount()));

        // Lets the manager take note of the present day first, so the 3 set next is not cleared by
        // a day that is new to it.
        Manager.SetGameData(game.Data);
        Stars.TodayRewardCount = 3;
        Manager.SetGameData(game.Data); // another start on the same day
        Assert.Equal(3, Stars.TodayRewardCount);
        game.Data.PlayerData.ActiveDay++;
        Manager.SetGameData(game.Data);
        Assert.Equal(0, Stars.TodayRewardCount);
    }

    private static void Set(string variation, string text)
    {
        // The refresh after it is needed for the manager to work with the new text.
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, variation, text);
        Manager.RefreshNv();
    }
}
