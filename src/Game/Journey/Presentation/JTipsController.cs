/*
 * Turns board events into floating tips, placed over the centre of the cleared cells.
 */
using System.Numerics;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>Praises what a placement has cleared, and counts its points where the level asks for points.</summary>
public sealed class JTipsController : Component
{
    private const float Delay = 0.55f;

    private static readonly Vector2 Apart = new(0, 50);

    protected override void OnCreate()
    {
        Listen<JShowComboEffectEvent>((_, clear) => TipsUIController.Required.ShowCompliment(
            clear.ClearLineCount, PlaceOf(clear.ClearLineCenter, -230, 250) - Apart, Delay, clear.ClearColorId, isPlaySound: true));
        // Beside a combo the points stand 50 on one side of the place and the compliment 50 on the
        // other, so they never overlap; alone they may go further out.
        Listen<JShowScoreTipEvent>((_, clear) => TipsUIController.Required.ShowScore(
            1, clear.ShowScore, clear.IsShowWithComboEff ? PlaceOf(clear.ClearLineCenter, -230, 250) + Apart : PlaceOf(clear.ClearLineCenter, -350, 350), Delay));
    }

    private static Vector2 PlaceOf(Vector2 cells, float leastX, float mostX)
    {
        // With blocks of 100, a centre at X 4 gives 400, held at 250 beside a combo.
        var place = cells * Look.Current.BlockSize;
        return place with { X = Math.Clamp(place.X, leastX, mostX) };
    }
}
