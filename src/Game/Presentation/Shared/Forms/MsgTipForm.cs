using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>A short message, which is the form's open data. It closes by itself.</summary>
public sealed class MsgTipForm : UGuiForm
{
    private const float TouchSeconds = 0.6f, ReadSeconds = 0.7f, FadeOutSeconds = 1;

    private Tween? timeline;

    public required Label ContextText { get; set; }

    /// <summary>Swallows touches while the message comes up.</summary>
    public required SceneObject DisableClick { get; set; }

    /// <summary>Fades out once the message has been read.</summary>
    public required CanvasGroup Message { get; set; }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        ContextText.Text = userData as string ?? "";
        Message.Alpha = 1;
        DisableClick.Active = true;
        timeline = Host.Tweens.Sequence(this)
            .Wait(TouchSeconds)
            .Call(() => DisableClick.Active = false)
            .Wait(ReadSeconds - TouchSeconds)
            .Then(Message.FadeTo(0, FadeOutSeconds).Eased(Ease.Linear))
            .Call(() => Close());
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        timeline?.Stop(); // the form may open again before its end
    }
}
