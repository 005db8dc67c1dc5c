/*
 * Limits the target by a stored baseline, with limits chosen by how often that baseline has been
 * refreshed. AfterRoundOver chooses the current rule and renews the baseline when the rule's
 * interval is over. The constructor calls it too, so the choice is made before the first GetScore,
 * which itself changes nothing.
 */
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>The player's best, with limits to how fast the target follows it. The limits change with each refresh.</summary>
internal sealed class NewLimitNormalScoreRule : DataPrefs, IDramaScoreRule
{
    private readonly Settings settings;
    /// <summary>
    /// Null only when the settings list no rules; GetScore then gives the best without limits.
    /// </summary>
    private RefreshRule? current;
    private int limitedFrom;

    public NewLimitNormalScoreRule(Settings settings, DramaScoreData data)
    {
        this.settings = settings;
        // Loaded before the call below, which writes this field only when it refreshes.
        limitedFrom = LastRuleScore;
        AfterRoundOver(data);
        limitedFrom = Math.Max(limitedFrom, settings.NewbieProtectionScore);
    }

    private LastRefreshData LastRefreshData { get => Kept(new LastRefreshData()); set => Keep(value); }

    private int LastRuleScore { get => Kept(0); set => Keep(value); }

    private int RefreshCount { get => Kept(0); set => Keep(value); }

    public override string GetModuleKey() => "NewLimitNormalScoreRule";

    public int GetScore(DramaScoreData data)
    {
        if (data.HistoryBestScore < settings.NewbieProtectionScore)
            return settings.NewbieProtectionScore;
        if (current == null)
            return data.HistoryBestScore;
        // Counted from the last refresh, so each refresh starts the count at 0 and ends the hold.
        if (data.BestScoreChangeCount - LastRefreshData.BestScoreChangeCount > current.ScoreChangeMax && data.DramaScore > 0)
            return data.DramaScore;
        if (limitedFrom > 0 && data.HistoryBestScore > current.ScoreIncreaseMaxRate * limitedFrom)
            return (int)(current.ScoreIncreaseMaxRate * limitedFrom);
        // From a baseline of 1000 with a step of 200, a best of 1400 gives 1200, if the rate has
        // let it through.
        return Math.Min(data.HistoryBestScore, limitedFrom + current.ScoreIncreaseMaxNum);
    }

    /// <summary>Takes the player's best as what the limits are counted from, when it is time to.</summary>
    public void AfterRoundOver(DramaScoreData data)
    {
        var now = Host.Current.Clock.GetLocalNow().DateTime;
        // Days and hours are measured from this snapshot, so a refresh by one rule does not
        // restart them for the next rule in the same pass. Rounds and starts do restart.
        var before = LastRefreshData;
        current = settings.RefreshDayRules.LastOrDefault();
        foreach (var rule in settings.RefreshDayRules.Where(r => r.RefreshCount.Count >= 2))
        {
            // RefreshCount is read anew for each rule. With ranges [0, 0] and [1, -1] and a count
            // of 0, a refresh by the first makes the count 1, and the second becomes current.
            if (CountRange.Holds(rule.RefreshCount, RefreshCount))
            {
                current = rule;
                if (rule.RefreshInterval.IsOver(before, LastRefreshData, now, data))
                {
                    limitedFrom = LastRuleScore = data.HistoryBestScore;
                    LastRefreshData = LastRefreshData.At(now, data);
                    RefreshCount++;
                }
            }
            if (rule.RefreshCount[0] < RefreshCount && (RefreshCount < rule.RefreshCount[1] || rule.RefreshCount[1] == -1))
                current = rule;
        }
    }

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record Settings(int NewbieProtectionScore, List<RefreshRule> RefreshDayRules);

    /// <param name="RefreshCount">The rule holds while the number of refreshes lies in this range.</param>
    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record RefreshRule(
        List<int> RefreshCount, RefreshInterval RefreshInterval, int ScoreChangeMax, float ScoreIncreaseMaxRate, int ScoreIncreaseMaxNum);
}
