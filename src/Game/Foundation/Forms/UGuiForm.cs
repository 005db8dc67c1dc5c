using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

/// <summary>A form of the game. It covers its parent, fades in and out, and keeps its canvases in the order of the open forms.</summary>
public abstract class UGuiForm : Form
{
    private const int GroupStep = 10_000, FormStep = 100;

    private Canvas? canvas;
    private CanvasGroup? group;
    private Tween? fade;
    private bool isClosing;

    /// <summary>The order that its template gives the form's canvas.</summary>
    public int OriginalDepth { get; private set; }

    public int Depth => FormCanvas.Order;

    /// <summary>In seconds of game time.</summary>
    protected float FadeTime { get; set; } = 0.3f;

    /// <summary>Whether it fades in and out. Forms that move in by themselves say no in <see cref="OnInit"/>.</summary>
    protected bool HasBaseFade { get; set; } = true;

    private Canvas FormCanvas => canvas ??= Object.TryGet<Canvas>() ?? Object.Add<Canvas>();

    private CanvasGroup Group => group ??= Object.TryGet<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    /// <summary>Fades out, closes and then calls back. Meanwhile the form takes no input.</summary>
    public void Close(Action? onEnd = null) => Close(ignoreFade: false, onEnd);

    public void Close(bool ignoreFade, Action? onEnd = null)
    {
        Host.Routines.StopAll(this);
        fade?.Stop();
        if (ignoreFade)
        {
            LeavePicture();
            CloseNow(onEnd);
            return;
        }
        isClosing = true;
        Group.Touchable = false;
        fade = Group.FadeTo(0, FadeTime).Eased(Ease.Linear).OnComplete(() => CloseNow(onEnd));
    }

    protected override void OnInit(object? userData)
    {
        OriginalDepth = FormCanvas.Order;
        RectTransformHelper.ResetZeroAnchor(Object);
    }

    protected override void OnOpen(object? userData)
    {
        isClosing = false;
        Group.Touchable = true;
        FadeIn();
    }

    protected override void OnResume()
    {
        if (!isClosing) // it goes on fading out
            FadeIn();
    }

    protected override void OnClose(bool isShutdown) => fade?.Stop();

    protected override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup)
    {
        int change = uiGroupDepth * GroupStep + depthInUIGroup * FormStep + OriginalDepth - Depth;
        // Inner canvases keep their distance from the form's own, hidden ones too.
        foreach (var inner in Object.AllBelow<Canvas>(includeInactive: true))
            inner.Order += change;
    }

    /// <summary>The game goes on at once. What the player has just looked at fades away over it.</summary>
    private void LeavePicture()
    {
        const float seconds = 0.12f;
        if (group == null || !Object.IsActiveInTree)
            return; // one that closes as it opens has never been seen
        var picture = Object.Clone(static part => part is (IDrawn and not Particles) or CanvasGroup or Canvas or Mask);
        picture.Get<CanvasGroup>().FadeTo(0, seconds).InRealTime().OnComplete(picture.Destroy);
    }

    private void CloseNow(Action? onEnd)
    {
        Host.Forms.Close(this);
        onEnd?.Invoke();
    }

    private void FadeIn()
    {
        fade?.Stop();
        Group.Alpha = HasBaseFade ? 0 : 1;
        if (HasBaseFade)
            fade = Group.FadeTo(1, FadeTime).Eased(Ease.Linear);
    }
}
