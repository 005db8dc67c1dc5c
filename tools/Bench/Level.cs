/*
 * Compares the cost of a frame in a classic round with that in levels, number 7 if none is named.
 * One host and one hand go through all of them in turn, so each measurement starts from the state
 * that the steps before it have left. Measure lets Show run 3000 frames to warm up, then 2000 more
 * whose median time and average allocation it prints.
 */
using System.Diagnostics;
using Lumaret.Engine;
using Lumaret.Studio;
using SkiaSharp;

namespace Lumaret.Bench;

/// <summary>A level is to run as lightly as a classic round, though its blocks move.</summary>
internal sealed class Level : IMeasurement
{
    private const int WarmFrames = 3000, MeasuredFrames = 2000;

    public string Summary => "update and draw calls of a level at rest, or of those whose numbers follow, beside a classic round; the graphics card's work is left out";

    public void Run(string[] args)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        using var nowhere = SKSurface.CreateNull(LumaretGame.Setup.Width, LumaretGame.Setup.Height);
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        for (int i = 0; i < 9; i++)
            hand.Play();
        Measure("classic");
        foreach (string number in args.DefaultIfEmpty("7"))
        {
            hand.EnterLevel(Numbers.Read<int>(number));
            Measure($"level {number}");
        }

        void Measure(string name)
        {
            // The result is dropped; this pass only gets the screen and the compiled code past
            // their start.
            Show(WarmFrames);
            var (median, allocated) = Show(MeasuredFrames);
            Console.WriteLine($"{name,-20}  {median:0} us for {host.Painter.Calls} calls, {allocated} bytes a frame");
        }

        (double Median, long Allocated) Show(int frames)
        {
            // Allocated before the counter is read, or its 2000 x 8 bytes would add 8 bytes to
            // each frame.
            double[] times = new double[frames];
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++)
            {
                long start = Stopwatch.GetTimestamp();
                host.Step();
                host.Painter.Draw(nowhere);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMicroseconds;
            }
            // Taken before the median, which sorts a copy of the times and so allocates as well.
            long allocated = GC.GetAllocatedBytesForCurrentThread() - before;
            return (Numbers.Median(times), allocated / frames);
        }
    }
}
