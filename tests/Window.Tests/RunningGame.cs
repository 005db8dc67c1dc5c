using System.Diagnostics;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;

namespace Lumaret.Window.Tests;

/// <summary>The game as a player starts it, with saved values in a folder of its own.</summary>
internal sealed class RunningGame : IDisposable
{
    private static readonly Vector2 ClassicButton = new(0, -630); // where the home page has no other
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60); // a computer without a graphics card draws slowly

    private readonly Desktop? desktop;
    private readonly Process process;
    private readonly StringBuilder complaints = new();

    /// <param name="desktop">Where it shall be shown, or null to start it without a display.</param>
    /// <param name="driver">What shall draw it: "software" or "opengl"; the game chooses else.</param>
    /// <param name="program">A published game, or null for the one that the tests are built with.</param>
    public RunningGame(Desktop? desktop, string dataFolder, string? driver = null, string? program = null)
    {
        this.desktop = desktop;
        string[] call = program == null ? ["dotnet", typeof(LumaretGame).Assembly.Location, "--timed"] : [program, "--timed"];
        var start = new ProcessStartInfo(call[0], call[1..]) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["XDG_DATA_HOME"] = dataFolder;
        start.Environment.Remove("LUMARET_DATA"); // else the developer's own folder would be played in
        start.Environment["XDG_RUNTIME_DIR"] = dataFolder; // else other display systems complain, or are found
        start.Environment["SDL_RENDER_DRIVER"] = driver;
        start.Environment["DISPLAY"] = desktop?.Display;
        process = Process.Start(start)!;
        process.ErrorDataReceived += (_, line) =>
        {
            lock (complaints)
                complaints.Append(line.Data);
        };
        process.BeginErrorReadLine();
    }

    private string Complaints
    {
        get
        {
            lock (complaints)
                return complaints.ToString();
        }
    }

    public bool IsRunning => !process.HasExited;

    /// <summary>Where the window's inside is on the screen.</summary>
    public (Vector2 Corner, Vector2 Size) Place
    {
        get
        {
            var numbers = Regex.Match(OnWindow("getwindowgeometry"), @"Position: (\d+),(\d+).*Geometry: (\d+)x(\d+)", RegexOptions.Singleline);
            float Number(int group) => int.Parse(numbers.Groups[group].Value);
            return (new(Number(1), Number(2)), new(Number(3), Number(4)));
        }
    }

    /// <summary>Waits until the window shows something.</summary>
    public async Task UntilShown() => await Until(() => OnWindow("getwindowgeometry").Contains("Geometry") && !desktop!.Picture().IsBlack);

    /// <summary>Waits until a round can be played; who has played before gets there over the home page.</summary>
    /// <param name="mode">The button for it there.</param>
    public async Task UntilPlayable(Vector2? mode = null)
    {
        while (true)
        {
            string? line = await process.StandardOutput.ReadLineAsync().WaitAsync(Patience);
            Assert.NotNull(line);
            await Rest(1); // the loading screen fades
            if (line.StartsWith("playable"))
                return;
            if (line.StartsWith("home page"))
            {
                desktop!.MouseTo(ToScreen(mode ?? ClassicButton));
                desktop.Mouse("click 1");
            }
        }
    }

    /// <summary>Lets the game play something to its end.</summary>
    public Task Rest(double seconds) => Task.Delay(TimeSpan.FromSeconds(seconds));

    /// <summary>Waits until something holds.</summary>
    public async Task Until(Func<bool> condition)
    {
        for (long start = Stopwatch.GetTimestamp(); !condition(); await Task.Delay(100))
            Assert.True(Stopwatch.GetElapsedTime(start) < Patience && IsRunning, $"The game did not get there. {Complaints}");
    }

    /// <summary>Runs xdotool on the game's window.</summary>
    public string OnWindow(string action) => desktop!.Read("xdotool", $"search --name ^Lumaret$ {action}");

    /// <summary>Tells the window what a window manager tells one that it puts away or brings back.</summary>
    public void Minimise(bool isAway)
    {
        string state = isAway ? "-f _NET_WM_STATE 32a -set _NET_WM_STATE _NET_WM_STATE_HIDDEN" : "-remove _NET_WM_STATE";
        desktop!.Read("xprop", $"-id {OnWindow("").Trim()} {state}");
    }

    /// <summary>How much of a processor the game's frames take for some seconds. Sounds may still be made beside them.</summary>
    public async Task<double> Load(double seconds)
    {
        var before = TimeOfFrames();
        await Rest(seconds);
        return (TimeOfFrames() - before).TotalSeconds / seconds;
    }

    private TimeSpan TimeOfFrames()
    {
        process.Refresh();
        return process.Threads.Cast<ProcessThread>().Single(thread => thread.Id == process.Id).TotalProcessorTime; // the main thread
    }

    /// <summary>A place of the design, from the middle with y up, as a pixel of the screen.</summary>
    public Vector2 ToScreen(Vector2 place)
    {
        var (corner, size) = Place;
        float unitsPerPixel = Math.Max(1080 / size.X, 1920 / size.Y);
        return corner + size / 2 + new Vector2(place.X, -place.Y) / unitsPerPixel;
    }

    /// <summary>Drags as a hand does: in many small steps.</summary>
    public async Task Drag(Vector2 from, Vector2 to)
    {
        const int Steps = 15;
        desktop!.MouseTo(ToScreen(from));
        desktop.Mouse("mousedown 1");
        for (int i = 1; i <= Steps; i++)
        {
            await Task.Delay(30);
            desktop.MouseTo(ToScreen(Vector2.Lerp(from, to, i / (float)Steps)));
        }
        await Rest(1.5); // what is dragged follows a little late
        desktop.Mouse("mouseup 1");
    }

    /// <summary>Asks the game to end, as the system does when the player logs off.</summary>
    /// <returns>Its exit code and what it complained about.</returns>
    public async Task<(int Code, string Complaints)> Close()
    {
        using (var kill = Process.Start("sh", ["-c", $"kill {process.Id}"])) // a program of that name is not on every system
            await kill.WaitForExitAsync();
        return await Ended();
    }

    public async Task<(int Code, string Complaints)> Ended()
    {
        await process.WaitForExitAsync().WaitAsync(Patience);
        return (process.ExitCode, Complaints);
    }

    public void Dispose()
    {
        if (IsRunning)
            process.Kill();
        process.WaitForExit();
        process.Dispose();
    }
}
