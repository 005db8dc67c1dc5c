using System.Diagnostics;
using Lumaret.Network;

namespace Lumaret;

/// <summary>
/// Tries newer content out in a second game that nobody sees, a process of its own: whatever becomes of it, the player's game
/// goes on, no frame is late, and the memory is free afterwards.
/// </summary>
public static class TrialProcess
{
    /// <summary>The program's first argument there.</summary>
    public const string Word = "--try";

    private const string MostMemory = "20000000"; // in bytes, as a hexadecimal number: 512 MB

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(10);

    // It takes 5 s. One that runs for so long may hang, and would begin anew at each start if closing the game always took it back.
    private static readonly TimeSpan CountsAfter = TimeSpan.FromMinutes(1);

    /// <returns>Whether the game can be played with these files.</returns>
    public static async Task<bool> Try(AssetFiles files)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Word, files.Folder, files.Downloads!]) { RedirectStandardInput = true, CreateNoWindow = true };
        start.Environment["DOTNET_GCHeapHardLimit"] = MostMemory;
        start.Environment["DOTNET_PROCESSOR_COUNT"] = "1"; // the others are for the player's game
        using var trial = Process.Start(start)!;
        await trial.WaitForExitAsync();
        return trial.ExitCode == 0;
    }

    /// <summary>What the second game does: it finds out whether the noted bundles can be used.</summary>
    /// <returns>The program's exit code.</returns>
    public static int Run(string assetFolder, string downloads)
    {
        var note = new TrialNote(downloads);
        using (var self = Process.GetCurrentProcess())
            self.PriorityClass = ProcessPriorityClass.BelowNormal;
        long start = Stopwatch.GetTimestamp();
        using var limit = new Timer(static _ => Environment.Exit(1), null, Patience, Timeout.InfiniteTimeSpan);
        var watch = new Thread(() =>
        {
            Console.OpenStandardInput().ReadByte(); // ends with the player's game
            if (Stopwatch.GetElapsedTime(start) < CountsAfter)
                note.TakeBack();
            Environment.Exit(1);
        });
        watch.IsBackground = true;
        watch.Start();

        var faults = FindFaults(new AssetFiles(assetFolder, downloads), note.Bundles);
        if (faults.Count == 0)
            return 0;
        foreach (string fault in faults)
            Terminal.Print($"Newer content cannot be used: {fault}");
        note.Refuse();
        return 1;
    }

    private static IReadOnlyList<string> FindFaults(AssetFiles own, ResourceToolsManifest bundles)
    {
        try
        {
            return ContentTrial.FindFaults(own.With(bundles));
        }
        catch (InvalidDataException e) // they cannot even be unpacked
        {
            return [e.Message];
        }
    }
}
