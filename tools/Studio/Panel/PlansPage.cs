/*
 * Picks one of the solver's kept plans by how many plans ago it was made, and describes the board
 * it began with. The panel hands Shown to the view in each frame, so new plans appear by
 * themselves.
 */
using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>Shows again what the solver has planned, from the latest plan back. <see cref="PlanView"/> draws it.</summary>
public sealed class PlansPage : ToolPage
{
    private readonly ToolNumber ago = new("PlansAgo", 0, SolverPlans.Most - 1, 0);

    public override IReadOnlyList<Tool> Tools => [ago];

    public KeptPlan? Shown => Plans.Count > 0 ? Plans[Place] : null;

    public override string Info
    {
        get
        {
            if (Shown is not { } plan)
                return "The solver of the page \"Round\" has not planned anything yet.";
            var board = new BoardMask(plan.Board);
            return $"Plan {Place + 1} of {Plans.Count}\n"
                + $"Complexity {Roughness.ComplexityOf(board):0}{(SolverPlans.IsOrderRound(board) ? ", all blocks keep to the edge" : "")}";
        }
    }

    private static IReadOnlyList<KeptPlan> Plans => SolverPlans.Instance.Plans;

    /// <summary>
    /// The newest plan is the last. Of 5 plans, 0 ago is place 4 and 3 ago is place 1; going back
    /// further than there are plans stays at the oldest, place 0.
    /// </summary>
    private int Place => Math.Max(Plans.Count - 1 - ago.Value, 0);
}
