/*
 * Animates a block group and its shadows with the same tweens, so that the two stay together. Each
 * animation first puts the parts in a displaced state and then tweens them back to rest: position
 * zero, scale one, rotation zero. Settle jumps straight to that state.
 */
using System.Numerics;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The blocks pop up out of nothing, and rise quickly to the pointer rather than jumping there.</summary>
public class Color2BlockGroupEffect : BaseGroupEffect
{
    private const float PopSeconds = 0.15f, SecondsASlot = 0.05f, RiseSeconds = 0.08f, TurnSeconds = 0.28f;

    private Tween? turn, shadowTurn;

    public required SceneObject Blocks { get; set; }

    public required SceneObject Shadows { get; set; }

    public override void PlayBlockGroupAnimation(int slot)
    {
        PopUp(Blocks, slot * SecondsASlot);
        PopUp(Shadows, slot * SecondsASlot);
    }

    public override void PlayGuidanceBlockGroupAnimation() => PlayBlockGroupAnimation(0);

    /// <summary>
    /// Settling first ends a pop-up or turn that would pull against the rise. With from (100, -200)
    /// and scale 0.5, the parts start at (70, -140) and scale 0.65.
    /// </summary>
    public override void OnBlockPickUp(Vector2 from, float scale)
    {
        const float firstPart = 0.3f; // seen in the frame of the press
        Settle();
        Rise(Blocks);
        Rise(Shadows);

        void Rise(SceneObject part)
        {
            (part.Position, part.Scale) = (from * (1 - firstPart), new Vector2(float.Lerp(scale, 1, firstPart)));
            part.MoveTo(default, RiseSeconds);
            part.ScaleTo(1, RiseSeconds);
        }
    }

    public override void OnBlockRotate(int quarters)
    {
        const float firstPart = 0.2f; // seen in the frame of the tap
        turn?.Stop();
        shadowTurn?.Stop();
        // A quarter from rest starts at 72 degrees and turns to 0. A second tap at 30 degrees
        // starts from 102.
        Blocks.Rotation = Shadows.Rotation = Blocks.Rotation + quarters * 90 * (1 - firstPart); // quick taps add up
        turn = Blocks.TurnTo(0, TurnSeconds).Eased(Ease.OutBack);
        shadowTurn = Shadows.TurnTo(0, TurnSeconds).Eased(Ease.OutBack);
    }

    public override void Settle()
    {
        Blocks.StopTweens();
        Shadows.StopTweens();
        Blocks.Rotation = Shadows.Rotation = 0;
        Blocks.Position = Shadows.Position = default;
        Blocks.Scale = Shadows.Scale = Vector2.One;
    }

    private static void PopUp(SceneObject part, float delay)
    {
        part.StopTweens();
        // Set at once, so a group in slot 2 stays invisible for its 0.1 seconds of delay.
        part.Scale = Vector2.Zero;
        part.ScaleTo(1, PopSeconds).Eased(Ease.OutBack).Delayed(delay);
    }
}
