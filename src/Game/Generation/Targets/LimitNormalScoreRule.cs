/*
 * Caps the target at a multiple of a stored baseline, so that one very high score does not raise
 * it at once. The baseline is renewed from the player's best only in the constructor, when enough
 * days have passed. GetScore stores nothing, so the cap stays the same for as long as the object
 * lives.
 */
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>The player's best, which the target follows with a limit to how fast it grows. The limit moves with the days.</summary>
internal sealed class LimitNormalScoreRule : DataPrefs, IDramaScoreRule
{
    private readonly Settings settings;
    private readonly int limitedFrom;

    public LimitNormalScoreRule(Settings settings, DramaScoreData data)
    {
        this.settings = settings;
        var now = Host.Current.Clock.GetLocalNow().DateTime;
        foreach (var rule in settings.RefreshDayRules)
        {
            // With nothing stored the last refresh lies at DateTime.MinValue, so the first rule
            // with a RefreshCount above 0 refreshes at once. That moves LastRefreshDay to now,
            // which makes later rules in this pass wait unless their interval is 0 or less.
            if (RefreshDayCount >= rule.RefreshCount || (now - LastRefreshDay).TotalDays < rule.DaysInterval)
                continue;
            LastRuleScore = data.HistoryBestScore;
            RefreshDayCount++;
            LastRefreshDay = now;
        }
        limitedFrom = Math.Max(LastRuleScore, settings.NewbieProtectionScore);
    }

    private int RefreshDayCount { get => Kept(0); set => Keep(value); }

    private DateTime LastRefreshDay { get => Kept(DateTime.MinValue); set => Keep(value); }

    private int LastRuleScore { get => Kept(0); set => Keep(value); }

    public override string GetModuleKey() => "LimitNormalScoreRule";

    public int GetScore(DramaScoreData data)
    {
        if (data.HistoryBestScore < settings.NewbieProtectionScore)
            return settings.NewbieProtectionScore;
        // From a baseline of 1000 and a rate of 1.5, a best of 2000 gives 1500. The cap is checked
        // before the daily hold and wins over it.
        if (limitedFrom > 0 && data.HistoryBestScore > settings.ScoreIncreaseMaxRate * limitedFrom)
            return (int)(settings.ScoreIncreaseMaxRate * limitedFrom);
        // After more than ScoreChangeMax new bests today the earlier target stays, provided there
        // is one.
        return data.TodayBestScoreChangeCount > settings.ScoreChangeMax && data.DramaScore > 0 ? data.DramaScore : data.HistoryBestScore;
    }

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record Settings(int NewbieProtectionScore, int ScoreChangeMax, float ScoreIncreaseMaxRate, List<RefreshDayRule> RefreshDayRules);

    /// <summary>While fewer than so many refreshes have been, the next comes after so many days.</summary>
    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record RefreshDayRule(int RefreshCount, int DaysInterval);
}
