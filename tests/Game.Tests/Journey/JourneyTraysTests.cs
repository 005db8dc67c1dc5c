/*
 * Checks how JourneyTrays reads a level, which weapon it deals with, and when the weapons of an
 * attempt are reported. LookAtLevel and Deal work on the JGameData handed to the constructor, so
 * the first two tests prepare that by hand. The last one plays a whole level through JourneyGame
 * instead.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Tests.Journey;

public sealed class JourneyTraysTests
{
    [Fact]
    public void Offers_see_how_often_a_block_has_to_be_hit()
    {
        using var host = TestHost.Create();
        var data = new JGameData();
        // A number in LevelInit is block id times 100 plus x times 10 plus y: 15410 puts block 154
        // at (1, 0), which takes two hits.
        data.BeginLevel(new DRLevelData { LevelType = "tovrin", LevelGoal = "114,4", LevelInit = [100, 15410, 12120, 12530, 12040] });
        // One more than the goal asks for; Progress must still stop at 4.
        data.JLevelData.CurCollectSetting[0].ItemCollectedCount = 5;
        var level = new JourneyTrays(data, new JourneyOffers()).LookAtLevel();
        Assert.Equal([1, 2, 4, 999, 999, 0, 0, 0], Enumerable.Range(0, BoardMask.Size).Select(x => level.Board[x, 0]));
        Assert.Equal((4, 4), (level.Progress, level.Goal));
    }

    [Fact]
    public void A_stuck_level_that_is_saved_is_dealt_for_by_a_kind_weapon()
    {
        using var host = TestHost.Create();
        var data = new JGameData();
        data.BeginLevel(new DRLevelData { LevelType = "score", LevelGoal = "0,100" });
        var trays = new JourneyTrays(data, new JourneyOffers());
        trays.RoundBegins();
        data.TakeTray(trays.Deal());
        Assert.NotEqual(412, data.JStrategyData.CurWeaponId);
        trays.Deal(); // while groups still wait
        Assert.Equal(412, data.JStrategyData.CurWeaponId);
    }

    [Fact]
    public void A_level_that_ends_reports_its_weapons()
    {
        using var game = new JourneyGame("score", "0,21");
        var log = Host.Current.Single<ReportLog>();
        log.IsKept = true;
        // Two drops leave the goal of 21 points open, the third meets it.
        game.Set("", 13, 13, 13);
        game.DropFirstFit();
        game.DropFirstFit();
        Assert.DoesNotContain(log.Take(), IsOfWeapon);
        game.DropFirstFit();
        Assert.Contains(log.Take(), IsOfWeapon);

        static bool IsOfWeapon(Report report) => report.Name == "JourneyRoundWeaponData";
    }
}
