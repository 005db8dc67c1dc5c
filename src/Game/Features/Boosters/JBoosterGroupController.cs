/*
 * Turns booster events into changes on the buttons it has placed, and keeps track of one hint at a
 * time. JBoosterShowEvent places the rotate button; the other handlers only look it up, so they do
 * nothing until that event has come. A hint takes two steps: the guidance event asks for a tray
 * group by its slot, and the callback then builds the hint from button and group.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>The bar of the boosters: their buttons, and the hint that explains a new one.</summary>
public sealed class JBoosterGroupController : Component
{
    private const float FadeSeconds = 0.2f;

    private readonly List<JBaseBoosterMono> curBoosterMonoList = [];
    private CanvasGroup? guidance;

    /// <summary>Lies above all that the hint points at.</summary>
    public required SceneObject GuidePanel { get; set; }

    public required Template BoosterRotate { get; set; }

    public required Template BoosterRotateGuidance { get; set; }

    protected override void OnCreate()
    {
        Listen<JBoosterShowEvent>(OnShow);
        Listen<JBoosterCountChangedEvent>((_, now) => Find(now.BoosterType)?.UpdateCount(now.Count));
        Listen<BoosterTransformGetEvent>(OnAsked);
        Listen<BoosterGuidanceShowEvent>(OnGuidanceShow);
        Listen<BoosterGuidanceHideEvent>((_, _) => HideGuidance());
    }

    private JBaseBoosterMono? Find(BoosterType type) => curBoosterMonoList.Find(button => button.BoosterType == type);

    private void OnShow(object? sender, JBoosterShowEvent happened)
    {
        foreach (var (type, data) in happened.JBoosterDatas)
        {
            if (Find(type) is not { } button)
            {
                if (type != BoosterType.Rotate)
                    continue; // the others have no button
                button = BoosterRotate.Place(Object).Get<JBaseBoosterMono>();
                curBoosterMonoList.Add(button);
            }
            // Also runs for a button placed earlier. Init forgets the number shown before, so the
            // new count appears without a gain or loss effect.
            button.Init(data);
        }
    }

    private void OnAsked(object? sender, BoosterTransformGetEvent happened)
    {
        if (Find(happened.BoosterType) is not { } button)
            return;
        // Init hides the button while its guidance is incomplete, so it is shown before its icon
        // is handed out.
        button.ShowBooster();
        happened.CallBack(button.IconImage);
    }

    private void OnGuidanceShow(object? sender, BoosterGuidanceShowEvent happened)
    {
        if (happened.BoosterType != BoosterType.Rotate || Find(BoosterType.Rotate) is not { } button)
            return;
        button.ShowBooster();
        GameEntry.Event.Fire(this, JBlockGroupEntityGetEvent.Create(happened.UseBlockGroupIndex, group => Explain(button, group)));
    }

    private void Explain(JBaseBoosterMono button, BlockGroupEntity group)
    {
        // Otherwise the field would be overwritten and a hint still up could no longer be faded
        // out and destroyed.
        HideGuidance();
        guidance = BoosterRotateGuidance.Place(GuidePanel).Get<CanvasGroup>();
        guidance.FadeTo(1, FadeSeconds);
        // The hint's two clicks run the real actions: the first asks for the booster as the button
        // does, the second turns the group.
        guidance.Object.Get<RotateGuidanceMono>().Show(button.Object, button.OnItemButtonClick, group.Object, group.RotateBlockGroup);
    }

    private void HideGuidance()
    {
        if (guidance is not { } shown)
            return;
        // Cleared before the fade ends, so a second call does nothing and a new hint can already
        // take the field.
        guidance = null;
        shown.Touchable = false; // the player is free to go on at once
        shown.FadeTo(0, FadeSeconds).OnComplete(shown.Object.Destroy);
    }
}
