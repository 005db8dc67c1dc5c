/*
 * Measures a busy scene in a real window: the time from frame to frame, the draw calls and then
 * the memory of the process. All three phases run on the same host, each until its condition turns
 * false.
 */
using System.Diagnostics;
using Lumaret.Engine;
using Lumaret.Engine.Desktop;

namespace Lumaret.Bench;

internal sealed class Window : IMeasurement
{
    public string Summary => "frames of a full scene in a real window, with all that the graphics card does";

    public void Run(string[] args)
    {
        Words.CheckNone(args);
        using var host = new WindowHost(new HostSetup());
        BusyScene.AddTo(host);
        // Ten frames pass unmeasured, and the stopwatch starts only after them, so the start of
        // the window is not in the times.
        host.Run(() => host.Time.Frame < 10);
        var frames = new List<double>();
        long last = Stopwatch.GetTimestamp();
        // The condition doubles as a probe: each call records the time since the last one, and 120
        // entries end the run.
        host.Run(() =>
        {
            frames.Add(Stopwatch.GetElapsedTime(last).TotalMilliseconds);
            last = Stopwatch.GetTimestamp();
            return frames.Count < 120;
        });
        Console.WriteLine($"frame                 {Numbers.Median(frames):0.0} ms, the slowest of a hundred {Numbers.Share(frames, 0.99):0.0} ms, {host.Painter.Calls} draw calls");
        host.Run(() => host.Time.RealNow < 4); // by then all sounds are made
        // Shifting by 20 bits divides by 1,048,576 and so turns bytes into MiB.
        Console.WriteLine($"memory                {Environment.WorkingSet >> 20} MiB");
    }
}
