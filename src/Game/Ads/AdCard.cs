using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Ads;

/// <summary>What a card is shown with.</summary>
/// <param name="Displayed">Called when the player sees it.</param>
/// <param name="Closed">Called once, with whether the card was seen to its end.</param>
internal sealed record AdCardData(Action Displayed, Action<bool> Closed);

/// <summary>
/// Shows something of the game for a few seconds, which earns the player a reward. Meanwhile the game stands still, so all that moves here moves in real
/// time.
/// </summary>
public sealed class AdCard : UGuiForm
{
    private const int Seconds = 5;
    private const float FadeSeconds = 0.25f, RewardSeconds = 0.8f;
    private const string ClosedEarly = "Closed early: no reward this time";

    private static readonly string[] Hints =
    [
        "Keep room for a big square. One always comes!",
        "Clear a line every few moves, and your combo heats up.",
        "Fill the edges first and keep the middle free.",
        "Three lines at once pay far more than two.",
        "Look at all three groups of blocks before you place one.",
    ];

    private AdCardData? data;
    private GameTimer? timer;
    private Tween? fade;
    private bool isSeen, isLeaving;
    private int page = -1;

    public required CanvasGroup Group { get; set; }

    /// <summary>What springs up and down.</summary>
    public required SceneObject Card { get; set; }

    /// <summary>One of them is shown each time.</summary>
    public required SceneObject Pages { get; set; }

    public required Label Hint { get; set; }

    public required Label Goal { get; set; }

    public required Label Countdown { get; set; }

    public required Image Progress { get; set; }

    /// <summary>Takes the countdown's place at its end.</summary>
    public required SceneObject Reward { get; set; }

    public required Button CloseButton { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        HasBaseFade = false;
        CloseButton.Clicked += AudioManager.Instance.PlayButtonClickAudio;
        CloseButton.Clicked += Leave;
        foreach (var player in Object.AllBelow<ClipPlayer>(includeInactive: true))
            player.UsesRealTime = true;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        data = userData as AdCardData;
        (isSeen, isLeaving) = (false, false);
        Time.Scale = 0;
        Reward.Active = false;
        ShowSomePage();
        Count(0);
        Group.Alpha = 0;
        Card.Scale = new(0.85f);
        FadeTo(1);
        Card.ScaleTo(1, FadeSeconds).Eased(Ease.OutBack).InRealTime();
        timer = this.AttachTimer(Seconds, ShowReward, Count, useRealTime: true);
        data?.Displayed();
    }

    /// <summary>However it was closed, the game goes on, and whoever waits gets an answer.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        timer?.Cancel();
        fade?.Stop();
        Time.Scale = 1;
        var closed = data;
        data = null;
        if (isShutdown || closed == null)
            return;
        if (!isSeen)
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, ClosedEarly);
        closed.Closed(isSeen);
    }

    /// <summary>The next round number above a score.</summary>
    internal static int GoalAbove(int score)
    {
        int step = 50;
        while (step * 20 <= score)
            step *= 10;
        return (score / step + 1) * step;
    }

    private void ShowSomePage()
    {
        page = (page + Host.EffectRandom.Next(1, Pages.Children.Count)) % Pages.Children.Count; // never the last one again
        foreach (var (i, each) in Pages.Children.Index())
            each.Active = i == page;
        Hint.Text = Hints[Host.EffectRandom.Next(Hints.Length)];
        Goal.Number = MainGameManager.Instance.MainGameDataGetter is { } game ? GoalAbove(Math.Max(game.GetHisBestScore(), game.GetRealTimeScore())) : 0;
    }

    private void Count(float elapsed)
    {
        Progress.FillAmount = elapsed / Seconds;
        int left = (int)MathF.Ceiling(Seconds - elapsed);
        Countdown.Text = $"Your reward in {left}";
    }

    private void ShowReward()
    {
        if (isLeaving)
            return;
        isSeen = true;
        Countdown.Text = "";
        Reward.Active = true;
        timer = this.AttachTimer(RewardSeconds, Leave, useRealTime: true);
    }

    private void Leave()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        timer?.Cancel();
        FadeTo(0).OnComplete(() => Close(ignoreFade: true));
    }

    private Tween FadeTo(float alpha)
    {
        fade?.Stop();
        return fade = Group.FadeTo(alpha, FadeSeconds).InRealTime();
    }
}
