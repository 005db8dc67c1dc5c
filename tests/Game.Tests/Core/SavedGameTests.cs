using Lumaret.Core;

namespace Lumaret.Tests.Core;

public sealed class SavedGameTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_round_goes_on_wherever_it_was_cut_off()
    {
        using var game = new ClassicGame(folder.Path);
        int cuts = 0;
        while (cuts < 40 && game.StartFirstFit())
            for (int frame = 0; frame < 4; frame++, cuts++)
            {
                game.Step(frame * 3); // the drop, what follows it, and the time in which a new tray is on its way
                string copy = Path.Combine(folder.Path, $"cut{cuts}");
                game.SaveTo(copy);
                using var resumed = new ClassicGame(copy);
                Assert.Equal(game.Data.GetChessBoard(), resumed.Data.GetChessBoard());
                Assert.Equal(game.Data.ScoreData.CurScore, resumed.Data.ScoreData.CurScore);
                Assert.Equal(game.Data.GetBottomIds(), resumed.Data.GetBottomIds());
                Assert.Equal(game.Data.GetStreakNum(), resumed.Data.GetStreakNum());
                Assert.True(resumed.DropFirstFit());
            }
        Assert.True(cuts >= 12);
    }

    [Fact]
    public void A_round_saved_without_a_tray_gets_one()
    {
        using (var game = new ClassicGame(folder.Path))
        {
            game.Set("#.#", 0, 0, 0);
            game.Data.SetScore(50);
            game.Data.SaveData();
        }
        using var resumed = new ClassicGame(folder.Path);
        Assert.Equal(50, resumed.Data.ScoreData.CurScore);
        Assert.Equal(2, resumed.Data.GetBoardBlockNum());
        Assert.All(resumed.Data.GetBottomBlocks(), Assert.NotNull);
    }

    [Theory]
    [InlineData("\"ShapeId\":4", "\"ShapeId\":7")]
    [InlineData("\"ShapeId\":4", "\"ShapeId\":99")]
    [InlineData("\"Blocks\":[", "\"Blocks\":[],\"Nothing\":[")]
    [InlineData("\"Blocks\":[", "\"Blocks\":null,\"Nothing\":[")]
    [InlineData("\"CurBottomBlocks\":[", "\"CurBottomBlocks\":[null,")]
    [InlineData("\"ChessBoardArr\":[[1,", "\"ChessBoardArr\":[[55,")]
    [InlineData("\"ChessBoardArr\":[[1,", "\"ChessBoardArr\":[[1,1,")]
    public void A_damaged_save_gives_an_empty_board(string sound, string damaged)
    {
        const string key = "GameData_GameBaseData";
        using var game = new ClassicGame();
        game.Set("......../......../......../......../......../......../......../#", 4, 0, 0);
        game.Data.SaveData();
        var store = Host.Current.Store;
        Assert.Contains(sound, store.Get(key, ""));
        store.Set(key, store.Get(key, "").Replace(sound, damaged));

        var data = new GameData();
        data.Init();
        Assert.True(data.BasicData.ChessIsEmpty());
        Assert.Equal([0, 0, 0], data.GetBottomIds());
    }
}
