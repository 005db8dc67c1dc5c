using Lumaret.Startup;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>Decides at the start of a round from which score on it follows no script any more.</summary>
public sealed class EndlessModeManager : SingletonScript<EndlessModeManager>
{
    private const int NoSwitch = -1, Chapter = 9999, MaxWeight = 1_000_000;

    private List<(MultiComparator When, WhenAction Action)>? rules = [];

    protected override void OnSingletonInit() => Init();

    /// <summary>Without a readable text every round has its switch at the same score.</summary>
    public void Init()
    {
        string text = EventDataManger.Instance.GetEndlessMode();
        rules = text == "" ? [] : RemoteText.TryParse("endless_mode_rule", text, Parse, out var read) ? read : null;
    }

    /// <param name="endlessScore">-1 when this round has no such score.</param>
    public void UseEndlessChapter(BlockGeneratorData data, out int endlessScore, out int chapterId)
    {
        if (rules == null)
        {
            (endlessScore, chapterId) = (9999, Chapter);
            return;
        }
        var action = rules.Find(r => r.When.IsMatch(data)).Action;
        (endlessScore, chapterId) = action == null ? (NoSwitch, 0)
            : DrawScore(action.EndlessOn) is { } score ? (score, action.EndlessModule)
            : (3000, Chapter);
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

    private static List<(MultiComparator When, WhenAction Action)> Parse(string text) =>
        [.. TableText.ReadRows<WhenAction>(text, "endless_mode_rule").Select((a, i) => (DramaComparatorFactory.CreateMultiComparator(i, a.When), a))];

    /// <param name="EndlessOn">Scores, each followed by its weight; -1 as score is a round without a switch.</param>
    /// <param name="EndlessModule">The chapter that deals from then on.</param>
    [JsonObject(ItemRequired = Required.Always)]
    private sealed record WhenAction(Dictionary<string, List<float>> When, List<int> EndlessOn, int EndlessModule);
}
