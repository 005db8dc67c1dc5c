/*
 * Grows a stored target step by step, independent of the player's best. GetScore does the growing
 * itself: it finds the stage for the steps taken so far, adds at most one step when the stage's
 * interval is over, stores the result and returns it, varied at random after the first rounds.
 * Asking is therefore not free of effects.
 */
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>A target of its own that grows by stages, as days, starts and rounds go by.</summary>
internal sealed class NewPlannedScoreRule(NewPlannedScoreRule.Settings settings) : DataPrefs, IDramaScoreRule
{
    private int RuleScore { get => Kept(0); set => Keep(value); }

    private LastRefreshData LastRefreshData { get => Kept(new LastRefreshData()); set => Keep(value); }

    private int DramaScoreChangeCount { get => Kept(0); set => Keep(value); }

    public override string GetModuleKey() => "NewPlannedScore";

    public int GetScore(DramaScoreData data)
    {
        int score = RuleScore == 0 ? settings.NewbieProtectionScore : RuleScore;
        var now = Host.Current.Clock.GetLocalNow().DateTime;
        // Where ranges overlap, the last stage in the list wins; past all ranges there is none and
        // growth stops.
        var stage = settings.GrowthRules.FindLast(r => CountRange.Holds(r.ScoreIncreaseCount, DramaScoreChangeCount));
        if (stage != null && stage.RefreshInterval.IsOver(LastRefreshData, LastRefreshData, now, data))
        {
            // A score of 1000 with a share of 0.1 and a maximum of 50 becomes 1050, not 1100.
            score = (int)(score + Math.Min(stage.PercentageIncrease * score, stage.MaxScoreIncreaseOnce));
            LastRefreshData = LastRefreshData.At(now, data);
            DramaScoreChangeCount++;
        }
        // Stored before the random variation, so that chance never adds up from round to round.
        RuleScore = score;
        // Without a matching stage the first one lends its random range; with no stages at all the
        // score is not varied.
        return data.RoundCount < settings.NoRandomRounds || (stage ?? settings.GrowthRules.FirstOrDefault()) is not { } range
            ? Math.Max(score, settings.NewbieProtectionScore)
            : range.RandomRange.Vary(score, settings.NewbieProtectionScore);
    }

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record Settings(int NewbieProtectionScore, int NoRandomRounds, List<GrowthRule> GrowthRules);

    /// <param name="ScoreIncreaseCount">The stage holds while the number of steps lies in this range.</param>
    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record GrowthRule(
        List<int> ScoreIncreaseCount, RefreshInterval RefreshInterval, float PercentageIncrease, int MaxScoreIncreaseOnce, RandomRange RandomRange);
}
