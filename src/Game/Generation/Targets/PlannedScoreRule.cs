using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>A target of its own that grows by stages as rounds are played, whatever the player's best.</summary>
internal sealed class PlannedScoreRule(PlannedScoreRule.Settings settings, DramaScoreData start) : DataPrefs, IDramaScoreRule
{
    private int RuleScore { get => Kept(0); set => Keep(value); }

    private int LastScoreChangeRoundId { get => Kept(start.RoundCount); set => Keep(value); }

    private int DramaScoreChangeCount { get => Kept(0); set => Keep(value); }

    public override string GetModuleKey() => "PlannedScore";

    public int GetScore(DramaScoreData data)
    {
        int score = RuleScore == 0 ? settings.NewbieProtectionScore : RuleScore;
        int lastChange = LastScoreChangeRoundId;
        var stage = settings.GrowthRules.FindLast(r => r.ScoreIncreaseCount <= DramaScoreChangeCount);
        if (stage != null && data.RoundCount - lastChange >= stage.StagesInterval)
        {
            score = (int)(score + Math.Min(stage.PercentageIncrease * score, settings.MaxScoreIncreaseOnce));
            DramaScoreChangeCount++;
            lastChange = data.RoundCount;
        }
        RuleScore = score;
        LastScoreChangeRoundId = lastChange;
        return settings.RandomRange.Vary(score, settings.NewbieProtectionScore);
    }

    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record Settings(int NewbieProtectionScore, int MaxScoreIncreaseOnce, RandomRange RandomRange, List<GrowthRule> GrowthRules);

    /// <summary>From so many steps on, the next comes after so many rounds and adds such a share.</summary>
    [JsonObject(ItemRequired = Required.Always)]
    internal sealed record GrowthRule(int ScoreIncreaseCount, int StagesInterval, float PercentageIncrease);
}

/// <summary>Lets a target differ from round to round: by a share up or down, upwards by no more than the maximum.</summary>
[JsonObject(ItemRequired = Required.Always)]
internal sealed record RandomRange(float Percentage, int Max)
{
    public int Vary(int score, int least)
    {
        float share = (Host.Current.Random.NextSingle() * 2 - 1) * Percentage;
        return Math.Max((int)(score + Math.Min(share * score, Max)), least);
    }
}
