using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The live board: rounds begin at once, and a cleared board turns to gold.</summary>
public sealed class Color2ChessBoardMono : ChessBoardMono
{
    /// <summary>Plays what the whole board does.</summary>
    public required Animator HighStreakAni { get; set; }

    /// <summary>Fly over a cleared board.</summary>
    public required Particles Party { get; set; }

    public override void PlayRestartAnimation(int[,] boardArr, Action onDone)
    {
        TipsUIController.Instance?.HideAll();
        HighStreakAni.Play("color_board_start");
        Party.Clear();
        onDone();
    }

    public override void ShowUnbelievableDissolve()
    {
        HighStreakAni.Play("color_board_clearboard");
        Party.Play();
    }
}
