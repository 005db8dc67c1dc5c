/*
 * Measures the time that a crowded scene takes to update and to issue its draw calls, each on its
 * own, with the memory that both allocate. One host and one null surface serve for the whole run,
 * while each round adds a new scene, steps and draws it 80 times and destroys it. Frames are kept
 * only from 20 on and only in the last ten rounds, so the medians rest on 10 x 60 = 600 samples.
 */
using System.Diagnostics;
using Lumaret.Engine;
using SkiaSharp;

namespace Lumaret.Bench;

internal sealed class Frame : IMeasurement
{
    private const int WarmRounds = 40; // the compiler goes on improving the code for a while

    public string Summary => "update and draw calls of a full scene, and what they allocate; the graphics card's work is left out";

    public void Run(string[] args)
    {
        Words.CheckNone(args);
        var setup = new HostSetup();
        using var host = new HeadlessHost(setup);
        using var nowhere = SKSurface.CreateNull(setup.Width, setup.Height); // takes the calls and draws nothing
        var (updates, draws) = (new List<double>(), new List<double>());
        long allocated = 0;
        for (int round = 0; round < WarmRounds + 10; round++)
        {
            var scene = BusyScene.AddTo(host);
            for (int frame = 0; frame < 80; frame++)
            {
                long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
                host.Step();
                long updated = Stopwatch.GetTimestamp();
                host.Painter.Draw(nowhere);
                long drawn = Stopwatch.GetTimestamp();
                if (round < WarmRounds || frame < 20) // a scene that has only just been made is not steady
                    continue;
                // Read before the lists below can grow, so that their own memory does not count as
                // the frame's.
                allocated += GC.GetAllocatedBytesForCurrentThread() - before;
                updates.Add(Stopwatch.GetElapsedTime(start, updated).TotalMicroseconds);
                draws.Add(Stopwatch.GetElapsedTime(updated, drawn).TotalMicroseconds);
            }
            scene.Destroy();
        }
        Console.WriteLine($"update                {Numbers.Median(updates):0.0} us");
        Console.WriteLine($"draw calls            {Numbers.Median(draws):0} us for {host.Painter.Calls} calls");
        // Both lists have one entry for each kept frame, so either count divides the sum; the
        // division drops fractions of a byte.
        Console.WriteLine($"allocated a frame     {allocated / updates.Count} bytes");
    }
}
