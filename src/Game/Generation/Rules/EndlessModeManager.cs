using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>Decides at the start of a round from which score on it follows no script any more.</summary>
public sealed class EndlessModeManager : SingletonScript<EndlessModeManager>
{
    private const string Key = "endless_mode_rule";
    private const int NoSwitch = -1, MaxWeight = 1_000_000, Chapter = 9999;

    private static readonly Setting<Table> Endless = new(
        new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, Key),
        static text => new(RemoteText.TryParse(Key, text, Parse, out var read) ? read : null))
    {
        StaysWithVariations = true,
    };

    /// <param name="endlessScore">-1 when this round has no such score.</param>
    public void UseEndlessChapter(BlockGeneratorData data, out int endlessScore, out int chapterId)
    {
        if (Endless.Value.Rules is not { } rules)
        {
            endlessScore = 9999;
            chapterId = Chapter;
        }
        else if (rules.Find(r => r.When.IsMatch(data)).Action is not { } action)
        {
            endlessScore = NoSwitch;
            chapterId = 0;
        }
        else
        {
            int? score = DrawScore(action.EndlessOn);
            endlessScore = score ?? 3000;
            chapterId = score == null ? Chapter : action.EndlessModule;
        }
    }

    /// <param name="pairs">Scores, each followed by its weight.</param>
    /// <returns>Null for a list that leaves nothing to choose.</returns>
    private static int? DrawScore(List<int> pairs)
    {
        if (pairs.Count % 2 != 0)
            return null;
        int? chosen = null;
        int total = 0;
        for (int i = 0; i < pairs.Count; i += 2)
        {
            int weight = Math.Clamp(pairs[i + 1], 0, MaxWeight);
            total += weight;
            if (Host.Current.Random.Next(total) < weight)
                chosen = pairs[i];
        }
        return chosen;
    }

    /// <summary>A text without rules means that no round becomes endless.</summary>
    private static List<(MultiComparator When, WhenAction Action)> Parse(string text)
    {
        if (text == "" || JsonTree.Parse(text) is { Kind: JsonKind.Object } table && table[Key] == null)
            return [];
        return [.. TableText.ReadRows<WhenAction>(text, Key).Select((action, i) =>
            (DramaComparatorFactory.CreateMultiComparator(i, action.When), action))];
    }

    /// <param name="Rules">Null after a text that cannot be read: unlike other tables this one has an answer for that.</param>
    private sealed record Table(List<(MultiComparator When, WhenAction Action)>? Rules);

    /// <param name="EndlessOn">Scores, each followed by its weight; -1 as score is a round without a switch.</param>
    /// <param name="EndlessModule">The chapter that deals from then on.</param>
    [JsonObject(ItemRequired = Required.Always)]
    private sealed record WhenAction(Dictionary<string, List<float>> When, List<int> EndlessOn, int EndlessModule);
}
