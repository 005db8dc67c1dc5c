using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Platform;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lumaret.Journey;

/// <summary>Brings stars with the trays of levels, for the gift box of the classic game.</summary>
public sealed class JourneyStars(JGameData data) : IRoundCompanion
{
    private const string Name = "journey_collection_distribute_rule";

    private static readonly Setting<List<StarRule>> Rules = new(
        new(NavrelTopic.BlockBooster, "collection_distribute_rule",
            $$"""{"{{Name}}": [{"When": {"level_count": [0, -1]}, "distribute_stars": [3, 1, 0, 2, 1], "step_length": 15}]}"""),
        // A text without such a list changes nothing, so at first there are no stars.
        static text => RemoteText.TryParse(Name, text, ReadRules, out var read) ? read : [new StarRule()]);

    private StarRule? rule;
    private bool isCounting;

    private static CollectionManager Box => CollectionManager.Instance;

    /// <summary>What holds now holds for the whole visit.</summary>
    void IRoundCompanion.OnEnterGame()
    {
        var first = Rules.Value.Find(rule => rule.When == null || rule.IsFor(data.JLevelData.CurLevel));
        if (first is not { When: null }) // which changes nothing
            rule = first;
        Box.OnEnterGame();
        isCounting = Box.CollectionSwitch;
    }

    void IRoundCompanion.OnNewRound() => Box.OnNewRound();

    void IRoundCompanion.OnTrayDealt(IReadOnlyList<BlockGroupData> tray)
    {
        if (rule?.HasStar(data.JPlayerData.GenBlockCount) == true && ArrayTools.RandomChoice(tray) is { } group && ArrayTools.RandomChoice(group.Blocks) is { } block)
            block.BlockId = BlockIds.Star;
    }

    /// <summary>A star on two lines counts twice.</summary>
    void IRoundCompanion.BeforeClearLines(IReadOnlyList<int> lines)
    {
        if (!isCounting)
            return;
        var stars = lines.SelectMany(LineId.CellsOf).Where(cell => data.GetChessBoard()[cell.X, cell.Y] == BlockIds.Star).ToList();
        if (stars.Count == 0)
            return;
        Box.AddCollectedCount(stars.Count);
        GameEntry.Event.Fire(this, CollectEffectShowEvent.Create(stars.Distinct().ToDictionary(static star => star, static _ => BlockIds.Star), Box.GetCurCollectProgress()));
    }

    void IRoundCompanion.OnIdle() => Box.TryToReward();

    /// <summary>One that cannot be read costs only itself.</summary>
    private static List<StarRule> ReadRules(string text) => [.. TableText.ReadRows<JToken>(text, Name).Select(ReadRule).OfType<StarRule>()];

    private static StarRule? ReadRule(JToken row) =>
        RemoteText.TryParse(Name, row.ToString(), RecordJson.ReadSome<StarRule>, out var rule) ? rule : null;
}

/// <summary>Which trays of a level bring a star: the trays of a cycle are cut into segments, each with so many stars at even distances.</summary>
public sealed record StarRule
{
    public Condition? When { get; init; }

    /// <summary>The trays of a cycle.</summary>
    [JsonProperty("step_length")]
    public int StepLength { get; init; }

    /// <summary>The stars of each segment.</summary>
    [JsonProperty("distribute_stars")]
    public IReadOnlyList<int> Stars { get; init; } = [];

    public bool IsFor(int level) => When?.Levels is not [var first, var last] || (level >= first && (level <= last || last == -1));

    /// <param name="tray">The trays dealt before.</param>
    public bool HasStar(int tray)
    {
        int segment = Stars.Count == 0 ? 0 : StepLength / Stars.Count;
        if (segment == 0)
            return false;
        int stars = Stars[tray / segment % Stars.Count], place = tray % segment;
        int distance = stars == 0 ? 0 : segment / stars;
        return distance > 0 && place < distance * stars && place % distance == 0;
    }

    /// <param name="Levels">The first and the last, or -1. Without them it holds for all.</param>
    public sealed record Condition([property: JsonProperty("level_count")] IReadOnlyList<int>? Levels = null);
}
