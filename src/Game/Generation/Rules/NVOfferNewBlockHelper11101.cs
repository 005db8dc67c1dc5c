using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>The scripts: each cuts a round into parts by how far it has come, and names the chapter for each part.</summary>
public sealed class NVOfferNewBlockHelper11101 : SingletonScript<NVOfferNewBlockHelper11101>
{
    private const int UnknownScriptChapter = 1;

    private static readonly Setting<Dictionary<int, Script>> Scripts =
        new(new(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama"), Parse) { StaysWithVariations = true };

    /// <summary>The experiment this player is in, for reports.</summary>
    public int NavrelId { get; private set; }

    /// <summary>Reads the number anew, which has to change together with the scripts.</summary>
    public void RefreshNavrelId() => NavrelId = ConfigDataManager.Instance.GetDramaNavrelId();

    /// <summary>The chapter for the present part of the round.</summary>
    public int SelectStrategyId(int scriptId, BlockGeneratorData data)
    {
        if (!Scripts.Value.TryGetValue(scriptId, out var script) || script.StrategyId.Count == 0)
            return UnknownScriptChapter;

        float progress = script.ProgressTypeStr == "PutCount" ? data.PutBlockCount : data.CurScore * 100f / data.DramaScore;
        int part = script.ProgressSeg.FindIndex(end => progress < end);
        return part >= 0 && part < script.StrategyId.Count ? script.StrategyId[part] : script.StrategyId[^1];
    }

    private static Dictionary<int, Script> Parse(string text)
    {
        var read = new Dictionary<int, Script>();
        foreach (var script in TableText.ReadRows<Script>(text, "difficulty_script"))
            read[script.ScriptId] = script;
        return read;
    }

    /// <param name="ProgressSeg">Where each part ends, in percent of the target score or in placements; -1 for the last.</param>
    private sealed record Script(
        [property: JsonRequired] int ScriptId,
        [property: JsonRequired] List<int> ProgressSeg,
        [property: JsonRequired] List<int> StrategyId,
        string? ProgressTypeStr = null);
}
