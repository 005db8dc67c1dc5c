using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The live board: rounds begin at once.</summary>
public sealed class Color2ChessBoardMono : ChessBoardMono
{
    public override void PlayRestartAnimation(int[,] boardArr, Action onDone)
    {
        EndEffects();
        onDone();
    }
}
