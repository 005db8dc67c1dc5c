using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>The experiments that this player is in, by the numbers that most reports carry.</summary>
internal static class ReportCases
{
    private static readonly Parameter WeightCase = new(NavrelTopic.BlockWeightTopic, "weight_case_id", """{"weight_case_id": 1}""");

    public static int Nv => NVOfferNewBlockHelper11101.Instance.NavrelId;

    public static int Protection => SessionManager.Instance.CaseId;

    public static int Booster => ConfigDataManager.Instance.GetBoosterCaseId();

    public static int Weight => WeightCase.Int("weight_case_id", 1);
}
