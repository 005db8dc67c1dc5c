using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>Start boards and first trays for particular rounds.</summary>
public sealed class SpecialBoardManager : SingletonScript<SpecialBoardManager>
{
    private static readonly Setting<List<(MultiComparator When, BoardDefault Board)>> Boards =
        new(new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "initial_board_layout"), Parse);

    /// <param name="board">A digit for each cell, the top row first. The caller checks it, and the shapes too.</param>
    /// <param name="ids">The first tray's shapes; none or -1 to have it dealt.</param>
    public bool CheckSpecialBoard(BlockGeneratorData data, out string board, out int[] ids)
    {
        var found = Boards.Value.Find(b => b.When.IsMatch(data)).Board;
        board = found?.Board ?? "";
        ids = found?.PlaceBlock ?? [];
        return found != null;
    }

    private static List<(MultiComparator When, BoardDefault Board)> Parse(string text) =>
        [.. TableText.ReadRows<BoardDefault>(text, "BoardData").Select((b, i) => (DramaComparatorFactory.CreateMultiComparator(i, b.When), b))];

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record BoardDefault(Dictionary<string, List<float>> When, string Board, [property: JsonProperty(Required = Required.Default)] int[]? PlaceBlock);
}
