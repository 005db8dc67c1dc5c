using System.Globalization;
using Lumaret;
using Lumaret.Engine.Desktop;
using Lumaret.Platform;
using Lumaret.Recording;
using Lumaret.Studio;

// Plays the real game from a place that takes long to reach, or a round that was recorded. What is played here is kept apart
// from the player's own game.
try
{
    return Run();
}
catch (Exception e) when (MistakeException.IsBehind(e))
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

int Run()
{
    switch (args)
    {
        case []:
            return Play(static host => StudioPanel.Start(host));
        case ["level", var word] when int.TryParse(word, CultureInfo.InvariantCulture, out int number):
            using (new HeadlessHost(new HostSetup()))
                LevelVisit.ChooseSeries(number); // nobody shall wait in a window for a level that there is not
            return Play(host => StudioPanel.Start(host, new LevelProcedure(number)));
        case ["solve"]:
            return Play(static host => LumaretGame.Start(host, new SolverProcedure()));
        case ["replay", var file]:
            return Replay(RecordFile.Read(file));
        default:
            Console.WriteLine("""
                Say what to play. Without a word the game begins as usual, with a panel beside it that changes it:

                  level 12      begins with a level
                  solve         lets the solver play a round
                  replay FILE   plays a recorded round again: one of its files, its folder or its archive
                """);
            return 2;
    }
}

static int Play(Action<Host> start) =>
    WindowHost.Play(LumaretGame.Setup with { DataFolder = ReportFile.DataFolder, Width = 1600, Height = 900 }, start);

static int Replay(PlayerOptReplayData record) => WindowHost.Play(LumaretGame.Setup, host =>
{
    PlatformBridge.setGranted(false); // nobody is to hear of this round
    LumaretGame.Start(host, new ProcedurePlayerOptRecordGameMain(record));
});
