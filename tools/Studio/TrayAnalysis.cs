using System.Globalization;
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Studio;

/// <summary>What can be said of a tray on a board.</summary>
public static class TrayAnalysis
{
    /// <summary>Reads what somebody asks about: three shapes and a board as in reports, which may be left out when it is empty.</summary>
    public static (int[] Shapes, BoardMask Board) Read(IReadOnlyList<string> words)
    {
        int[] shapes = [.. words.Take(GameConfig.DepthCount)
            .Select(static word => int.TryParse(word, CultureInfo.InvariantCulture, out int id) ? id : 0)];
        string board = words.ElementAtOrDefault(GameConfig.DepthCount) ?? "";
        if (words.Count is not (GameConfig.DepthCount or GameConfig.DepthCount + 1) || shapes.Any(static id => id is < 1 or > Shapes.Count)
            || (board != "" && !ulong.TryParse(board, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out _)))
            throw new MistakeException($"\"{string.Join(' ', words)}\" is not what it takes: "
                + $"three shapes from 1 to {Shapes.Count} and a board, such as 1 5 9 00000000000000FF.");
        return (shapes, BoardMask.Of(WeaponTools.ParseBoard(board)));
    }

    /// <summary>A way to place all three groups.</summary>
    /// <returns>For each slot when it is placed, from 0, and where its origin goes: "1:0.7|0:3.4|2:5.5". Empty when there is none.</returns>
    public static string FindSolution(IReadOnlyList<int> shapes, BoardMask board)
    {
        const int waits = -1;
        int[] turns = [.. shapes.Select(static _ => waits)];
        var origins = new ChessPositionData[turns.Length];
        return PlaceAll(board, 0) ? string.Join('|', turns.Zip(origins, static (turn, origin) => $"{turn}:{origin.X}.{origin.Y}")) : "";

        bool PlaceAll(BoardMask left, int turn)
        {
            for (int slot = 0; slot < turns.Length; slot++)
            {
                if (turns[slot] != waits)
                    continue;
                turns[slot] = turn;
                foreach (var place in Shapes.Get(shapes[slot]).Placements)
                {
                    origins[slot] = place.Origin;
                    if (left.Fits(place.Cells) && PlaceAll(left.Place(place.Cells, out _), turn + 1))
                        return true;
                }
                turns[slot] = waits;
            }
            return turn == turns.Length;
        }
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
