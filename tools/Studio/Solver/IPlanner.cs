using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>A group of the tray, and where its origin goes.</summary>
public readonly record struct PlannedMove(int Slot, ChessPositionData Cell);

/// <summary>Decides how a tray is played.</summary>
public interface IPlanner
{
    /// <summary>The moves in their order. Only the first is sure: what a clear leaves on the board, the plan does not know.</summary>
    /// <param name="tray">The groups by slot; an empty slot is null.</param>
    /// <returns>Nothing when nothing fits.</returns>
    IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray);
}
