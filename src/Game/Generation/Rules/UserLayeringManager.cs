using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>
/// Sorts players into layers by their best score. Each layer has a group of scripts and hands out one a round: in order, by
/// chance, or as a bag that is emptied before it is filled again. Where a player stands is remembered.
/// </summary>
public sealed class UserLayeringManager : SingletonScript<UserLayeringManager>
{
    public const int DefaultScriptId = 10000;

    private const string LayerKey = "UserLayeringManager.CurUserLayer",
        RoundsKey = "UserLayeringManager.CurUserLayerRoundOverCount",
        BagKey = "UserLayeringManager.CurUserLayerLeftScriptGroup";
    private const char Separator = ',';

    private static readonly Setting<List<(MultiComparator Players, UserLayer Layer)>> Layers =
        new(new(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_user_layering"), Parse) { StaysWithVariations = true };

    private static KeyValueStore Store => Host.Current.Store;

    /// <summary>Rounds that the player has ended in the present layer.</summary>
    private static int RoundOverCount
    {
        get => Math.Max(Store.Get(RoundsKey, 0), 0); // the greatest number goes on below 0
        set => Store.Set(RoundsKey, value);
    }

    /// <summary>The script for the player's next round.</summary>
    public int SelectScriptId(BlockGeneratorData data)
    {
        int index = Layers.Value.FindIndex(l => l.Players.IsMatch(data));
        if (index < 0)
            return DefaultScriptId;
        if (index != Store.Get(LayerKey, 0))
        {
            Store.Set(LayerKey, index);
            Store.Set(BagKey, "");
            RoundOverCount = 0;
        }
        var layer = Layers.Value[index].Layer;
        return layer.ScriptGroup.Count == 0 ? DefaultScriptId
            : layer.ScriptGroupRandom == 1 ? ArrayTools.RandomChoice(layer.ScriptGroup)
            : layer.ScriptGroupResort == 1 ? TakeFromBag(layer.ScriptGroup)
            : TakeInOrder(layer.ScriptGroup);
    }

    public void RoundOver() => RoundOverCount++;

    private static int TakeInOrder(List<int> scripts)
    {
        if (RoundOverCount >= scripts.Count)
            RoundOverCount = 0;
        return scripts[RoundOverCount];
    }

    private static int TakeFromBag(List<int> scripts)
    {
        List<int> bag = [.. ArrayTools.SplitStringToIntArray(Store.Get(BagKey, ""), Separator)];
        if (bag.Count == 0)
            bag.AddRange(scripts);
        int taken = Host.Current.Random.Next(bag.Count);
        int script = bag[taken];
        bag.RemoveAt(taken);
        Store.Set(BagKey, string.Join(Separator, bag));
        return script;
    }

    private static List<(MultiComparator Players, UserLayer Layer)> Parse(string text)
    {
        var read = new List<(MultiComparator, UserLayer)>();
        int previousBest = 0; // the bands join, and the lower one has the score on the border
        foreach (var layer in TableText.ReadRows<UserLayer>(text, "user_layering"))
        {
            var players = new Dictionary<string, List<float>>();
            if (layer.HistoryBestScore != 0)
                players["HisBestScore"] = [previousBest, layer.HistoryBestScore];
            if (layer.RoundCount != 0)
                players["round_count"] = [0, layer.RoundCount];
            if (players.Count > 0)
                read.Add((DramaComparatorFactory.CreateMultiComparator(read.Count, players), layer));
            previousBest = (int)layer.HistoryBestScore;
        }
        return read;
    }

    /// <param name="HistoryBestScore">The layer's upper end: -1 for none, 0 to leave the score aside.</param>
    /// <param name="RoundCount">Most rounds a player of this layer has played, 0 for any number.</param>
    private sealed record UserLayer(
        [property: JsonRequired] List<int> ScriptGroup,
        float HistoryBestScore = 0,
        float RoundCount = 0,
        int ScriptGroupRandom = 0,
        int ScriptGroupResort = 0);
}
