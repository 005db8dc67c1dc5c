using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>A level's board to try clears on. Some blocks take several hits: it has a layer of cells for each hit.</summary>
public sealed class LayeredBoard
{
    private const int Layers = 8, Lasting = -1;
    private const float Crowded = 150, Relief = 100; // complexities
    private const int BoardsToFollow = 50; // the best after each group; with fewer, some boards would seem worse than they are

    // The cells that are still taken after so many hits. Those of the last layer are never free.
    private readonly ulong[] layers = new ulong[Layers];

    /// <summary>The board that a level begins with. Blocks on the same cell take their hits one after the other.</summary>
    public LayeredBoard(DRLevelData level)
    {
        foreach (var cell in level.LevelInit.ToLookup(static cell => BoardMask.Cell(cell / 10 % 10, cell % 10), static cell => cell / 100))
        {
            int[] hits =
                [.. cell.Select(static block => block == BlockIds.Empty ? 1 : JBlockHelper.Instance.GetBlockSettingData(block).HP)];
            for (int layer = 0; layer < (hits.Contains(Lasting) ? Layers : Math.Min(hits.Sum(), Layers - 1)); layer++)
                layers[layer] |= cell.Key;
        }
    }

    private LayeredBoard(LayeredBoard before, ulong cells)
    {
        before.layers.CopyTo(layers, 0);
        layers[0] |= cells;
        CheckElimination();
    }

    public BoardMask Mask => new(layers[0]);

    private float Complexity => Roughness.ComplexityOf(Mask);

    /// <summary>Whether there is room on the board, or so many groups can make some, be they the best that there are.</summary>
    public bool CheckWeightByFitClear(int groups)
    {
        float eased = Complexity < Crowded ? Crowded : Complexity - Relief;
        LayeredBoard[] boards = [this];
        for (; groups > 0 && boards[0].Complexity > eased; groups--)
            boards = [.. boards.SelectMany(static board => board.Next()).DistinctBy(static board => board.Mask)
                .OrderBy(static board => board.Complexity).Take(BoardsToFollow).DefaultIfEmpty(this)];
        return boards[0].Complexity <= eased;
    }

    /// <summary>Hits all cells of the full lines: one where two of them cross is hit twice.</summary>
    public void CheckElimination()
    {
        ulong rows = Mask.FullRows, columns = Mask.FullColumns;
        Hit(rows);
        Hit(columns);
    }

    private void Hit(ulong cells)
    {
        for (int layer = 0; layer < Layers - 1; layer++)
            layers[layer] = (layers[layer] & ~cells) | (layers[layer + 1] & cells);
    }

    /// <summary>What a group can leave. The single cell is left out: with enough of them all can be cleared.</summary>
    private IEnumerable<LayeredBoard> Next() =>
        from id in Enumerable.Range(2, Shapes.Count - 1)
        from place in Shapes.Get(id).Placements.ToArray()
        where Mask.Fits(place.Cells)
        select new LayeredBoard(this, place.Cells);
}
