using System.Diagnostics;
using Lumaret;
using Lumaret.Engine.Desktop;
using Lumaret.Journey.Presentation;
using Lumaret.Network;
using Lumaret.Platform;

Terminal.Join();
if (args is [TrialProcess.Word, var assets, var downloads])
    return TrialProcess.Run(assets, downloads);

// The player's folder can be another one, for tests and for trying things out. It is made when it is first needed.
string folder = Environment.GetEnvironmentVariable("LUMARET_DATA") is { Length: > 0 } own
    ? own
    : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Lumaret");
var setup = LumaretGame.Setup with { DataFolder = folder, EffectSeed = Environment.TickCount };
return WindowHost.Play(setup, host =>
{
    Logging.Log($"The seed is {setup.Seed}."); // with it, a saved game and the same moves a round can be played again
    if (args.Contains("--timed"))
    {
        host.OnceSeen(() => Tell("first picture"));
        CoroutineHelper.WaitUntil(() => host.Atlas.Waiting == 0 && host.Root.AllBelow<HomePageMono>().Any(), () => Tell("home page"));
        CoroutineHelper.WaitUntil(() => host.Atlas.Waiting == 0 && LumaretGame.HasTray, () => Tell("playable board"));
    }
    LumaretGame.Start(host);
    host.OnceSeen(() => GameEntry.AssetBundle.Init(TrialProcess.Try));

    void Tell(string what)
    {
        using var process = Process.GetCurrentProcess();
        Console.WriteLine($"{what} after {(host.Clock.GetUtcNow() - process.StartTime).TotalMilliseconds:0} ms");
    }
});
