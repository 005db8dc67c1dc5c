using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// A big shape that fits nowhere yet, and two that together fill up the one or two lines that keep it out. Where they
/// belong is for the player to find out.
/// </summary>
public sealed class GreyRescueHard(GameStrategyEntry entry) : BaseWeapon(entry, 990, "990_death_2save1", WeaponType.SolveGray)
{
    private const int MaxGrowth = 4, MaxSteps = 6;

    // Of shapes that look alike the lowest number.
    private static readonly Dictionary<ulong, int> ShapeByCells =
        (from id in Enumerable.Range(1, WeaponUtility.MaxBlockId)
         from place in Shapes.Get(id).Placements.ToArray()
         group id by place.Cells).ToDictionary(ids => ids.Key, ids => ids.First());

    /// <summary>What is missing to clear the lines that keep a shape out, in two parts.</summary>
    /// <param name="FirstSide">All cells on the first part's side of the border between the two.</param>
    private sealed record Gaps(ulong First, ulong Second, ulong FirstSide);

    protected override void InternalGenBlock()
    {
        int[] big = [.. WeaponUtility.BigBlocks];
        ArrayTools.Shuffle(big);
        var grey = WeaponHelper.GetDeathBlock(-1, Board, big);
        if (grey.Count == 0)
            OfferIfComplete(GetAddEdgeFlareBlockStruct());
        foreach (int id in grey)
        {
            if (FindKeys(Shapes.Get(id)) is not var (first, second))
                continue;
            Offer(first, second, id);
            Success = true;
            return;
        }
    }

    /// <summary>Tries the shape's places in any order. The first that one or two lines with suitable gaps block decides.</summary>
    private (int First, int Second)? FindKeys(BlockGroupInformation shape)
    {
        int[] columns = [.. Enumerable.Range(0, BoardMask.Size)], rows = [.. columns];
        ArrayTools.Shuffle(columns);
        ArrayTools.Shuffle(rows);
        foreach (int left in columns)
        {
            foreach (int bottom in rows)
            {
                if (shape.CellsAt(left - shape.CheckLeftX, bottom - shape.CheckBottomY) is { } cells
                    && FindBlockingLines(cells, left, bottom, shape) is var (lines, isColumn)
                    && FindGaps(lines, isColumn) is { } gaps)
                    return FillGaps(gaps, cells);
            }
        }
        return null;
    }

    /// <summary>The lines that would have to go: rows or columns, whichever are fewer.</summary>
    /// <returns>Null unless the filled cells under the shape form a rectangle that reaches one of its corners.</returns>
    private (List<int> Lines, bool IsColumn)? FindBlockingLines(ulong cells, int left, int bottom, BlockGroupInformation shape)
    {
        int right = left + shape.CheckRightX - shape.CheckLeftX, top = bottom + shape.CheckTopY - shape.CheckBottomY;
        ulong blocked = Board.Filled & cells;
        ulong corners = BoardMask.Cell(left, bottom) | BoardMask.Cell(right, bottom) | BoardMask.Cell(left, top) | BoardMask.Cell(right, top);
        if ((blocked & corners) == 0
            || FindEvenRun(blocked, BoardMask.Column) is not { } columns || FindEvenRun(blocked, BoardMask.Row) is not { } rows)
            return null;
        return columns.Count < rows.Count ? (columns, true) : (rows, false);
    }

    /// <summary>The lines with cells, if they lie side by side and have equally many.</summary>
    private static List<int>? FindEvenRun(ulong cells, Func<int, ulong> line)
    {
        var lines = Enumerable.Range(0, BoardMask.Size).Where(i => (cells & line(i)) != 0).ToList();
        bool isEven = lines[^1] - lines[0] == lines.Count - 1 && lines.Select(i => new BoardMask(cells & line(i)).Count).Distinct().Count() == 1;
        return isEven ? lines : null;
    }

    /// <returns>Null when the lines have too many gaps, too long ones or, for two lines, not the same.</returns>
    private Gaps? FindGaps(List<int> lines, bool isColumn)
    {
        var runs = FindRuns(lines[^1], isColumn);
        int longest = runs.Count == 0 ? 0 : runs.Max(run => run.To - run.From + 1);
        bool isSuitable = (lines.Count, runs.Count) switch
        {
            (1, 1) => longest > 1,
            (1, 2) => longest < 6 && !HasLoneCell(runs, lines[0], isColumn),
            (2, 1) => longest < 6 && runs.SequenceEqual(FindRuns(lines[0], isColumn)),
            (2, 2) => longest < 4 && runs.SequenceEqual(FindRuns(lines[0], isColumn)),
            _ => false,
        };
        if (!isSuitable)
            return null;

        ulong gaps = 0;
        foreach (int line in lines)
            gaps |= ~Board.Filled & (isColumn ? BoardMask.Column(line) : BoardMask.Row(line));
        ulong firstSide = runs.Count == 2 ? Before(runs[1].From, isColumn)
            : longest > 1 ? Before(runs[0].From + 1 + DefaultRandomHelper.Range(0, Math.Max(1, longest - 2)), isColumn)
            : Before(lines[1], !isColumn);
        return new Gaps(gaps & firstSide, gaps & ~firstSide, firstSide);
    }

    private List<(int From, int To)> FindRuns(int line, bool isColumn)
    {
        var runs = new List<(int From, int To)>();
        for (int i = 0; i < BoardMask.Size; i++)
        {
            if (isColumn ? Board.Mask[line, i] : Board.Mask[i, line])
                continue;
            if (runs.Count > 0 && runs[^1].To == i - 1)
                runs[^1] = (runs[^1].From, i);
            else
                runs.Add((i, i));
        }
        return runs;
    }

    /// <summary>Whether a gap before the line's end is a single cell, and the line has one that is closed on all sides.</summary>
    private bool HasLoneCell(List<(int From, int To)> runs, int line, bool isColumn) =>
        runs.Exists(run => run.From == run.To && run.To < BoardMask.Size - 1)
        && (WeaponHelper.ClosedCells(~Board.Filled) & (isColumn ? BoardMask.Column(line) : BoardMask.Row(line))) != 0;

    /// <summary>All cells below a row, or on the left of a column.</summary>
    private static ulong Before(int border, bool isRow)
    {
        ulong cells = 0;
        for (int i = 0; i < border; i++)
            cells |= isRow ? BoardMask.Row(i) : BoardMask.Column(i);
        return cells;
    }

    /// <summary>Makes a shape of each part, grown a little where there is room beside the blocked one.</summary>
    private (int First, int Second)? FillGaps(Gaps gaps, ulong blockedCells)
    {
        ulong free = ~Board.Filled & ~(blockedCells & ~gaps.First & ~gaps.Second);
        int first = Grow(gaps.First, free & gaps.FirstSide), second = Grow(gaps.Second, free & ~gaps.FirstSide);
        return first == 0 || second == 0 ? null : (first, second);
    }

    /// <returns>The shape's number, or 0 when no shape looks like that.</returns>
    private static int Grow(ulong region, ulong free)
    {
        int id = ShapeByCells.GetValueOrDefault(region);
        Visit(region & ~region + 1, DefaultRandomHelper.Range(1, MaxGrowth + 1), steps: 0);
        return id;

        void Visit(ulong cell, int growth, int steps)
        {
            if ((cell & free) == 0 || growth == 0 || steps > MaxSteps)
                return;
            free &= ~cell;
            if ((region & cell) == 0)
            {
                if (!ShapeByCells.TryGetValue(region | cell, out int grown))
                    return;
                region |= cell;
                id = grown;
                growth--;
            }
            Visit(WeaponHelper.Right(cell), growth, steps + 1);
            Visit(WeaponHelper.Left(cell), growth, steps + 1);
            Visit(cell << BoardMask.Size, growth, steps + 1);
            Visit(cell >> BoardMask.Size, growth, steps + 1);
        }
    }
}
