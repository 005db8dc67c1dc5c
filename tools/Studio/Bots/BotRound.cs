using System.Diagnostics;
using Lumaret.Core;
using Lumaret.Generation;

namespace Lumaret.Studio;

/// <summary>One offer as the player met it.</summary>
/// <param name="HasWorked">Whether the weapon found what it is for. A rescue works only when something fits nowhere.</param>
/// <param name="Progress">The score in percent of the round's target.</param>
/// <param name="IsSolvable">Whether the groups can all be placed in some order.</param>
/// <param name="Milliseconds">How long the game took to make it.</param>
public readonly record struct Offer(int Chapter, int Weapon, bool HasWorked, float Complexity, float Progress, bool IsSolvable, double Milliseconds);

/// <summary>A round that a bot has played on the whole road: script, chapter, weapon, placement, score.</summary>
public sealed class BotRound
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
    /// <param name="trays">Those of the game.</param>
    /// <param name="random">Chance in the player's head; that of the game is the host's.</param>
    public static BotRound Play(EmulationGame game, NotedTrays trays, Bot bot, Random random, int maxTrays = MaxTrays)
    {
        var round = trays.Round = new BotRound();
        game.StartNewGame();
        round.Best = game.Data.ScoreData.HistoryBestScore;
        while (!game.IsOver && round.Offers.Count <= maxTrays)
        {
            var shapes = Array.ConvertAll(game.Data.GetBottomBlocks(), static group => group == null ? null : Core.Shapes.Get(group.ShapeId));
            if (bot.Choose(game.Data.BasicData.Mask, shapes, random) is not { } move)
                throw new InvalidOperationException("The game waits for a move, and there is none.");
            game.PutBlock(move.Slot, move.Place.Origin);
        }
        round.IsOver = game.IsOver;
        round.Score = game.Data.ScoreData.CurScore;
        round.Clears = game.Data.PlayerData.ClearLineTime;
        round.BestStreak = game.Data.PlayerData.StreakMaxNum;
        round.WasEndless = game.Data.DramaData.CurRoundEndlessScore >= 1 && round.Score >= game.Data.DramaData.CurRoundEndlessScore;
        return round;
    }
}

/// <summary>Deals as the game does, and notes what.</summary>
public sealed class NotedTrays(GameData game) : ITraySource
{
    private readonly ClassicTrays trays = new(game);

    public BotRound Round { get; set; } = new();

    public void RoundBegins() => trays.RoundBegins();

    public IReadOnlyList<BlockGroupData> Deal()
    {
        long start = Stopwatch.GetTimestamp();
        var dealt = trays.Deal();
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var drama = game.DramaData;
        BlockGroupInformation[] shapes = [.. dealt.Select(static group => Shapes.Get(group.ShapeId))];
        Round.Shapes.AddRange(shapes.Select(static shape => shape.Id));
        Round.Offers.Add(new Offer(
            drama.ChapterId,
            drama.WeaponId,
            drama.WeaponSuccess,
            game.BoardData.CurGenComplexity,
            100f * game.ScoreData.CurScore / drama.DramaScore,
            new Sight(game.BasicData.Mask).CanPlaceAll(shapes),
            milliseconds));
        return dealt;
    }

    public void RoundOver() => trays.RoundOver();
}
