/*
 * Plays the random, undo and magnet boosters on a real ClassicGame without a screen. Register puts
 * the booster's data into the shared BoosterGroupData, and a logic object is built on it. Using a
 * booster takes effect while the game runs, so the tests run it briefly before they look at board,
 * tray or events. Boards are written as eight rows from top to bottom, while cells count from the
 * lower left: bit x + 8 * y of the mask.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Features;

/// <summary>The boosters that no player can have yet.</summary>
public sealed class OtherBoostersTests : IDisposable
{
    private readonly ClassicGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Random_deals_another_tray_from_its_own_chapter_and_rests()
    {
        var data = Register<RandomBoosterData>(new ChapterBoosterNv { UseInterval = 2, StrategyUse = 9001, RefreshCount = [1, 2] });
        var random = new RandomBoosterLogic(game.Data, data);
        game.Set("", 13, 13, 13);
        random.UseBooster();
        game.Run(0.2f);
        Assert.Equal((0, 9001), (data.count, game.Data.DramaData.BoosterChapterId));
        Assert.NotEqual([13, 13, 13], game.Data.GetBottomIds());
        // Asked before each drop, so the answers belong to 0, 1, 2 and 3 groups put since the use.
        // With an interval of 2 the booster is ready again after the third.
        foreach (bool canUse in new[] { false, false, false, true })
        {
            Assert.Equal(canUse, random.CanUseBooster());
            game.DropFirstFit();
        }
    }

    [Fact]
    public void Undo_brings_back_the_group_and_the_lines_that_it_has_cleared()
    {
        var undo = new UndoBoosterLogic(game.Data, Register<UndoBoosterData>(UndoBoosterData.Settings.Value));
        game.Set("......../......../......../......../......../......../......../#####...", 9, 33, 4);
        ulong before = game.Data.BasicData.Mask.Bits;
        int[,] changes = new int[0, 0];
        game.On<BoosterUndoStartEvent>(e => changes = e.DiffChessBoard);
        // Has to come before the drop, as the logic takes from it the state to go back to.
        undo.BeforePut();
        Assert.False(undo.CanUseBooster()); // the tray is new
        game.Drop(1, 5, 1);
        ulong after = game.Data.BasicData.Mask.Bits;
        Assert.True(undo.CanUseBooster());
        undo.UseBooster();
        game.Run(0.1f);
        Assert.Equal(before, game.Data.BasicData.Mask.Bits);
        Assert.Equal([9, 33, 4], game.Data.GetBottomIds());
        for (int cell = 0; cell < 64; cell++)
        {
            // Compares the boards around the drop: a cell that the cleared line emptied and undo
            // fills again has to read 1, one that undo empties ToEmpty, and an unchanged one 0.
            bool wasFilled = (before >> cell & 1) != 0, isFilled = (after >> cell & 1) != 0;
            Assert.Equal(wasFilled == isFilled ? 0 : wasFilled ? 1 : UndoBoosterLogic.ToEmpty, changes[cell % 8, cell / 8]);
        }
        undo.BeforePut();
        game.Drop(0, 0, 7);
        Assert.False(undo.CanUseBooster()); // one more has to follow
    }

    [Fact]
    public void Magnet_lets_blocks_fall_and_clears_what_they_fill()
    {
        var magnet = new MagnetBoosterLogic(game.Data, Register<MagnetBoosterData>(MagnetBoosterData.Settings.Value));
        game.Set("......../......../...#..../......../......../..#...../......../##.#####", 1, 1, 1);
        int[,] distances = new int[0, 0];
        game.On<ChessBlockFallDownEvent>(e => distances = e.FallDownCounts);
        magnet.OnEnterGame();
        Assert.True(magnet.CanUseBooster());
        magnet.UseBooster();
        Assert.False(magnet.CanUseBooster());
        game.Run(0.1f);
        // The block at (2, 2) falls by 2 into the gap of the lowest row. The one at (3, 5) lands
        // on the filled cell (3, 0), so it stops at height 1 after 4.
        Assert.Equal((2, 4, 0), (distances[2, 2], distances[3, 5], distances[3, 0]));
        // No screen plays the fall here, so the test itself reports its end.
        game.Fire(ChessBlockFallDownEndEvent.Create());
        game.Run(0.1f);
        Assert.Equal(1UL << (3 + 8), game.Data.BasicData.Mask.Bits); // the lowest row is cleared
    }

    [Fact]
    public void After_a_use_the_boosters_chapters_deal_as_often_as_its_settings_say()
    {
        var boosters = BoosterModuleManager.Instance.BoosterGroupData;
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, "random_booster", """{"strategy_use": 9001, "strategy_owr": 9002, "refresh_count": [2, 3]}""");
        var random = boosters.RegisterBooster<RandomBoosterData>(RandomBoosterData.Settings.Value);
        // Before any use there is no chapter to take, which is -1.
        Assert.Equal(-1, boosters.TakeChapter(5));
        random.LastUsedPutId = 5;
        boosters.UseBooster(BoosterType.Random);
        // Put 5, where the booster was used, gets the chapter of strategy_use, put 8 that of
        // strategy_owr, and put 11 none again.
        Assert.Equal([9001, 9002, -1], new[] { 5, 8, 11 }.Select(boosters.TakeChapter));
    }

    private static T Register<T>(BoosterNvBase settings) where T : BoosterDataBase, new()
    {
        var data = BoosterModuleManager.Instance.BoosterGroupData.RegisterBooster<T>(settings);
        // Clears the record of a last use, so that no booster starts a test at rest.
        data.LastUsedPutId = BoosterDataBase.NeverUsed;
        return data;
    }
}
