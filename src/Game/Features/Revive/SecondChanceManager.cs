using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>
/// Decides whether a stuck classic round may go on for a reward, and lets the first trays after a revive come from
/// chapters that help.
/// </summary>
public sealed class SecondChanceManager : SingletonPrefsData<SecondChanceManager>, IRoundCompanion
{
    private const string CommonGameDataKey = "CommonGameData";
    private const float SecondsUntilForm = 0.5f;

    private IGameDataGetter? classic;

    public SecondChanceData CommonGameData { get; private set; } = new();

    private static bool IsCommonOn => SecondChanceNV.ReviveSwitch.ClassicSwitch == 1;

    public override string GetModuleKey() => "SecondChanceManager";

    public void SetGameData(IGameDataGetter game) => classic = game;

    /// <summary>Whether the stuck round may go on for a reward. A yes counts as an offer.</summary>
    public bool IfCommonShowSecondChance(IGameDataGetter gameData)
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

    void IRoundCompanion.OnNewRound() => EndHelp();

    void IRoundCompanion.BeforeTray() => ChooseChapter();

    bool IRoundCompanion.KeepsAlive(GameRound round)
    {
        if (classic == null || !IfCommonShowSecondChance(classic))
            return false;
        classic.PlayerData.CurRoundShowReviveCount++;
        Offer(round, JourneyHardLevelType.Normal);
        return true;
    }

    /// <summary>Offers to save a stuck round of any game. The form answers with an event, whatever the player does.</summary>
    public void Offer(GameRound round, JourneyHardLevelType look)
    {
        GameEntry.Event.Fire(this, GameOverTriggerEvent.Create());
        GameEntry.Event.Fire(this, PreventClickImageShowEvent.Create()); // who went to the home page now would meet the offer there
        round.After(SecondsUntilForm, () =>
        {
            if (GameEntry.UI.OpenUIForm(UIFormId.SecondChance, look) == null)
                GameEntry.Event.Fire(this, SecondChanceFailedEvent.Create()); // nobody else would ever answer
        });
    }

    void IRoundCompanion.OnRevived()
    {
        CommonGameData.CurGenBlockCount = 0;
        CommonGameData.IsInSecondChance = true;
        CommonGameData.MaxChapterGenBlockCount = DrawFurtherDeals(SecondChanceNV.CommonGameReviveReward.RefreshCount);
        CommonGameData.ReviveCountRound++;
        Save();
        ChooseChapter();
    }

    void IRoundCompanion.OnRoundOver(bool isWon) => EndHelp();

    protected override void OnSingletonInit() => CommonGameData = GetData(CommonGameDataKey, CommonGameData);

    /// <summary>For some trays after a revive, names the chapter that deals the next one.</summary>
    private void ChooseChapter()
    {
        if (classic != null)
            classic.DramaData.ReviveChapterId = IsCommonOn && CommonGameData.IsInSecondChance ? TakeChapter() : null;
    }

    private int? TakeChapter()
    {
        int deal = ++CommonGameData.CurGenBlockCount;
        CommonGameData.IsInSecondChance = deal <= CommonGameData.MaxChapterGenBlockCount + 1;
        Save();
        var reward = SecondChanceNV.CommonGameReviveReward;
        return !CommonGameData.IsInSecondChance ? null : deal == 1 ? reward.StrategyUse : reward.StrategyOwr;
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

    /// <summary>Saved at once: the next round must not begin with help, even in another run.</summary>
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
