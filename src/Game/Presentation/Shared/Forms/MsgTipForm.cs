using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>A short message, which is the form's open data. It closes by itself when it has been read, or another one comes.</summary>
public sealed class MsgTipForm : UGuiForm
{
    private const float TouchSeconds = 0.6f, FadeOutSeconds = 1;

    // A player looks up from the blocks first, and then reads no faster than subtitles are made for.
    private const float NoticeSeconds = 1, LettersASecond = 14;

    private Tween? timeline;

    public required Label ContextText { get; set; }

    /// <summary>Swallows touches while the message comes up.</summary>
    public required SceneObject DisableClick { get; set; }

    /// <summary>Fades out once the message has been read.</summary>
    public required CanvasGroup Message { get; set; }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        foreach (var earlier in Host.Root.AllBelow<MsgTipForm>().Where(form => form != this).ToList())
            earlier.Close(ignoreFade: true);
        ContextText.Text = userData as string ?? "";
        Message.Alpha = 1;
        DisableClick.Active = true;
        timeline = Host.Tweens.Sequence(this)
            .Wait(TouchSeconds)
            .Call(() => DisableClick.Active = false)
            .Wait(NoticeSeconds - TouchSeconds + ContextText.Text.Length / LettersASecond)
            .Then(Message.FadeTo(0, FadeOutSeconds).Eased(Ease.Linear))
            .Call(() => Close());
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        timeline?.Stop(); // the form may open again before its end
    }
}
