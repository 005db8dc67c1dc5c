using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Shows how groups are turned: first the booster's button, then a group. Only what it points at can be clicked.</summary>
public sealed class RotateGuidanceMono : Component
{
    private readonly record struct Step(SceneObject Target, Action Click, string Words, float MaskSize);

    private readonly Queue<Step> steps = [];

    /// <summary>Takes the clicks, and is moved to what is explained.</summary>
    public required Button ClickPanel { get; set; }

    /// <summary>Holds the hand.</summary>
    public required SceneObject Pointer { get; set; }

    /// <summary>The light on it, in darkness as far as the eye can see.</summary>
    public required SceneObject Mask { get; set; }

    /// <summary>How wide the light is when the mask is not scaled.</summary>
    public float MaskSize { get; set; }

    public required Label Words { get; set; }

    /// <summary>Holds the words, above what is explained.</summary>
    public required SceneObject Balloon { get; set; }

    /// <summary>How far the balloon's middle is above the upper edge of what is explained.</summary>
    public float BalloonHeight { get; set; }

    /// <summary>Leads from the balloon down to what is explained.</summary>
    public required SceneObject Tail { get; set; }

    public void Show(SceneObject booster, Action onRotateClick, SceneObject group, Action onBlockGroupClick)
    {
        steps.Enqueue(new(booster, onRotateClick, "Tap here to rotate the blocks", 600));
        steps.Enqueue(new(group, onBlockGroupClick, "Click the block to rotate", 370));
        Refresh(moveSeconds: 0);
    }

    protected override void OnCreate() => ClickPanel.Clicked += OnClick;

    private void OnClick()
    {
        if (!steps.TryDequeue(out var done))
            return;
        done.Click();
        if (steps.Count > 0)
            Refresh(moveSeconds: 0.35f);
        else
            GameEntry.Event.Fire(this, BoosterGuidanceHideEvent.Create());
    }

    private void Refresh(float moveSeconds)
    {
        var step = steps.Peek();
        var place = Object.FromWorld(step.Target.ToWorld(default));
        float top = Object.FromWorld(step.Target.ToWorld(new(0, step.Target.Rect.Top))).Y;
        Words.Text = step.Words;
        Pointer.Scale = new(place.X > 0 ? -1 : 1, 1); // the hand comes from the side that has room for it
        ClickPanel.Object.MoveTo(place, moveSeconds).Eased(Ease.OutCubic);
        Mask.MoveTo(place, moveSeconds).Eased(Ease.OutCubic);
        Balloon.MoveTo(new(0, top + BalloonHeight), moveSeconds).Eased(Ease.OutCubic);
        Tail.MoveXTo(place.X, moveSeconds).Eased(Ease.OutCubic);
        Mask.ScaleTo(step.MaskSize / MaskSize, moveSeconds).Eased(Ease.OutCubic);
    }
}
