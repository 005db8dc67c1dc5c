using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Studio;

/// <summary>A tray slot, and where its group goes.</summary>
public readonly record struct Move(int Slot, Placement Place);

/// <summary>
/// Plays as people do. They do not search the board, they look at some places where a group might go; full lines catch the
/// eye, for they light up under the finger. Of the places seen they take what looks best, and misjudge a little. Who is
/// good sees more, judges better and thinks of the groups that are still to come.
/// </summary>
/// <param name="Eyes">The share of places that are seen.</param>
/// <param name="Misjudgement">How far a judgement is off at most, in edges of the board's outline.</param>
/// <param name="Ahead">
/// How many groups are planned at once. With 1, the others only have to fit somewhere afterwards; with 0 nobody thinks of them.
/// </param>
public sealed record Bot(string Name, float Eyes, float Misjudgement, int Ahead)
{
    public static readonly Bot
        Careless = new("careless", Eyes: 0.5f, Misjudgement: 6, Ahead: 0),
        Average = new("average", Eyes: 0.8f, Misjudgement: 3, Ahead: 1),
        Good = new("good", Eyes: 0.7f, Misjudgement: 3, Ahead: 3),
        Faultless = new("faultless", Eyes: 1, Misjudgement: 0, Ahead: 3);

    public static readonly Bot[] All = [Careless, Average, Good, Faultless];

    private const int Plans = 6; // that a player keeps in mind
    private const float LineWorth = 6, ItemWorth = LineWorth, FillWorth = 0.15f, HoleCost = 3, StuckCost = 12;
    private const ulong Left = 0x0101010101010101, Right = Left << 7, Bottom = 0xFF, Top = Bottom << 56;

    private readonly record struct Idea(Move Move, Sight After, float Gain, float Look);

    /// <returns>Null when nothing fits. A place that is there is found in the end, however careless the first look.</returns>
    public Move? Choose(Sight board, ReadOnlySpan<BlockGroupInformation?> tray, Random random)
    {
        int depth = Math.Max(1, Ahead);
        return (Think(board, tray, depth, Eyes, random) ?? Think(board, tray, depth, eyes: 1, random))?.Move;
    }

    /// <summary>The best plan for the next groups: its first move, and what it is worth.</summary>
    private (Move Move, float Worth)? Think(Sight board, ReadOnlySpan<BlockGroupInformation?> tray, int depth, float eyes, Random random)
    {
        Span<Idea> ideas = stackalloc Idea[Plans];
        int count = Look(board, tray, eyes, random, depth == 1 ? ideas[..1] : ideas);
        if (count == 0)
            return null;
        if (depth == 1)
            return (ideas[0].Move, ideas[0].Gain + ideas[0].Look);

        var best = (ideas[0].Move, Worth: float.MinValue);
        var left = new BlockGroupInformation?[tray.Length];
        foreach (var idea in ideas[..count])
        {
            tray.CopyTo(left);
            left[idea.Move.Slot] = null;
            int others = left.Count(shape => shape != null);
            float after = others == 0 ? idea.Look : Think(idea.After, left, depth - 1, eyes, random)?.Worth ?? idea.Look - others * StuckCost;
            if (idea.Gain + after > best.Worth)
                best = (idea.Move, idea.Gain + after);
        }
        return best;
    }

    /// <summary>Fills in the best places that are seen, the best first.</summary>
    private int Look(Sight board, ReadOnlySpan<BlockGroupInformation?> tray, float eyes, Random random, Span<Idea> ideas)
    {
        int count = 0;
        for (int slot = 0; slot < tray.Length; slot++)
        {
            if (tray[slot] is not { } shape)
                continue;
            foreach (var place in shape.Placements)
            {
                if (!board.Board.Fits(place.Cells))
                    continue;
                var after = board.Place(place.Cells, out int lines, out int collected);
                float unseen = lines == 0 ? 1 - eyes : MathF.Pow(1 - eyes, 3);
                if (random.NextSingle() < unseen)
                    continue;
                float look = (random.NextSingle() * 2 - 1) * Misjudgement - Mess(after.Board) + FillWorth * after.Promise - (Ahead == 0 ? 0 : StuckCost * StuckGroups(after.Board, tray, slot));
                Insert(ideas, ref count, new Idea(new Move(slot, place), after, lines * LineWorth + collected * ItemWorth, look));
            }
        }
        return count;
    }

    private static void Insert(Span<Idea> ideas, ref int count, Idea idea)
    {
        int at = count;
        while (at > 0 && ideas[at - 1].Gain + ideas[at - 1].Look < idea.Gain + idea.Look)
            at--;
        if (at == ideas.Length)
            return;
        count = Math.Min(count + 1, ideas.Length);
        ideas[at..(count - 1)].CopyTo(ideas[(at + 1)..]);
        ideas[at] = idea;
    }

    /// <summary>How ragged the board looks: the edges between taken and free, the frame counting as taken, and single holes.</summary>
    private static float Mess(BoardMask board)
    {
        ulong taken = board.Bits, free = ~taken;
        int edges = BitOperations.PopCount((taken ^ taken >> 1) & ~Right) + BitOperations.PopCount((taken ^ taken >> 8) & ~Top)
            + BitOperations.PopCount(free & Left) + BitOperations.PopCount(free & Right)
            + BitOperations.PopCount(free & Bottom) + BitOperations.PopCount(free & Top);
        ulong holes = free & (taken << 1 | Left) & (taken >> 1 | Right) & (taken << 8 | Bottom) & (taken >> 8 | Top);
        return edges + HoleCost * BitOperations.PopCount(holes);
    }

    private static int StuckGroups(BoardMask board, ReadOnlySpan<BlockGroupInformation?> tray, int placed)
    {
        int stuck = 0;
        for (int slot = 0; slot < tray.Length; slot++)
            stuck += slot != placed && tray[slot] is { } shape && !board.HasRoomFor(shape) ? 1 : 0;
        return stuck;
    }
}
