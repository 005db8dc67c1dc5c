using Lumaret.Generation;

namespace Lumaret.Features;

/// <summary>
/// Chooses the next gift box. A new player gets a few easy ones; then the boxes of the first rule that matches the round
/// come in turn, and those of one day need and bring more and more.
/// </summary>
public sealed class CollectRewardRule : DataPrefs
{
    private readonly List<(MultiComparator When, RewardCycle Cycle)> rewardSettings = [];
    private RewardCycle newbieRewardSettings = new();
    private RewardCycle? curRewardSetting;
    private DailyGrowth conditionGrowth, collectGrowth;
    private float curConditionMultiple = 1, curCollectMultiple = 1;

    private bool IsNewbieRule
    {
        get => Kept(true);
        set => Keep(value);
    }

    private int SettingIndex
    {
        get => Math.Max(Kept(0, "SettingIndexKey"), 0);
        set => Keep(value, "SettingIndexKey");
    }

    private int TodayCollectRewardCount
    {
        get => Kept(0, "TodayCollectCount");
        set => Keep(value, "TodayCollectCount");
    }

    private int DailyConditionAddCount
    {
        get => Kept(0);
        set => Keep(value);
    }

    private int DailyCollectAddCount
    {
        get => Kept(0);
        set => Keep(value);
    }

    /// <summary>When the present day of boxes began: with its first box, not at midnight.</summary>
    private DateTime LastAddTime
    {
        get => Kept(DateTime.MinValue);
        set => Keep(value);
    }

    public override string GetModuleKey() => "CollectRewardRule";

    public void Init(CollectionRewardBean rewards, CollectionRuleAdj adjustments)
    {
        rewardSettings.Clear();
        // Copies: rules that have been read anew begin at their first box, even if they say the same.
        foreach (var rule in rewards.CollectionRewards)
            rewardSettings.Add((DramaComparatorFactory.CreateMultiComparator(0, rule.Whens), rule with { }));
        newbieRewardSettings = adjustments.CollectionRewardInitials;
        conditionGrowth = DailyGrowth.Of(adjustments.DailyConditionsNumAdj);
        collectGrowth = DailyGrowth.Of(adjustments.DailyCollectionNumAdj);
    }

    /// <returns>All 0 when no rule matches the round.</returns>
    public CollectRewardSetting GetNextRewardSetting(BlockGeneratorData round)
    {
        if (IsNewbieRule && SettingIndex < newbieRewardSettings.Length)
            return newbieRewardSettings[SettingIndex++];
        if (IsNewbieRule)
            (SettingIndex, IsNewbieRule) = (0, false);

        if (rewardSettings.Find(rule => rule.When.IsMatch(round)).Cycle is not { } cycle)
        {
            Logging.LogWarning("No rule for gift boxes matches this round. There is none for now.");
            return default;
        }
        bool isOther = curRewardSetting != null && !ReferenceEquals(curRewardSetting, cycle);
        if (isOther || SettingIndex >= cycle.Length)
            SettingIndex = 0;
        curRewardSetting = cycle;
        var next = cycle[SettingIndex++];
        return next with { NeedCount = (int)(next.NeedCount * curConditionMultiple), RewardNum = (int)(next.RewardNum * curCollectMultiple) };
    }

    /// <summary>Counts a filled box.</summary>
    public void GetReward()
    {
        var now = TimeTools.Now;
        if ((now - LastAddTime).TotalDays >= 1)
            (LastAddTime, TodayCollectRewardCount, DailyConditionAddCount, DailyCollectAddCount) = (now, 0, 0, 0);
        TodayCollectRewardCount++;
        if (conditionGrowth.Grows(ref curConditionMultiple, TodayCollectRewardCount, DailyConditionAddCount))
            DailyConditionAddCount++;
        if (collectGrowth.Grows(ref curCollectMultiple, TodayCollectRewardCount, DailyCollectAddCount))
            DailyCollectAddCount++;
    }

    /// <summary>Every so many boxes of a day add a share, a limited number of times.</summary>
    private readonly record struct DailyGrowth(float Boxes, float Share, float MostTimes)
    {
        public static DailyGrowth Of(IReadOnlyList<float> numbers) => new(numbers[0], numbers[1], numbers[2]);

        public bool Grows(ref float multiple, int boxesToday, int times)
        {
            float next = boxesToday / Boxes * Share + 1;
            if (times >= MostTimes || !float.IsFinite(next) || Math.Abs(multiple - next) <= 0.001f)
                return false;
            multiple = next;
            return true;
        }
    }
}
