using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>What a step's delay counts from.</summary>
public enum StepStart
{
    /// <summary>The moment in which the plan is played.</summary>
    Placement,

    /// <summary>The end of the combo tip, or of the pause that stands for it.</summary>
    ComboTip,

    /// <summary>The end of the tip for an empty board.</summary>
    BoardClearedTip,
}

/// <summary>One thing that a player sees, hears or feels after a placement.</summary>
/// <param name="Delay">Seconds.</param>
public abstract record PlacementStep(StepStart Start = StepStart.Placement, float Delay = 0);

public sealed record ClearLinesStep(IReadOnlyList<int> Lines, int TextureId, int Streak) : PlacementStep;

public sealed record CountPointsStep(int Points, StepStart Start, float Delay) : PlacementStep(Start, Delay);

public sealed record VibrateStep(VibrationTypeEnum Type, int Times) : PlacementStep;

public sealed record ComboTipStep(int Lines, int Streak, Vector2 Place) : PlacementStep;

public sealed record StreakStateStep(int Lines, int Streak, int StepsLeft) : PlacementStep;

public sealed record ScoreTipStep(int Lines, int Streak, int Points, Vector2 Place) : PlacementStep(StepStart.ComboTip);

public sealed record ComplimentStep(int Lines, int TextureId, Vector2 Place, bool HasSound) : PlacementStep(StepStart.ComboTip);

/// <summary>The points that the streak has collected are paid out.</summary>
public sealed record PoolPaidStep(int LastStreak, GameUILevel LastLevel, int Points) : PlacementStep;

/// <summary>The streak has grown.</summary>
public sealed record StreakGrownStep(int Streak) : PlacementStep;

public sealed record StepsLeftStep(int StepsLeft) : PlacementStep;

public sealed record ClearBoardStep(float Delay) : PlacementStep(StepStart.Placement, Delay);

public sealed record BoardClearedTipStep(float Delay) : PlacementStep(StepStart.Placement, Delay);

public sealed record NewBestTipStep : PlacementStep;

/// <summary>Everything that follows a placement, in the order in which it is begun.</summary>
/// <param name="IsNewHigh">Whether the best score grows along.</param>
public sealed record PlacementPlan(IReadOnlyList<PlacementStep> Steps, bool IsNewHigh)
{
    /// <summary>What a streak has collected is on its way so long until it counts.</summary>
    public const float PoolSeconds = 1.65f;

    private const float LeastTipX = -230, MostTipX = 250, TipDistance = 50;

    /// <param name="lastLevel">The screen's level before this placement.</param>
    public static PlacementPlan Make(GameEffectShowEvent placed, GameUILevel lastLevel)
    {
        int[] lines = [.. placed.ClearLinesList]; // the event is used again before the plan has been played
        int streak = placed.CurStreakNum, left = placed.StreakLeftStep;
        var centre = GetClearLineCenter(lines, placed.PutCenter);
        var (points, praise) = PlaceTips(centre, lines.Length);

        var steps = new List<PlacementStep>
        {
            new ClearLinesStep(lines, placed.TextureId, streak),
            new CountPointsStep(placed.PutScore, StepStart.Placement, 0),
            Feel(lines),
            new ComboTipStep(lines.Length, streak, centre),
            new StreakStateStep(lines.Length, streak, left),
            new ScoreTipStep(lines.Length, streak, placed.ClearScore, points),
        };
        if (placed.IsShowGetStreakPoolEffect)
        {
            steps.Add(new PoolPaidStep(placed.LastStreakNum, lastLevel, placed.StreakPoolScore));
            steps.Add(new CountPointsStep(placed.StreakPoolScore, StepStart.Placement, PoolSeconds));
        }
        else
        {
            if (lines.Length > 0)
                steps.Add(new StreakGrownStep(streak));
            steps.Add(new CountPointsStep(placed.ClearScore, StepStart.ComboTip, 0.1f));
        }
        steps.Add(new StepsLeftStep(left));
        steps.Add(new ComplimentStep(lines.Length, placed.TextureId, praise, HasSound: placed.ClearScreenScore <= 0));
        steps.AddRange(Bonuses(placed));
        return new PlacementPlan(steps, placed.IsNewHigh);
    }

    public static VibrateStep Feel(IReadOnlyList<int> lines) =>
        lines.Count == 0 ? new(VibrationTypeEnum.PlaceBlockInBoard, 0) : new(VibrationTypeEnum.ClearCount, lines.Count);

    /// <summary>What an empty board and a new best score bring.</summary>
    public static IEnumerable<PlacementStep> Bonuses(ScoredEvent scored)
    {
        if (scored.ClearScreenScore > 0)
        {
            yield return new ClearBoardStep(0.5f);
            yield return new BoardClearedTipStep(0.8f);
            yield return new CountPointsStep(scored.ClearScreenScore, StepStart.BoardClearedTip, 0);
        }
        if (scored.IsShowBestScoreEffect)
            yield return new NewBestTipStep();
    }

    /// <summary>Points stand above the praise for them, which only several lines get.</summary>
    public static (Vector2 Points, Vector2 Praise) PlaceTips(Vector2 centre, int lines)
    {
        var place = centre with { X = Math.Clamp(centre.X, LeastTipX, MostTipX) };
        var apart = new Vector2(0, lines > 1 ? TipDistance : 0);
        return (place + apart, place - apart);
    }

    /// <summary>Where the tips of a placement appear, from the board's middle: amid the cleared lines, else on the group.</summary>
    /// <param name="putCenter">The group's middle in cells.</param>
    public static Vector2 GetClearLineCenter(IReadOnlyList<int> lines, Vector2 putCenter) =>
        ChessBoardBlocks.BlockPosition(LineId.MiddleOf(lines, putCenter));
}
