using Lumaret.Slice;

namespace Lumaret;

/// <summary>The game as every host starts it: a player's window, tests, and the tools that look at it and measure it.</summary>
public static class LumaretGame
{
    public static HostSetup Setup { get; } = new() { Components = [typeof(LumaretGame).Assembly], Icon = "icon" };

    public static void Start(Host host)
    {
        host.Procedures.Start<HomeProcedure>(new HomeProcedure(), new RoundProcedure());
        host.Audio.Play("meadow", volume: 0.5f, repeats: true);
    }
}
