/*
 * Plays classic rounds one after another in a single host and prints the memory in use after some
 * of them, so that what piles up shows between the lines.
 */
using Lumaret.Engine;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal sealed class Memory : IMeasurement
{
    /// <summary>
    /// Must rise, because the last entry also sets how many rounds are played.
    /// </summary>
    private static readonly int[] Reported = [1, 10, 100];

    public string Summary => "what the whole game holds after 1, 10 and 100 rounds on the classic screen, without a window";

    public void Run(string[] args)
    {
        Words.CheckNone(args);
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        for (int round = 1; round <= Reported[^1]; round++)
        {
            hand.PlayRound();
            host.Sounds.Clear(); // only this kind of host keeps them
            if (Reported.Contains(round))
                Report(round);
        }
    }

    private static void Report(int round)
    {
        // Objects with finalizers outlive this collection; once those have run, the forced one in
        // GetTotalMemory can free them.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        Console.WriteLine($"after round {round,-3}       {GC.GetTotalMemory(forceFullCollection: true) / 1e6:0.0} MB of objects, {Environment.WorkingSet >> 20} MiB in all");
    }
}
