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
    private const int WarmBursts = 40, MeasuredBursts = 40, FramesOfBurst = 60;

    public string Summary => "update and draw calls of the classic screen at its busiest; the graphics card's work is left out";

    public void Run(string[] args)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        using var nowhere = SKSurface.CreateNull(LumaretGame.Setup.Width, LumaretGame.Setup.Height);
        StartRound(host);
        host.Painter.Draw(nowhere.Canvas);
        host.Run(1);

        var tray = new Vector2(0, -598);
        host.Pointers.Press(0, tray);
        host.Pointers.Move(0, tray + new Vector2(0, 200));
        var frames = new List<double>();
        for (int burst = 0; burst < WarmBursts + MeasuredBursts; burst++)
        {
            var board = GameUIController.Required.ChessBoardController;
            board.ClearLineEffectMono.ShowEffect([3, 103], 0, GameUILevel.Level2, static (_, _) => true);
            for (int frame = 0; frame < FramesOfBurst; frame++)
            {
                long start = Stopwatch.GetTimestamp();
                host.Step();
                host.Painter.Draw(nowhere.Canvas);
                if (burst >= WarmBursts)
                    frames.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
            }
        }
        frames.Sort();
        Console.WriteLine($"median frame          {Numbers.Median(frames):0} us for {host.Painter.Calls} calls");
        Console.WriteLine($"one in a hundred      {frames[frames.Count * 99 / 100]:0} us or more");
    }

    private static void StartRound(HeadlessHost host)
    {
        LumaretGame.Start(host);
        host.Run(0.5f);
        var data = host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
        data.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        data.ScoreData.CurScore = 12345;
        (data.GetStreakData().SequenceStep, data.GetStreakData().ComboLeftStep) = (5, 3);
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                data.GetChessBoard()[x, y] = x == y ? 0 : 1 + (x + y) % 5;
        for (int slot = 0; slot < GameConfig.DepthCount; slot++)
            data.GetBottomBlocks()[slot] = BlockGroupData.Create(slot, 1, -1, -1, slot);
        ProcedureChangeGameMode.ChangeTo(GameMode.Common);
        host.Run(1);
    }
}
