using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Covers the screen from the start of the program until the first page is there with all its pictures.</summary>
public sealed class UILoading : Component
{
    public required CanvasGroup Group { get; set; }

    protected override void OnCreate() => Listen<HideLoadingUIEvent>(OnHideLoadingUI);

    protected override void OnStart() => Object.AttachTo(Host.Root); // above the scenes that come later

    private void OnHideLoadingUI(object? sender, HideLoadingUIEvent happened)
    {
        float seconds = happened.Duration;
        Group.Touchable = false; // what is beneath can be played from now on
        // It goes slowly at first: the round takes some frames to set up board and tray.
        CoroutineHelper.WaitUntil(
            () => Host.Atlas.Waiting == 0,
            () => Group.FadeTo(0, seconds).Eased(Ease.InQuad).OnComplete(() => Object.Active = false));
    }
}
