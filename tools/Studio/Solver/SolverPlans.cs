using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>A group of a kept plan.</summary>
/// <param name="Cell">Where its origin was to go, or null when no place was found.</param>
public sealed record KeptGroup(int ShapeId, ChessPositionData? Cell);

/// <param name="Board">The board that it was made for, as the bits of a <see cref="BoardMask"/>.</param>
/// <param name="Groups">In the order in which they were to be placed.</param>
public sealed record KeptPlan(ulong Board, IReadOnlyList<KeptGroup> Groups);

/// <summary>What the solver has planned last. It is saved with the game, so that one can look at it again.</summary>
public sealed class SolverPlans : SingletonPrefsData<SolverPlans>
{
    /// <summary>That is about ten minutes of play.</summary>
    public const int Most = 300;

    private static readonly ulong Edge =
        BoardMask.Column(0) | BoardMask.Column(1) | BoardMask.Row(0) | BoardMask.Row(1) | BoardMask.Row(BoardMask.Size - 1);

    /// <summary>From the oldest to the latest.</summary>
    public IReadOnlyList<KeptPlan> Plans { get => Kept<IReadOnlyList<KeptPlan>>([]); private set => Keep(value); }

    public override string GetModuleKey() => "autoReplayData";

    /// <summary>Whether all blocks keep to the edge: on the left, at the bottom and at the top. An empty board does not count.</summary>
    public static bool IsOrderRound(BoardMask board) => board != BoardMask.Empty && board.Fits(~Edge);

    public void Add(KeptPlan plan) => Plans = [.. Plans.TakeLast(Most - 1), plan];
}

/// <summary>Keeps all that another one plans.</summary>
public sealed class KeepingPlanner(IPlanner planner) : IPlanner
{
    public IReadOnlyList<PlannedMove> Plan(SolverBoard board, IReadOnlyList<BlockGroupInformation?> tray)
    {
        var moves = planner.Plan(board, tray);
        var placed = from move in moves select new KeptGroup(tray[move.Slot]?.Id ?? 0, move.Cell);
        var left = tray.Where((_, slot) => moves.All(move => move.Slot != slot)).OfType<BlockGroupInformation>();
        var stuck = from other in left select new KeptGroup(other.Id, null);
        KeptGroup[] groups = [.. placed, .. stuck];
        if (groups.Length > 0)
            SolverPlans.Instance.Add(new KeptPlan(board.Taken.Bits, groups));
        return moves;
    }
}
