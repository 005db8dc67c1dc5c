using System.Diagnostics;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Core.Events;
using Lumaret.Engine;
using Lumaret.Startup;
using Lumaret.Tools;

namespace Lumaret.Bench;

/// <summary>
/// Plays whole rounds through the game's own steps. The clock stands still while the game thinks, so that the boards do
/// not depend on the machine: a change that only claims speed must leave the checksum as it is.
/// </summary>
internal sealed class Rounds : IMeasurement
{
    private const float FrameSeconds = 0.1f;

    private ulong checksum = 14695981039346656037;
    private long placements;

    public string Summary => "a bot plays 1000 seeded rounds without views, or as many as you say";

    public void Run(string[] args)
    {
        int rounds = args is [var count, ..] ? int.Parse(count) : 1000;
        using var host = new HeadlessHost(new HostSetup { Seed = 1, Clock = new ManualClock(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero)) });
        var game = HeadlessClassic.StartOn(host).Game;
        _ = new ViewResponder();

        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int played = 0; played < rounds; played++)
            PlayRound(host, game.GameData);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Console.WriteLine($"time                  {seconds:0.0} s for {rounds} rounds with {placements} placements");
        Console.WriteLine($"placements a second   {placements / seconds:0}");
        Console.WriteLine($"allocated             {allocated / placements} bytes a placement");
        Console.WriteLine($"checksum              {checksum:x16}");
    }

    private void PlayRound(HeadlessHost host, GameData data)
    {
        bool isOver = false;
        EventHandler<GameOverTriggerEvent> onOver = (_, _) => isOver = true;
        GameEntry.Event.Subscribe(onOver);
        while (!isOver)
        {
            if (ChoosePlacement(data) is var (group, cell))
            {
                GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), cell.X, cell.Y, default));
                placements++;
            }
            host.Step(FrameSeconds);
            Add(data.BasicData.Mask); if (placements % 20 == 0) Console.Error.WriteLine($"{placements} {data.ScoreData.CurScore} w{data.DramaData.WeaponId} c{data.DramaData.ChapterId} d{data.DramaData.DramaId} ds{data.DramaData.DramaScore} e{data.DramaData.CurRoundEndlessScore} ec{data.DramaData.CurRoundEndlessChapterId} {Stopwatch.GetTimestamp()/1000000}");
        }
        GameEntry.Event.Unsubscribe(onOver);
        GameEntry.Event.Fire(this, StartNewGameEvent.Create());
        for (int frame = 0; frame < 5; frame++)
            host.Step(FrameSeconds);
    }

    /// <summary>Clears what it can, and else leaves as few edges as possible.</summary>
    private static (BlockGroupData Group, ChessPositionData Cell)? ChoosePlacement(GameData data)
    {
        (BlockGroupData, ChessPositionData)? best = null;
        int bestValue = int.MinValue;
        var board = data.BasicData.Mask;
        foreach (var group in data.GetBottomBlocks())
        {
            if (group == null)
                continue;
            foreach (var placement in Shapes.Get(group.ShapeId).Placements)
            {
                if (!board.Fits(placement.Cells))
                    continue;
                var after = board.Place(placement.Cells, out int lines);
                int value = 20 * lines - EdgesOf(after);
                if (value > bestValue)
                    (best, bestValue) = ((group, placement.Origin), value);
            }
        }
        return best;
    }

    /// <summary>How often a taken cell and a free one lie side by side.</summary>
    private static int EdgesOf(BoardMask board)
    {
        const ulong notLastColumn = 0x7F7F7F7F7F7F7F7F;
        ulong sideways = (board.Bits ^ (board.Bits >> 1)) & notLastColumn, upwards = (board.Bits ^ (board.Bits >> 8)) & (ulong.MaxValue >> 8);
        return BitOperations.PopCount(sideways) + BitOperations.PopCount(upwards);
    }

    private void Add(BoardMask board) => checksum = (checksum ^ board.Bits) * 1099511628211;
}
