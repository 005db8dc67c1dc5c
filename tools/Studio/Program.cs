using System.Globalization;
using Lumaret;
using Lumaret.Engine.Desktop;
using Lumaret.Startup;
using Lumaret.Studio;

// Plays the real game from a place that takes long to reach. What is played here is kept apart from the player's own game.
if (args is not ["level", var word] || !int.TryParse(word, CultureInfo.InvariantCulture, out int number) || number < 1)
{
    Console.WriteLine("Say where to begin: level 12");
    return 2;
}
string folder = Environment.GetEnvironmentVariable("LUMARET_DATA")
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Lumaret.Studio");
return WindowHost.Play(LumaretGame.Setup with { DataFolder = folder }, host =>
{
    LumaretGame.Start(host);
    CoroutineHelper.WaitUntil(() => host.Procedures.Current is ProcedureGameMain or ProcedureGuidanceGame, () => LevelVisit.Begin(number));
});
