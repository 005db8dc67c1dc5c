using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>
/// Scripts for particular moments: after a number of rounds that have gone a certain way, the next round plays the rule's
/// own script. The counts belong to the game's record and outlive the rounds.
/// </summary>
public sealed class SessionManager : SingletonScript<SessionManager>
{
    private const int Off = 0, Unlimited = -1, Never = -1;

    private static readonly Setting<List<(MultiComparator When, WhenDrama Rule)>> Rules =
        new(new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "when_drama"), Parse) { StaysWithVariations = true };

    /// <summary>The experiment this player is in, for reports.</summary>
    public int CaseId { get; private set; }

    /// <summary>Reads the number anew, which has to change together with the rules.</summary>
    public void RefreshCaseId() => CaseId = ConfigDataManager.Instance.GetProtectionCaseId();

    /// <summary>Counts the finished round for every rule that it matches.</summary>
    public Dictionary<int, int> UpdateSessionCount(Dictionary<int, int> sessionCount, BlockGeneratorData data)
    {
        foreach (var (when, rule) in Rules.Value)
        {
            if (when.IsMatch(data))
                ArrayTools.DicAddCounter(sessionCount, rule.WhenDramaID);
        }
        return sessionCount;
    }

    /// <summary>Whether a rule has counted enough rounds to give this one its script.</summary>
    public bool CheckSpecialDrama(BlockGeneratorData data, out int dramaId)
    {
        foreach (var (_, rule) in Rules.Value)
        {
            int used = data.SessionSpecialDramaUsedCount.GetValueOrDefault(rule.WhenDramaID);
            if (rule.Limitation == Off || (rule.Limitation != Unlimited && used >= rule.Limitation)
                || rule.Frequency == Never || !data.SessionCount.TryGetValue(rule.WhenDramaID, out int count) || count < rule.Frequency)
                continue;
            data.SessionCount[rule.WhenDramaID] = 0;
            data.SessionSpecialDramaUsedCount[rule.WhenDramaID] = used + 1;
            dramaId = rule.Drama;
            return true;
        }
        dramaId = 0;
        return false;
    }

    private static List<(MultiComparator When, WhenDrama Rule)> Parse(string text) =>
        [.. TableText.ReadRows<WhenDrama>(text, "when_drama")
            .DistinctBy(r => r.WhenDramaID)
            .Select(r => (DramaComparatorFactory.CreateMultiComparator(r.WhenDramaID, r.When), r))];

    /// <param name="Frequency">Matching rounds until the rule fires, -1 for never.</param>
    /// <param name="Limitation">How often it fires at most, -1 without end.</param>
    [JsonObject(ItemRequired = Required.Always)]
    private sealed record WhenDrama(int WhenDramaID, Dictionary<string, List<float>> When, int Frequency, int Drama, int Limitation);
}
