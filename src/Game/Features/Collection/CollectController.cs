/*
 * Shows how full the present gift box is and reacts to four events that Init subscribes to. One
 * event shows or hides the bar, one sets it at once, one sends collected stars flying to it, and
 * one opens the gift form. The amount comes from CollectionManager; this class only clamps and
 * animates it. isShowed follows the visibility of CollectObj and keeps stars from flying to a
 * hidden bar.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>The bar of the gift box in the classic game. Collected stars fly there and fill it.</summary>
public sealed class CollectController : SceneSingleton<CollectController>
{
    private bool isShowed;

    /// <summary>Where stars fly to.</summary>
    public required SceneObject StarPosition { get; set; }

    public required DoubleImageAddSlider Progress { get; set; }

    public required SceneObject BoxTransform { get; set; }

    /// <summary>Jumps when a star arrives.</summary>
    public required SceneObject StarObj { get; set; }

    public required Particles StarEffect { get; set; }

    /// <summary>The whole bar.</summary>
    public required SceneObject CollectObj { get; set; }

    public required CanvasGroup RootCanvasGroup { get; set; }

    /// <summary>Holds the stars on their way.</summary>
    public required SceneObject CollectEffectPanel { get; set; }

    public void ResetProgress()
    {
        // A fill that is still running would go on writing over the value set here.
        Progress.Object.StopTweens();
        Progress.SetValue(Math.Min(CollectionManager.Instance.GetCurCollectProgress(), 1));
    }

    /// <summary>
    /// The value may be above 1, and the bar then stops at 1: 1.3 fills it in 0.2 seconds, 0.6
    /// takes 0.5 seconds.
    /// </summary>
    public void IncreaseProgress(float value)
    {
        float fillSeconds = value < 1 ? 0.5f : 0.2f; // a full box is about to leave
        const float growSeconds = 0.2f, shrinkSeconds = 0.1f, jump = 1.2f;
        StarObj.StopTweens();
        Host.Tweens.Sequence(StarObj).Then(StarObj.ScaleTo(jump, growSeconds)).Then(StarObj.ScaleTo(1, shrinkSeconds));
        StarEffect.Play();
        Progress.Object.StopTweens();
        Progress.DOValue(Math.Min(value, 1), fillSeconds);
    }

    protected override void Init()
    {
        Listen<CollectRewardInitEvent>(OnInitEvent);
        Listen<CollectEffectShowEvent>(OnCollected);
        Listen<CollectRewardShowEvent>(OnRewardShow);
        Listen<CollectProgressRefreshEvent>(OnRefresh);
    }

    private void OnInitEvent(object? sender, CollectRewardInitEvent happened)
    {
        const float fadeSeconds = 0.5f;
        // Fades in only when the bar was hidden, so that a repeated event does not make it blink.
        if (happened.IsActive && !isShowed)
        {
            RootCanvasGroup.Alpha = 0;
            RootCanvasGroup.FadeTo(1, fadeSeconds);
        }
        isShowed = CollectObj.Active = happened.IsActive;
        if (isShowed)
            ResetProgress();
    }

    private void OnRefresh(object? sender, CollectProgressRefreshEvent happened) => ResetProgress();

    private void OnCollected(object? sender, CollectEffectShowEvent happened)
    {
        const float secondsBetweenStars = 0.05f;
        if (!isShowed || !CollectionManager.Instance.CollectionSwitch)
            return;
        var board = IBlockGroupScreen.Of(Object).Board;
        // Copied into a local because the callbacks run after this handler has returned.
        float progress = happened.Progress, delay = 0.01f;
        bool isFirst = true;
        foreach (var (cell, type) in happened.CollectBlock.OrderByDescending(static star => star.Key.Y).ThenBy(static star => star.Key.X))
        {
            // The manager collects every block above the last colour, so other kinds can be among
            // them.
            if (type != BlockIds.Star)
                continue;
            var place = CollectEffectPanel.FromWorld(board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y)));
            var star = GameEntry.Entity.ShowCollectBlock(BlockEntityData.CreateByCollect(CollectEffectPanel, place, type));
            // Neither isFirst nor delay has changed here, so the next star that can be shown takes
            // this one's place.
            if (star == null)
                continue;
            // A copy for each star: the callback runs later, when isFirst has long been false.
            bool fillsBar = isFirst; // for all of them
            star.CollectItemMoveToDisappear(star.Object.FromWorld(StarPosition.ToWorld(default)), delay, () =>
            {
                GameEntry.Entity.HideEntity(star);
                if (fillsBar)
                    IncreaseProgress(progress);
            });
            isFirst = false;
            delay += secondsBetweenStars;
        }
    }

    private void OnRewardShow(object? sender, CollectRewardShowEvent happened)
    {
        // Must be set before the form opens, because the form starts its own box from there.
        happened.FormData.ProgressBoxTransform = BoxTransform;
        // The manager reads IsShown right after firing this event. If it is false, the manager
        // lifts its click blocker and withdraws the offer.
        happened.FormData.IsShown = GameEntry.UI.OpenUIForm(UIFormId.FreeBonus, happened.FormData) != null;
    }
}
