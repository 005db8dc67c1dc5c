/*
 * Times the update and drawing of a crowded classic round, once for each chosen look. Run refuses
 * unknown words and hands each look to Measure, which builds a host of its own, sets the look and
 * lets StartRound fill the board. Measure then holds a group in the hand through a series of line
 * bursts, lets go, waits for the scene to settle and counts what resting frames allocate. The
 * local function Frame makes one step and one drawing, and each counted frame goes through it.
 */
using System.Diagnostics;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Foundation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using SkiaSharp;

namespace Lumaret.Bench;

/// <summary>The busiest moment of a round: a full board in a streak, lines that burst and a group in the hand.</summary>
internal sealed class Screen : IMeasurement
{
    /// <summary>
    /// Warm bursts run exactly as measured ones do, but their times are dropped. 40 measured bursts
    /// of 60 frames leave 2400 times.
    /// </summary>
    private const int WarmBursts = 40, MeasuredBursts = 40, FramesOfBurst = 60, FramesUntilRest = 300, RestingFrames = 300;

    public string Summary => "update and draw calls of the classic screen at its busiest in each look, or in those that follow; the graphics card's work is left out";

    public void Run(string[] args)
    {
        // This comes before the heading, so that a mistyped look ends the run with nothing
        // printed.
        Words.Check(args, static word => Look.All.Any(look => IsMeant(look, word)));
        Console.WriteLine($"{"look",-8} {"median",8} {"1 in 100",10} {"calls",6} {"bytes a resting frame",22}");
        foreach (var look in Look.All.Where(look => args.Length == 0 || args.Any(word => IsMeant(look, word))))
            Measure(look);
    }

    private static bool IsMeant(Look look, string word) => look.Name.Equals(word, StringComparison.OrdinalIgnoreCase);

    private static void Measure(Look look)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        // A null surface takes draw calls and paints nothing, so the time covers issuing the calls
        // but no pixels.
        using var nowhere = SKSurface.CreateNull(LumaretGame.Setup.Width, LumaretGame.Setup.Height);
        // With two dollar signs only doubled braces insert a value, and single ones stay as JSON:
        // a look with the id 3 gives {"colorui_style_id": 3}.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.ColorUIStyle, "colorui_style_id", $$"""{"colorui_style_id": {{look.Id}}}""");
        StartRound(host);
        host.Painter.Draw(nowhere);
        host.Run(1);

        var tray = new Vector2(0, -598);
        // The pointer stays down until the release after the last burst, so the group is held in
        // all timed frames.
        host.Pointers.Press(0, tray);
        host.Pointers.Move(0, tray + new Vector2(0, 200));
        var frames = new List<double>();
        for (int burst = 0; burst < WarmBursts + MeasuredBursts; burst++)
        {
            var board = GameUIController.Required.ChessBoardController;
            board.ClearLineEffectMono.ShowEffect([3, 103], 0, GameUILevel.Level2, static (_, _) => true);
            for (int frame = 0; frame < FramesOfBurst; frame++)
            {
                double microseconds = Frame();
                if (burst >= WarmBursts)
                    frames.Add(microseconds);
            }
        }
        // Read before the release, while the last drawing still shows the busy scene.
        int calls = host.Painter.Calls;
        // The index for the slowest hundredth below needs ascending order.
        frames.Sort();

        host.Pointers.Release(0, tray);
        for (int frame = 0; frame < FramesUntilRest; frame++)
            Frame();
        // Only this thread's allocations count, and the frames before this let the effects fade
        // first. The division drops fractions: fewer than 300 bytes over all resting frames show
        // as 0.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < RestingFrames; frame++)
            Frame();
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / RestingFrames;
        // With 2400 times the index is 2400 * 99 / 100 = 2376, which leaves 23 slower frames above
        // it. Multiplying first keeps the integer division from giving 0.
        Console.WriteLine($"{look.Name,-8} {Numbers.Median(frames),5:0} us {frames[frames.Count * 99 / 100],7:0} us {calls,6} {bytes,22}");

        double Frame()
        {
            long start = Stopwatch.GetTimestamp();
            host.Step();
            host.Painter.Draw(nowhere);
            return Stopwatch.GetElapsedTime(start).TotalMicroseconds;
        }
    }

    /// <summary>
    /// Puts the round into its busy state by writing straight into the game's data. The change of
    /// mode comes last, when score, streak, board and tray are all set.
    /// </summary>
    private static void StartRound(HeadlessHost host)
    {
        LumaretGame.Start(host);
        host.Run(0.5f);
        var data = host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
        data.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        data.ScoreData.CurScore = 12345;
        (data.GetStreakData().SequenceStep, data.GetStreakData().ComboLeftStep) = (5, 3);
        // The diagonal stays empty, so each row and column has one gap and no line is full. Other
        // cells get 1 to 5: x = 2 and y = 5 give 1 + 7 % 5 = 3.
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                data.GetChessBoard()[x, y] = x == y ? 0 : 1 + (x + y) % 5;
        for (int slot = 0; slot < GameConfig.DepthCount; slot++)
            data.GetBottomBlocks()[slot] = BlockGroupData.Create(slot, 1, -1, -1, slot);
        ProcedureChangeGameMode.ChangeTo(GameMode.Common);
        host.Run(1);
    }
}
