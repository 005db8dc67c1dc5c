using Lumaret.Generation.Weapons;

namespace Lumaret.Journey;

/// <summary>A rule for single trays in force, saved by the names of its members.</summary>
public sealed record JourneySingleStepSchedulerRuleData
{
    /// <summary>For how many more trays it holds.</summary>
    public int SingleStepEffective { get; init; }

    public string Type { get; init; } = "";

    public string Target { get; init; } = "";

    /// <summary>What it was chosen for.</summary>
    public string StrategyKey { get; init; } = "";
}

/// <summary>
/// Rules that replace the weapon or the shapes of some trays. Nobody counts yet what they ask for, so none begins; one that is
/// saved with a level goes on.
/// </summary>
internal sealed class JourneySingleStepRules
{
    private const int MostShapes = 3;

    private static readonly string[] StrategyKeys =
    [
        "grey_num_on_previous_step", "rotate_used_on_previous_step", "sum_grey_num_current_round", "sum_rotate_used_current_round",
        "sum_booster_used_current_round", "step_with_no_progress",
    ];

    private IReadOnlyList<JourneySingleStepSchedulerRuleData> rules = [];
    private Queue<int> shapes = []; // that are still to be offered

    /// <summary>Deals in the place of the plan's weapon until another rule acts, even when its own has run out. Null for none.</summary>
    public string? WeaponName { get; private set; }

    /// <summary>Of the actions that a rule lists, only the first counts.</summary>
    public void Read(string text) =>
        rules = [.. from pair in JourneySchedulerConfig.PairsIn(text)
                    let key = StrategyKeys.FirstOrDefault(k => pair.When["when"]?[k] != null)
                    let action = pair.Rule.Values.ElementAtOrDefault(1)
                    where key != null && action != null
                    select new JourneySingleStepSchedulerRuleData
                    {
                        SingleStepEffective = ParseTools.ParseInt(action["steps_effective"]?.Text, 0),
                        Type = LitJsonTool.GetStringValue(action, "type", ""),
                        Target = LitJsonTool.GetStringValue(action, "target", ""),
                        StrategyKey = key,
                    }];

    /// <summary>Lets the rule act that holds for this tray.</summary>
    /// <returns>What it was chosen for, or null when there is none.</returns>
    public string? Update(int[,] board, JStrategyData history)
    {
        var rule = history.CachedSingleStepSchedulerRuleData;
        if (rule.SingleStepEffective <= 0 && (rule = rules.FirstOrDefault(IsDue)) == null)
            return null;
        Act(rule, board);
        history.CachedSingleStepSchedulerRuleData = rule with { SingleStepEffective = rule.SingleStepEffective - 1 };
        return rule.StrategyKey;
    }

    /// <summary>Puts shapes that a rule has chosen into the place of the weapon's, from the first slot on.</summary>
    public int[] Replace(int[] offer) => [.. offer.Select(shape => shapes.TryDequeue(out int other) ? other : shape)];

    private static bool IsDue(JourneySingleStepSchedulerRuleData rule) => false;

    private void Act(JourneySingleStepSchedulerRuleData rule, int[,] board)
    {
        switch (rule.Type, rule.Target)
        {
            case ("grey_block", "random_white_block"):
                (shapes, WeaponName) = (new(FindFitting(board)), null);
                break;
            case ("grey_block", "eliminable_block"):
                (shapes, WeaponName) = (new(FindClearing(board)), null);
                break;
            case ("weapon", var name):
                (shapes, WeaponName) = ([], name);
                break;
        }
    }

    private static IEnumerable<int> FindFitting(int[,] board)
    {
        var fitting = WeaponHelper.AllBlockCanPut(Enumerable.Range(1, WeaponUtility.MaxBlockId), board, out _);
        ArrayTools.Shuffle(fitting);
        return fitting.Take(MostShapes);
    }

    /// <summary>Shapes that complete lines one after the other, or at least smooth the board.</summary>
    private static List<int> FindClearing(WeaponBoard board)
    {
        var found = new List<int>();
        int edges = WeaponHelper.GetInEdgeNum(board);
        while (found.Count < MostShapes)
        {
            var next = WeaponHelper.GetBlockEdgeReduceCanClear(
                WeaponHelper.ShapesDown(WeaponUtility.MaxBlockId, 2), board, edges, out edges, out _, WeaponHelper.GetMayUsePlace(board));
            if (!next.IsFound)
                break;
            board = board.With(next);
            found.Add(next.Id);
        }
        return found;
    }
}
