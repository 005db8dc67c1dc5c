using Lumaret.Generation;

namespace Lumaret.Features;

/// <summary>
/// Decides how many stars a tray brings. Trays are counted in windows: so many trays bring so many stars, the first ones most
/// of them. Another rule starts another window, and so do rules that have been read anew.
/// </summary>
public sealed class DistributionRule : DataPrefs
{
    private readonly List<(MultiComparator When, Frequency Frequency)> freqSettings = [];
    private Frequency? curFrequency;

    /// <summary>Stars of this window so far.</summary>
    private int HasCollectCount
    {
        get => Kept(0, "HasCollectCountKey");
        set => Keep(value, "HasCollectCountKey");
    }

    /// <summary>Trays of this window so far.</summary>
    private int StepCount
    {
        get => Kept(0, "StepCountKey");
        set => Keep(value, "StepCountKey");
    }

    public override string GetModuleKey() => "DistributionRule";

    public void Init(CollectionDistributeRuleBean rules)
    {
        freqSettings.Clear();
        foreach (var rule in rules.WhenFrequencies)
            freqSettings.Add((DramaComparatorFactory.CreateMultiComparator(0, rule.Whens), new Frequency(rule.FreqStepNum[0], rule.FreqStepNum[1])));
    }

    /// <summary>The player enters the game: the window goes on if it is one of the last rule that matches.</summary>
    public void OnGameStart(BlockGeneratorData round) => curFrequency = freqSettings.FindLast(rule => rule.When.IsMatch(round)).Frequency ?? curFrequency;

    /// <summary>The stars of the next tray, which counts as dealt.</summary>
    public int GetCollectNeedShowCount(BlockGeneratorData round)
    {
        if (freqSettings.Find(rule => rule.When.IsMatch(round)).Frequency is not { } frequency)
        {
            Logging.LogWarning("No rule for stars matches this round. It gets none.");
            return 0;
        }
        if (frequency != curFrequency || StepCount >= frequency.Trays)
            (HasCollectCount, StepCount) = (0, 0);
        curFrequency = frequency;
        int stars = Math.Clamp(frequency.Stars - HasCollectCount, 0, frequency.StarsPerTray);
        HasCollectCount += stars;
        StepCount++;
        return stars;
    }

    /// <summary>Compared by identity: two rules with the same numbers are two rules.</summary>
    private sealed class Frequency(int trays, int stars)
    {
        public int Trays => trays;

        public int Stars => stars;

        public int StarsPerTray { get; } = trays <= 0 ? 1 : Math.Max(1, (int)MathF.Ceiling((float)stars / trays));
    }
}
