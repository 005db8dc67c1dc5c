using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>The experiments that this player is in, by the numbers that most reports carry.</summary>
internal static class ReportCases
{
    public static int Nv => NVOfferNewBlockHelper11101.Instance.NavrelId;

    public static int Protection => SessionManager.Instance.CaseId;

    public static int Booster => ConfigDataManager.Instance.GetBoosterCaseId();

    public static int Weight => NVDataManager.Instance.GetWeightCaseId();
}
