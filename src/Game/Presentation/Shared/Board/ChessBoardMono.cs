using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>How the board itself looks: its start, its clearing, its warning and its end.</summary>
public class ChessBoardMono : Component
{
    public required ChessBoardBlocks ChessBoardBlocks { get; set; }

    public required BaseBoardEffect BoardEffect { get; set; }

    /// <summary>Null for a look that does not warn.</summary>
    public SceneObject? WarningEffect { get; set; }

    /// <summary>Turns the whole board to gold when it has been cleared. Null for a look that celebrates in another way.</summary>
    public Animator? HighStreakAni { get; set; }

    /// <summary>Fly over a cleared board.</summary>
    public Particles? Party { get; set; }

    public void ResetAllChessBlock() => ChessBoardBlocks.HideAll();

    /// <param name="onDone">The round can be played.</param>
    public virtual void PlayRestartAnimation(int[,] boardArr, Action onDone)
    {
        EndEffects();
        this.AttachTimer(BoardEffect.PlayRestartAnimation(ChessBoardBlocks), onDone);
    }

    /// <param name="onDone">The player has seen that the round is over.</param>
    public void PlayGameOverEffect(Action onDone)
    {
        ShowWarningEffect(false); // there is nothing left to warn of
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.RoundOver));
        float seconds = BoardEffect.PlayGameOverEffect(ChessBoardBlocks);
        Host.Timers.Register(seconds, onDone);
        Host.Timers.Register(seconds + 2, static () => TipsUIController.Instance?.HideTipNoPlaceLeft());
    }

    /// <summary>The board has been cleared to the last block.</summary>
    public void ShowUnbelievableDissolve()
    {
        HighStreakAni?.Play("color_board_clearboard");
        Party?.Play();
    }

    /// <summary>The streak is hot.</summary>
    public virtual void ShowBoardDissolveHalfAlpha() { }

    public void ShowWarningEffect(bool isShow) => WarningEffect?.Active = isShow;

    /// <summary>A player in the settings can be faster than what the last round has set off.</summary>
    protected void EndEffects()
    {
        TipsUIController.Instance?.HideAll();
        HighStreakAni?.Play("color_board_start");
        Party?.Clear();
    }
}
