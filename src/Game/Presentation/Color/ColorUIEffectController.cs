/*
 * Turns a placement event into a plan of steps for clearing lines, counting points and showing
 * tips. Both counting steps are in the one plan: the points of the placement itself start with it,
 * those of the lines and the streak pool start from the combo tip. The level passed to MakePlan
 * has no influence here.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Color;

/// <summary>Pays a placement back at once: what a streak has collected counts with the points of its lines.</summary>
public sealed class ColorUIEffectController : GameUIEffectController
{
    protected override PlacementPlan MakePlan(GameEffectShowEvent placed, GameUILevel lastLevel) => Make(placed);

    public static PlacementPlan Make(GameEffectShowEvent placed)
    {
        int[] lines = [.. placed.ClearLinesList]; // the event is used again before the plan has been played
        var centre = PlacementPlan.GetClearLineCenter(lines, placed.PutCenter);
        var (scoreTip, compliment) = GetComplimentPosition(centre, lines.Length);
        // The tip and the counter share this sum, so they agree: 20 for lines and 50 from the pool
        // show and count 70.
        int points = placed.ClearScore + (placed.IsShowGetStreakPoolEffect ? placed.StreakPoolScore : 0);
        return new PlacementPlan(
        [
            new ClearLinesStep(lines, placed.TextureId, placed.CurStreakNum),
            new CountPointsStep(placed.PutScore, StepStart.Placement, 0),
            PlacementPlan.Feel(lines),
            new ComboTipStep(lines.Length, placed.CurStreakNum, centre),
            new StreakStateStep(lines.Length, placed.CurStreakNum, placed.StreakLeftStep),
            new ScoreTipStep(lines.Length, placed.CurStreakNum, points, scoreTip),
            new CountPointsStep(points, StepStart.ComboTip, 0.1f),
            new ComplimentStep(lines.Length, placed.TextureId, compliment, HasSound: placed.ClearScreenScore <= 0),
            .. PlacementPlan.Bonuses(placed),
        ], placed.IsNewHigh);
    }

    private static (Vector2 Score, Vector2 Compliment) GetComplimentPosition(Vector2 centre, int clearLineCount)
    {
        if (clearLineCount < 2)
            return (centre with { X = Math.Clamp(centre.X, -350, 350) }, centre);
        // Two or more lines also bring a compliment, so the two are set 100 apart in height. A
        // centre at (300, 0) gives (250, 50) for the score and (250, -50) for the compliment.
        var place = centre with { X = Math.Clamp(centre.X, -230, 250) };
        return (place + new Vector2(0, 50), place - new Vector2(0, 50));
    }
}
