/*
 * Shows a looping hand that drags a copy of the group from its slot to its target cell. Each
 * step's event either hides the panel or builds a new loop on the one hand, which is placed once
 * and reused. Picking the group up hides and pauses the loop, and putting it back starts it over.
 * Subclasses only turn slots and cells into positions in the panel.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The tutorial's hand: drags the next group to its place, again and again, until the player does.</summary>
public abstract class MainGuidanceController : Component
{
    /// <summary>The type of a step without a hand.</summary>
    private const int WithoutHand = 2;

    private Sequence? fingerAni;
    private SceneObject? finger;
    private bool isPickedUp;

    public required Button Skip { get; set; }

    /// <summary>Holds the hand.</summary>
    public required SceneObject GuidePanel { get; set; }

    /// <summary>The hand's template.</summary>
    public required Template Finger { get; set; }

    /// <summary>Where a slot of the tray lies, in the panel.</summary>
    protected abstract Vector2 GetBottomPosition(int slot);

    /// <summary>Where a point of the board lies, in the panel.</summary>
    /// <param name="cell">In cells; fractions lie between them.</param>
    protected abstract Vector2 GetBoardPosition(Vector2 cell);

    protected override void OnCreate()
    {
        Listen<GuidanceShowEvent>(ShowGuidance);
        Listen<BlockGroupPointerDownEvent>((_, _) => Hold(true));
        Listen<BlockGroupPickBackEvent>((_, _) => Hold(false));
        Listen<GuidanceCompleteEvent>((_, _) => CompleteGuidance());
        Skip.Clicked += AudioManager.Instance.PlayButtonClickAudio;
        Skip.Clicked += CompleteGuidance;
    }

    private void ShowGuidance(object? sender, GuidanceShowEvent happened)
    {
        if (happened.GuidanceType == WithoutHand)
        {
            End();
            return;
        }
        GuidePanel.Active = true;
        // A group may still count as held from the step before. Left at true, the next pick-up
        // would look like a repeat in Hold, and the hand would stay in sight.
        isPickedUp = false;
        finger ??= Finger.Place(GuidePanel);

        var shape = Shapes.Get(happened.BlockGroupData.ShapeId);
        // The copy is laid out around this middle, so the hand has to aim at the target cell plus
        // the middle. With columns 0 to 2 and rows 0 to 1 it is (1, 0.5); for target (3, 4) the
        // hand goes to (4, 4.5), and the group's origin lands on (3, 4).
        var middle = new Vector2(shape.CheckLeftX + shape.CheckRightX, shape.CheckBottomY + shape.CheckTopY) / 2;
        var cell = new Vector2(happened.FingerEndBlockPos.X, happened.FingerEndBlockPos.Y);
        var blocks = finger.Get<GuidanceHand>().Take(happened.BlockGroupData, middle);
        CreateFingerAnimation(finger, blocks, GetBottomPosition(happened.FingerStartBlockGroupIndex), GetBoardPosition(cell + middle));
    }

    private void CreateFingerAnimation(SceneObject finger, SceneObject blocks, Vector2 from, Vector2 to)
    {
        // The last step's loop moves the same hand and would pull against the new one.
        fingerAni?.Stop();
        var group = finger.TryGet<CanvasGroup>() ?? finger.Add<CanvasGroup>();
        finger.Active = true;
        // The first call puts position, alpha and scale back, since each repeat begins where the
        // last pass ended: on the board and at full size.
        fingerAni = Host.Tweens.Sequence(finger)
            .Call(() => (finger.Position, group.Alpha, blocks.Scale) = (from, 0, new Vector2(GameConfig.GroupInitScale)))
            .Wait(0.3f)
            .Call(() => group.Alpha = 1)
            .Wait(0.5f)
            .Then(finger.MoveTo(to, Look.Current.GuideSeconds).Eased(Ease.OutCubic))
            .With(blocks.ScaleTo(1, 0.25f))
            .Wait(0.5f);
        fingerAni.Repeated().InRealTime();
    }

    /// <summary>The hand does not cover the player's.</summary>
    private void Hold(bool isHeld)
    {
        // Repeated events change nothing, nor does a pick-up while the panel is hidden, when the
        // stopped loop must not be restarted.
        if (!GuidePanel.Active || isPickedUp == isHeld)
            return;
        isPickedUp = isHeld;
        if (finger == null || fingerAni == null)
            return;
        finger.Active = !isHeld;
        fingerAni.IsPaused = isHeld;
        // The hand sets out from the tray again, not from halfway.
        if (!isHeld)
            fingerAni.Restart();
    }

    /// <summary>
    /// Skipping and finishing both end here and fire the same event.
    /// </summary>
    private void CompleteGuidance()
    {
        Enabled = false;
        End();
        GameEntry.Event.Fire(this, GuidanceSkipEvent.Create());
    }

    private void End()
    {
        fingerAni?.Stop();
        GuidePanel.Active = false;
    }
}

/// <summary>The hand over the classic screen.</summary>
public sealed class ColorGuidanceController : MainGuidanceController
{
    /// <summary>
    /// Slot 1 is the middle of the tray, and slots 0 and 2 lie a third of its width to either side.
    /// The way through world coordinates is needed because tray and panel are different objects.
    /// </summary>
    protected override Vector2 GetBottomPosition(int slot) =>
        GuidePanel.FromWorld(GameUIController.Required.BottomUIController.Object.ToWorld(BottomBlockGroupMono.GetBlockGroupLocation(slot)));

    protected override Vector2 GetBoardPosition(Vector2 cell) =>
        GuidePanel.FromWorld(GameUIController.Required.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell)));
}
