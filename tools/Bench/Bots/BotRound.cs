using System.Diagnostics;
using Lumaret.Core;
using Lumaret.Generation;

namespace Lumaret.Bench.Bots;

/// <summary>One offer as the player met it.</summary>
/// <param name="HasWorked">Whether the weapon found what it is for. A rescue works only when something fits nowhere.</param>
/// <param name="Progress">The score in percent of the round's target.</param>
/// <param name="IsSolvable">Whether the groups can all be placed in some order.</param>
/// <param name="Milliseconds">How long the game took to make it.</param>
internal readonly record struct Offer(int Chapter, int Weapon, bool HasWorked, float Complexity, float Progress, bool IsSolvable, double Milliseconds);

/// <summary>A round that a bot has played on the whole road: script, chapter, weapon, placement, score.</summary>
internal sealed class BotRound
{
    /// <summary>A round that has not ended by then is as good as endless.</summary>
    public const int MaxTrays = 2000;

    public List<Offer> Offers { get; } = [];

    /// <summary>The shapes of all offers, three by three.</summary>
    public List<int> Shapes { get; } = [];

    /// <summary>The player's best score before the round.</summary>
    public int Best { get; private set; }

    public int Score { get; private set; }

    /// <summary>Whether a new best score was in sight, or more.</summary>
    public bool IsNearBest => Score >= 0.8 * Best;

    /// <summary>Placements that have cleared something.</summary>
    public int Clears { get; private set; }

    public int BestStreak { get; private set; }

    /// <summary>Whether the endless chapter has taken over.</summary>
    public bool WasEndless { get; private set; }

    public bool IsOver { get; private set; }

    /// <summary>Begins a new round in the game and plays it to its end.</summary>
    /// <param name="random">Chance in the player's head; that of the game is the host's.</param>
    public static BotRound Play(GameData game, Bot bot, Random random, int maxTrays = MaxTrays)
    {
        var round = new BotRound();
        var trays = new ClassicTrays(game);
        game.StartNewGame();
        trays.RoundBegins();
        round.Best = game.ScoreData.HistoryBestScore;
        while (!round.IsOver && round.Offers.Count < maxTrays)
        {
            long start = Stopwatch.GetTimestamp();
            game.TakeTray(trays.Deal());
            round.Note(game, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            round.PlaceTray(game, bot, random);
        }
        round.Score = game.ScoreData.CurScore;
        round.Clears = game.PlayerData.ClearLineTime;
        round.BestStreak = game.PlayerData.StreakMaxNum;
        round.WasEndless = game.DramaData.CurRoundEndlessScore >= 1 && round.Score >= game.DramaData.CurRoundEndlessScore;
        game.GameOver();
        trays.RoundOver();
        return round;
    }

    private void Note(GameData game, double milliseconds)
    {
        var drama = game.DramaData;
        int[] shapes = game.GetBottomIds();
        Shapes.AddRange(shapes);
        Offers.Add(new Offer(
            drama.ChapterId,
            drama.WeaponId,
            drama.WeaponSuccess,
            game.BoardData.CurGenComplexity,
            100f * game.ScoreData.CurScore / drama.DramaScore,
            new Sight(game.BasicData.Mask).CanPlaceAll(Array.ConvertAll(shapes, Core.Shapes.Get)),
            milliseconds));
    }

    private void PlaceTray(GameData game, Bot bot, Random random)
    {
        var tray = game.BasicData.CurBottomBlocks;
        for (int left = tray.Length; left > 0; left--)
        {
            var shapes = Array.ConvertAll(tray, group => group == null ? null : Core.Shapes.Get(group.ShapeId));
            if (bot.Choose(game.BasicData.Mask, shapes, random) is not { } move || tray[move.Slot] is not { } group)
            {
                IsOver = true;
                return;
            }
            Place(game, group, move.Place.Origin);
        }
    }

    private static void Place(GameData game, BlockGroupData group, ChessPositionData origin)
    {
        game.PutBlockGroup(group, origin.X, origin.Y);
        game.BasicData.RemoveBottomData(group.Index);
        game.ScoreData.AddScore(group.Blocks.Count);
        game.DOClearLine(game.GetAllCanClearLines());
        game.AddClearScore(group.Blocks.Count);
        game.GetAndAddClearScreenScore(out _);
    }
}
