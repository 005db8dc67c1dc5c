/*
 * Shows a notice that leaves by itself after twenty seconds, unless a press leads to the map
 * first. The end and start of a round switch the press off and on through canClick.
 */
using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>Tells of the journey's event above a classic round, for a while.</summary>
public sealed class JourneyClassicEntryForm : UGuiForm
{
    private const float SecondsOpen = 20, SecondsToLeave = 0.3f;

    private bool canClick = true;

    public required Button PlayButton { get; set; }

    public required ClipPlayer FadeAnimator { get; set; }

    protected override void OnInit(object? userData)
    {
        HasBaseFade = false;
        base.OnInit(userData);
        PlayButton.Clicked += OnPlayButtonClicked;
        // The end of a round is shown in a moment, and belongs to the player.
        Listen<GameOverEvent>((_, _) => canClick = false);
        Listen<GameStartEvent>((_, _) => canClick = true);
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        // An earlier round may have switched it off, and no start event need follow before this
        // opening.
        canClick = true;
        FadeAnimator.Play("Open");
        Run(Leave());
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Otherwise an old countdown could close a later opening: left at 5 seconds and opened
        // again at 10, the form would go after 10 seconds instead of 20.
        Host.Routines.StopAll(this);
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.Seconds(SecondsOpen);
        FadeAnimator.Play("Close");
        yield return Wait.Seconds(SecondsToLeave);
        Close(ignoreFade: true);
    }

    private void OnPlayButtonClicked()
    {
        if (!canClick)
            return;
        AudioManager.Instance.PlayButtonClickAudio();
        Close(static () => GameEntry.UI.OpenUIForm(UIFormId.JourneyMap));
    }
}
