using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>
/// Decides whether a stuck classic round may go on for a reward, and lets the first trays after a revive come from
/// chapters that help.
/// </summary>
public sealed class SecondChanceManager : SingletonPrefsData<SecondChanceManager>
{
    private const string CommonGameDataKey = "CommonGameData";

    public SecondChanceNV SecondChanceNV { get; } = new();

    public SecondChanceData CommonGameData { get; private set; } = new();

    private bool IsCommonOn => SecondChanceNV.ReviveSwitch.ClassicSwitch == 1;

    public override string GetModuleKey() => "SecondChanceManager";

    /// <summary>Reads settings and record anew, at the start and after each round.</summary>
    public void Init()
    {
        SecondChanceNV.Init();
        CommonGameData = GetData(CommonGameDataKey, new SecondChanceData());
    }

    public void OnEnterClassicGame() => GameEntry.Event.Subscribe<SecondChanceRewardedEvent>(OnRewarded);

    public void OnLeaveClassicGame() => GameEntry.Event.Unsubscribe<SecondChanceRewardedEvent>(OnRewarded);

    /// <summary>Whether the stuck round may go on for a reward. A yes counts as an offer.</summary>
    public bool IfCommonShowSecondChance(GameData gameData)
    {
        if (!IsCommonOn)
            return false;
        CountFor(gameData.PlayerData.RoundCount);
        if (CommonGameData.CurRoundShowedCount >= SecondChanceNV.PopupStrategy.ContinueChance
            || !SecondChanceNV.CommonGameCondition.IsMatch(new BlockGeneratorData().BuildData(gameData)))
            return false;
        CommonGameData.CurRoundShowedCount++;
        Save();
        return true;
    }

    /// <summary>The chapter of the next tray, as long as trays come from those after a revive.</summary>
    /// <returns>False when the usual chapter deals.</returns>
    public bool GetCommonGameChapterId(out int chapterId)
    {
        chapterId = -1;
        if (!IsCommonOn || !CommonGameData.IsInSecondChance)
            return false;
        int deal = ++CommonGameData.CurGenBlockCount;
        var reward = SecondChanceNV.CommonGameReviveReward;
        if (deal > CommonGameData.MaxChapterGenBlockCount + 1)
            CommonGameData.IsInSecondChance = false;
        else
            chapterId = deal == 1 ? reward.StrategyUse : reward.StrategyOwr;
        Save();
        return CommonGameData.IsInSecondChance;
    }

    public void CommonStartNewGame() => EndHelp();

    public void CommonRoundOver() => EndHelp();

    private void OnRewarded(object? sender, SecondChanceRewardedEvent happened)
    {
        CommonGameData.CurGenBlockCount = 0;
        CommonGameData.IsInSecondChance = true;
        CommonGameData.MaxChapterGenBlockCount = DrawFurtherDeals(SecondChanceNV.CommonGameReviveReward.RefreshCount);
        CommonGameData.ReviveCountRound++;
        Save();
    }

    private static int DrawFurtherDeals(List<int>? range)
    {
        if (range is [var least, var end, ..] && least <= end)
            return least == end ? least : Host.Current.Random.Next(least, end);
        Logging.LogError("The revive settings do not tell how many trays help.");
        return 1;
    }

    private void CountFor(int round)
    {
        if (CommonGameData.CurRoundId == round)
            return;
        CommonGameData.CurRoundId = round;
        CommonGameData.CurRoundShowedCount = CommonGameData.ReviveCountRound = 0;
    }

    /// <summary>Saved at once: the record is read again after the round, and the next one must not begin with help.</summary>
    private void EndHelp()
    {
        if (!CommonGameData.IsInSecondChance)
            return;
        CommonGameData.IsInSecondChance = false;
        Save();
    }

    private void Save() => SaveData(CommonGameDataKey, CommonGameData);
}

/// <summary>Saved by the names of its members.</summary>
public sealed class SecondChanceData
{
    /// <summary>Whether trays still come from the chapters after a revive.</summary>
    public bool IsInSecondChance { get; set; }

    /// <summary>The round that the two counts below belong to.</summary>
    public int CurRoundId { get; set; }

    public int CurRoundShowedCount { get; set; }

    /// <summary>Trays dealt since the revive.</summary>
    public int CurGenBlockCount { get; set; }

    /// <summary>How many trays after the first still help.</summary>
    public int MaxChapterGenBlockCount { get; set; }

    /// <summary>Revives that the round has had.</summary>
    public int ReviveCountRound { get; set; }
}
