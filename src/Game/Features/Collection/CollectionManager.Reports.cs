/*
 * Reports three moments of a gift box: the form is shown, a button is clicked and the boosters are
 * paid out. Each method adds its own fields, and Report completes them with the box, mode,
 * settings and player's figures before sending. The daily counts come from CollectionData.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What is reported about gift boxes. Round and scores are those of the classic game, also in the journey.</summary>
public sealed partial class CollectionManager
{
    public void ReportCollectFormShow(CollectFormData formData) =>
        Report("CollectionPageShow", formData, new() { ["DayShowNum"] = CollectionData.TodayRewardCount });

    public void ReportCollectFormClick(CollectFormData formData, int multiple)
    {
        // Raised before reporting, so the day's first click is sent as 1. This changes only the
        // data in memory; the next save writes it.
        CollectionData.TodayClickCount++;
        Report("CollectionPageClick", formData, new() { ["RewardMultiple"] = multiple, ["DayClickNum"] = CollectionData.TodayClickCount });
    }

    public void ReportCollectRewardSuccess(CollectFormData formData, int multiple) =>
        Report("CollectionSuccess", formData, new() { ["RewardMultiple"] = multiple, ["DayClickNum"] = CollectionData.TodayClickCount });

    private void Report(string name, CollectFormData formData, Dictionary<string, object> fields)
    {
        var box = formData.RewardSetting;
        fields["ConditionsNum"] = box.NeedCount;
        fields["BoosterID"] = box.Booster.GetName();
        fields["LMRGameMode"] = GameDefault.GetGameModeName(GameEntry.GameMode);
        // The amount before multiplying; RewardMultiple is sent separately.
        fields["GetNum"] = box.RewardNum;
        fields["PointerSpeed"] = CollectionNV.PointerSpeed;
        // Before SetGameData there are no game data, so counts are sent as 0 and the drama as -1.
        fields["LTRoundCount"] = gameData?.GetRoundCount() ?? 0;
        fields["BoardHistoryBestScore"] = gameData?.GetHisBestScore() ?? 0;
        fields["NvCaseID"] = ReportCases.Nv;
        fields["ProtectionCaseId"] = ReportCases.Protection;
        fields["DramaID"] = gameData?.GetDramaId() ?? -1;
        fields["BoosterCaseID"] = ReportCases.Booster;
        PlatformBridge.logESEvent(name, fields);
    }
}
