using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>A round end that counts the score up and then lets the player play again.</summary>
public abstract class PlayAgainForm : GameOverFormBase
{
    private bool hadClick;

    public required Button BtnAgain { get; set; }

    /// <summary>Leads to the journey, once something shows it.</summary>
    public required Button BtnJourney { get; set; }

    public required SceneObject GroupNormal { get; set; }

    public required SceneObject GroupNewBest { get; set; }

    public required Label NormalScore { get; set; }

    public required Label NewBestScore { get; set; }

    public required Animator FormAnimator { get; set; }

    protected Label ScoreLabel => IsNewHigh ? NewBestScore : NormalScore;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        Listen<GameReplayEvent>(OnReplay);
        BtnAgain.Clicked += ReplayGameButton;
        BtnJourney.Clicked += OnJourneyButtonClicked;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        hadClick = false;
        BtnAgain.Object.Active = BtnJourney.Object.Active = false;
        GroupNormal.Active = !IsNewHigh;
        GroupNewBest.Active = IsNewHigh;
        NormalScore.Text = NewBestScore.Text = "0";
        Run(Present());
    }

    /// <summary>Also when others have closed it: nothing of this showing may reach into the next.</summary>
    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        Host.Routines.StopAll(this);
        GroupNormal.Active = GroupNewBest.Active = false;
    }

    /// <summary>Moves all in, counts the score up and shows the way to the next round.</summary>
    protected abstract IEnumerator<Wait> Present();

    /// <summary>A player who had the settings open has begun the next round there.</summary>
    private void OnReplay(object? sender, GameReplayEvent happened) => Close(ignoreFade: true);

    private void ReplayGameButton()
    {
        if (Leave())
            GameEntry.Event.Fire(this, StartNewGameEvent.Create());
    }

    private void OnJourneyButtonClicked()
    {
        if (!Leave())
            return;
        GameEntry.UI.OpenUIForm(UIFormId.JourneyMap);
        GameEntry.Event.Fire(this, StartNewGameEvent.Create()); // the classic game waits with a new round
    }

    /// <returns>False when a click before this one has done so.</returns>
    private bool Leave()
    {
        if (hadClick)
            return false;
        hadClick = true;
        AudioManager.Instance.PlayButtonClickAudio();
        Close(ignoreFade: true);
        return true;
    }
}
