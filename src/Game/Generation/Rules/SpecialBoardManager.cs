using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>Start boards and first trays for particular rounds.</summary>
public sealed class SpecialBoardManager : SingletonScript<SpecialBoardManager>
{
    private readonly RemoteSettings<List<(MultiComparator When, BoardDefault Board)>> boards =
        new("initial_board_layout", Parse, ConfigTexts.Get("initial_board_layout"));

    public void Init() => boards.Refresh(ConfigDataManager.Instance.GetSpecialBoard());

    /// <param name="board">A digit for each cell, the top row first. The caller checks it, and the shapes too.</param>
    /// <param name="ids">The first tray's shapes, -1 to have it dealt.</param>
    public bool CheckSpecialBoard(BlockGeneratorData data, out string board, out int[] ids)
    {
        var found = boards.Value.Find(b => b.When.IsMatch(data)).Board;
        board = found?.Board ?? "";
        ids = found?.PlaceBlock ?? [];
        return found != null;
    }

    private static List<(MultiComparator When, BoardDefault Board)> Parse(string text) =>
        [.. TableText.ReadRows<BoardDefault>(text, "BoardData").Select((b, i) => (DramaComparatorFactory.CreateMultiComparator(i, b.When), b))];

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record BoardDefault(Dictionary<string, List<float>> When, string Board, int[] PlaceBlock);
}
