using System.Diagnostics;
using Lumaret;
using Lumaret.Engine.Desktop;

string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lumaret");
return WindowHost.Play(LumaretGame.Setup with { DataFolder = folder }, host =>
{
    LumaretGame.Start(host);
    if (args.Contains("--timed"))
        host.FirstShown += () => Console.WriteLine($"first picture after {(host.Clock.GetUtcNow() - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
});
