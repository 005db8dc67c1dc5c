/*
 * Measures how fast boards can be tested and filled. TryAll tries each placement of each shape on
 * 2000 random boards, once to warm up and then 200 times against the clock. Its two counters are
 * passed by reference and add up over all passes.
 */
using System.Diagnostics;
using Lumaret.Core;

namespace Lumaret.Bench;

internal sealed class Placements : IMeasurement
{
    private const int Boards = 2000, Repeats = 200;

    public string Summary => "how many placements a search can try in a second, with the lines that they clear";

    public void Run(string[] args)
    {
        Words.CheckNone(args);
        // A fixed seed gives the same boards in each run, so that results can be compared.
        var random = new Random(1);
        // A bit survives only if both numbers have it, which leaves about a quarter set. NextInt64
        // is never negative, so the highest bit stays clear.
        var boards = Enumerable.Range(0, Boards).Select(_ => new BoardMask((ulong)(random.NextInt64() & random.NextInt64()))).ToArray();
        long tried = 0, cleared = 0;
        TryAll(boards, ref tried, ref cleared); // compiled by then
        // Without this the rate would include the placements of the untimed pass.
        tried = cleared = 0;
        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int repeat = 0; repeat < Repeats; repeat++)
            TryAll(boards, ref tried, ref cleared);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
        Console.WriteLine($"placements a second   {tried / seconds / 1e6:0} million, with {cleared} lines");
        Console.WriteLine($"allocated             {allocated} bytes");
    }

    private static void TryAll(BoardMask[] boards, ref long tried, ref long cleared)
    {
        foreach (var board in boards)
            for (int id = 1; id <= Shapes.Count; id++)
                foreach (var placement in Shapes.Get(id).Placements)
                {
                    // A placement that does not fit costs time but is not counted as tried.
                    if (!board.Fits(placement.Cells))
                        continue;
                    board.Place(placement.Cells, out int lines);
                    cleared += lines;
                    tried++;
                }
    }
}
