using System.Numerics;
using Lumaret.Core;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Old;

/// <summary>Counts all points at once, and then tells one thing after the other what has brought them.</summary>
public sealed class OldUIEffectController : GameUIEffectController
{
    /// <summary>How long praise has the board to itself. A single line has none, but the pause.</summary>
    private const float PraiseSeconds = 1.17f;

    /// <summary>Where the bonus for an empty board appears.</summary>
    private static readonly Vector2 BonusPlace = new(0, 200);

    /// <summary>In cells. A direction without a cleared line has its tips here.</summary>
    private static readonly Vector2 BoardMiddle = new((GameConfig.chessRank - 1) / 2f);

    public static PlacementPlan Make(ScoredEvent scored)
    {
        int[] lines = [.. scored.ClearLinesList]; // the event is used again before the plan has been played
        int streak = scored.CurStreakNum, bonus = scored.ClearScreenScore;
        int points = scored.ClearScore + (scored is GameEffectShowEvent { IsShowGetStreakPoolEffect: true } paid ? paid.StreakPoolScore : 0);
        var centre = PlacementPlan.GetClearLineCenter(lines, BoardMiddle);
        var (pointsPlace, praisePlace) = PlacementPlan.PlaceTips(centre, lines.Length);
        var steps = new List<PlacementStep>
        {
            new ClearLinesStep(lines, scored.TextureId, streak),
            new CountPointsStep(scored.PutScore + points, StepStart.Placement, 0),
            PlacementPlan.Feel(lines),
            new ComboTipStep(lines.Length, streak, centre),
            new StreakStateStep(lines.Length, streak, scored.StreakLeftStep),
            new ScoreTipStep(lines.Length, streak, points, pointsPlace),
            new ComplimentStep(lines.Length, scored.TextureId, praisePlace, HasSound: bonus <= 0),
        };
        if (bonus > 0)
        {
            steps.Add(new ClearBoardStep(0) { Start = StepStart.ComboTip });
            steps.Add(new BoardClearedTipStep(PraiseSeconds) { Start = StepStart.ComboTip });
            steps.Add(new CountPointsStep(bonus, StepStart.BoardClearedTip, 0));
            steps.Add(new ScoreTipStep(lines.Length, streak, bonus, BonusPlace) { Start = StepStart.BoardClearedTip });
        }
        if (scored.IsShowBestScoreEffect)
            steps.Add(lines.Length == 0 ? new NewBestTipStep()
                : bonus > 0 ? new NewBestTipStep { Start = StepStart.BoardClearedTip }
                : new NewBestTipStep { Start = StepStart.ComboTip, Delay = PraiseSeconds });
        return new PlacementPlan(steps, scored.IsNewHigh);
    }

    protected override PlacementPlan MakePlan(GameEffectShowEvent placed, GameUILevel lastLevel) => Make(placed);

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen<GameTipsShowEvent>((_, cleared) => Play(Make(cleared)));
    }
}
