using System.Diagnostics;
using System.Numerics;

namespace Lumaret.Window.Tests;

/// <summary>A screen without a monitor, with a mouse that tests can move.</summary>
internal sealed class Desktop : IDisposable
{
    private readonly Process server;
    private Process? manager;

    public Desktop(int width, int height)
    {
        server = Start("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24");
        Display = ":" + server.StandardOutput.ReadLine();
    }

    /// <summary>What programs find this screen by.</summary>
    public string Display { get; }

    /// <summary>Lets a window manager run, which players have and most tests do without. It ends with the screen.</summary>
    public void AddTitleBars() => manager = Start("openbox", "--sm-disable");

    public void MouseTo(Vector2 pixel) => Mouse($"mousemove {pixel.X:0} {pixel.Y:0}");

    public void Mouse(string action) => Read("xdotool", action);

    public Picture Picture()
    {
        using var program = Start("xwd", "-silent -root");
        using var bytes = new MemoryStream();
        program.StandardOutput.BaseStream.CopyTo(bytes);
        return new Picture(bytes.ToArray());
    }

    /// <summary>Runs a program on this screen and returns what it prints.</summary>
    public string Read(string program, string arguments)
    {
        using var process = Start(program, arguments);
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return output;
    }

    public void Dispose()
    {
        server.Kill();
        server.WaitForExit();
        server.Dispose();
        manager?.Dispose();
    }

    private Process Start(string program, string arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = Display;
        return Process.Start(start)!;
    }
}
