using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Studio;

/// <summary>What can be said of a tray on a board.</summary>
public static class TrayAnalysis
{
    /// <summary>A way to place all three groups.</summary>
    /// <returns>For each slot when it is placed, from 0, and where its origin goes: "1:0.7|0:3.4|2:5.5". Empty when there is none.</returns>
    public static string FindSolution(IReadOnlyList<int> shapes, int[,] board)
    {
        var moves = WeaponHelper.BoardHasSolution(shapes, board);
        if (moves.Count == 0)
            return "";
        var left = moves.Index().ToList();
        return string.Join('|', shapes.Select(shape =>
        {
            var (turn, move) = left.Find(move => move.Item.Id == shape);
            left.RemoveAll(other => other.Index == turn);
            return $"{turn}:{move.X}.{move.Y}";
        }));
    }

    /// <summary>Whether one group fits nowhere, and only both others together make room for it.</summary>
    public static bool IsGreyRescueHard(IReadOnlyList<int> shapes, BoardMask board)
    {
        var fitting = shapes.Select(Shapes.Get).ToLookup(board.HasRoomFor);
        if (fitting[true].ToList() is not [var a, var b] || fitting[false].Single() is not { } grey)
            return false;
        return !After(board, a).Concat(After(board, b)).Any(left => left.HasRoomFor(grey))
            && After(board, a).SelectMany(left => After(left, b)).Concat(After(board, b).SelectMany(left => After(left, a))).Any(left => left.HasRoomFor(grey));
    }

    /// <summary>The boards that a group can leave.</summary>
    private static IEnumerable<BoardMask> After(BoardMask board, BlockGroupInformation shape)
    {
        foreach (var place in shape.Placements.ToArray())
            if (board.Fits(place.Cells))
                yield return board.Place(place.Cells, out _);
    }
}
