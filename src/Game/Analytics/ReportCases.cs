using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>The experiments that this player is in, by the numbers that most reports carry.</summary>
internal static class ReportCases
{
    public static int Nv => NVOfferNewBlockHelper11101.Instance.NavrelId;

    public static int Protection => SessionManager.Instance.CaseId;

    /// <summary>0 when it cannot be read: boosters are reported in the midst of a turn, which must go on.</summary>
    public static int Booster => (ConfigDataManager.BoosterCase with { IsForgiving = true }).Int("booster_case_id", 0);

    public static int Weight => NVDataManager.Instance.GetWeightCaseId();
}
