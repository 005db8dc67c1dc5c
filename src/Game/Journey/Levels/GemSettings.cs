using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>What an experiment changes about the gems that new trays bring.</summary>
internal sealed record GemSettings
{
    private const int UsualRate = 10;

    /// <summary>One goal, drawn anew for each attempt, comes so many times as often as the others: between the first number and the second.</summary>
    [JsonProperty("tovrin_rate")]
    public IReadOnlyList<float> Rate { get; init; } = [];

    [JsonProperty("tovrin_frequency")]
    public IReadOnlyList<float> Frequency { get; init; } = [];

    [JsonProperty("tovrin_extra_given_num")]
    public IReadOnlyList<Extra> Extras { get; init; } = [];

    /// <summary>How many gems may come beyond the need, by the number of goals: from the first number up to, but not including, the second.</summary>
    public sealed record Extra(
        [property: JsonProperty("tovrin_type_num")] int GoalCount, [property: JsonProperty("extra_give_num")] IReadOnlyList<int>? Range);

    /// <summary>Lists that a level does not have stay away.</summary>
    public DRLevelData Apply(DRLevelData level, Random chance)
    {
        if (Rate is [var least, var most] && level is { TovrinRate.Count: > 0 } && level.GetLevelMode() == JLevelMode.Collection && level.GetCollectTargetSetting().Count is > 0 and var goals)
        {
            int rate = (int)((least + chance.NextSingle() * (most - least)) * UsualRate), drawn = chance.Next(goals);
            level = level with { TovrinRate = [.. level.TovrinRate.Select((usual, i) => i == drawn ? rate : i < goals ? UsualRate : usual)] };
        }
        if (Frequency.Count == 4)
            level = level with { TovrinFrequency = Frequency };
        var extra = Extras.FirstOrDefault(some => some.GoalCount == level.TovrinLimit.Count && some.Range?.Count == 2)
            ?? Extras.Where(static some => some.GoalCount > 0).MaxBy(static some => some.GoalCount);
        if (extra?.Range is [var min, var max] && min <= max)
            level = level with { TovrinLimit = [.. level.TovrinLimit.Select(_ => chance.Next(min, max))] };
        return level;
    }
}
