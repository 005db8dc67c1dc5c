using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>What the tutorial says. Its last words stay over the first round until they are read or the player begins.</summary>
public sealed class GuidanceBubble : Component
{
    private const float ReadSeconds = 4, FadeSeconds = 0.2f;

    private bool isOver;

    /// <summary>Hidden while there is nothing to say.</summary>
    public required CanvasGroup Plate { get; set; }

    public required Label Hint { get; set; }

    protected override void OnCreate()
    {
        Listen<TutorialStepEvent>(OnStep);
        Listen<BlockGroupPointerDownEvent>((_, _) => Leave());
    }

    private void OnStep(object? sender, TutorialStepEvent happened)
    {
        isOver = happened.Step == TutorialStep.Over;
        Plate.Object.StopTweens();
        if (happened.Words.Length > 0)
        {
            (Hint.Text, Plate.Alpha) = (happened.Words, 1);
            Show(true);
        }
        else if (happened.Step != TutorialStep.Solved) // else it has said enough
            Show(false);
        if (isOver)
            Host.Tweens.Sequence(Plate.Object).Wait(ReadSeconds).Call(Leave);
    }

    private void Leave()
    {
        if (!isOver || !Plate.Object.Active)
            return;
        Plate.Object.StopTweens();
        Plate.FadeTo(0, FadeSeconds).OnComplete(() => Show(false));
    }

    private void Show(bool isShown)
    {
        Plate.Object.Active = isShown;
        GameUIController.Instance?.TopUIController.TopUIMono.PlaceOfWords?.Active = !isShown;
    }
}
