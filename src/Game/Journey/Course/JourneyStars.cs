using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>Brings stars with the trays of levels, for the gift box of the classic game.</summary>
public sealed class JourneyStars(JGameData data) : IRoundCompanion
{
    private readonly RemoteSettings<StarRules> rules = new("journey_collection_distribute_rule", ReadRules, """{"journey_collection_distribute_rule": []}""");
    private StarRule? rule;
    private bool isCounting;

    private static CollectionManager Box => CollectionManager.Instance;

    /// <summary>What holds now holds for the whole visit.</summary>
    void IRoundCompanion.OnEnterGame()
    {
        rules.Refresh(NVDataManager.Instance.GetJourneyCollectDistributionRule());
        rule = rules.Value.List.FirstOrDefault(rule => rule.IsFor(data.JLevelData.CurLevel));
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

    private static StarRules ReadRules(string text)
    {
        var rules = RecordJson.ReadSome<StarRules>(text);
        return rules.List.All(static rule => rule.When != null) ? rules : throw new JsonSerializationException("A rule does not say when it holds.");
    }

    private sealed record StarRules([property: JsonProperty("journey_collection_distribute_rule", Required = Required.Always)] IReadOnlyList<StarRule> List);
}

/// <summary>Which trays of a level bring a star: the trays of a cycle are cut into segments, each with so many stars at even distances.</summary>
public sealed record StarRule
{
    /// <summary>Only "level_count" is known: the first level and the last, or -1.</summary>
    public IReadOnlyDictionary<string, List<int>>? When { get; init; }

    /// <summary>The trays of a cycle.</summary>
    [JsonProperty("step_length")]
    public int StepLength { get; init; }

    /// <summary>The stars of each segment.</summary>
    [JsonProperty("distribute_stars")]
    public IReadOnlyList<int> Stars { get; init; } = [];

    public bool IsFor(int level) => When?.GetValueOrDefault("level_count") is not [var first, var last] || (level >= first && (level <= last || last == -1));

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
}
