using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Journey;

public sealed class LevelTests
{
    private const string AlmostARow = "......../......../......../......../......../......../......../#######.";

    [Fact]
    public void A_turn_tells_what_has_come_of_it_in_order()
    {
        using var game = new JourneyGame("score", "0,500");
        game.Set(AlmostARow, 0, 0, 1);
        game.Events.Clear();
        game.Drop(2, 7, 0);
        Assert.Equal(
            "BlockGroupPutEnd " + string.Concat(Enumerable.Repeat("JChessBlockDestroy ", 8))
            + "JShowScoreTip ShowClearLinesEffect BlockGroupRemove BlockGroupReGenerator BlockGroupStateChange", string.Join(' ', game.Events));
        Assert.Equal(11, game.Data.JLevelData.Score);
        Assert.All(game.Data.GetBottomBlocks(), Assert.NotNull);
    }

    [Fact]
    public void A_goal_that_is_reached_wins_a_level_that_is_stuck()
    {
        using var game = new JourneyGame("score", "0,21");
        game.Set(Boards.NearlyFull, 1, 13, 13);
        game.Drop(0, 7, 7);
        Assert.Equal((RoundStage.Over, LevelState.LevelWin), (game.Round.Stage, game.Data.JLevelData.CurLevelState));
        Assert.Equal(1, game.Data.JPlayerData.JourneyLevelTotalPass);
        game.Run(2.5f);
        Assert.Equal((RoundStage.Playing, 0), (game.Round.Stage, game.Data.JLevelData.Score)); // the next attempt
    }
}
