using System.Diagnostics;
using System.Globalization;
using Lumaret.Bench.Bots;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>
/// Plays whole rounds through the game's own steps. The clock stands still while the game thinks, so that the boards do
/// not depend on the machine: a change that only claims speed must leave the checksum as it is.
/// </summary>
internal sealed class Rounds : IMeasurement
{
    private const float FrameSeconds = 0.1f;

    /// <summary>Good rounds last for many more, and a bot does not tire.</summary>
    private const int MostPlacements = 200;

    private readonly Random random = new(1);
    private ulong checksum = 14695981039346656037; // FNV-1a, over the board after each step
    private long placements;

    public string Summary => "a bot plays 1000 seeded rounds without views, or as many as you say";

    public void Run(string[] args)
    {
        int rounds = args is [var count, ..] ? int.Parse(count, CultureInfo.InvariantCulture) : 1000;
        using var host = new HeadlessHost(new HostSetup { Seed = 1, Clock = new ManualClock(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero)) });
        var data = HeadlessClassic.StartOn(host).Game.GameData;
        _ = new ViewResponder();

        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int played = 0; played < rounds; played++)
            PlayRound(host, data);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Console.WriteLine($"time                  {seconds:0.0} s for {rounds} rounds with {placements} placements");
        Console.WriteLine($"placements a second   {placements / seconds:0}");
        Console.WriteLine($"allocated             {allocated / placements / 1024} KiB a placement");
        Console.WriteLine($"checksum              {checksum:x16}");
    }

    private void PlayRound(HeadlessHost host, GameData data)
    {
        bool isOver = false;
        EventHandler<GameOverTriggerEvent> onOver = (_, _) => isOver = true;
        GameEntry.Event.Subscribe(onOver);
        for (int placed = 0; !isOver && placed < MostPlacements;)
        {
            var tray = data.GetBottomBlocks();
            var shapes = Array.ConvertAll(tray, group => group == null ? null : Shapes.Get(group.ShapeId));
            if (Bot.All[1].Choose(data.BasicData.Mask, shapes, random) is { } move && tray[move.Slot] is { } group)
            {
                var (x, y) = move.Place.Origin;
                GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), x, y, default));
                placed++;
                placements++;
            }
            host.Step(FrameSeconds);
            checksum = (checksum ^ data.BasicData.Mask.Bits) * 1099511628211;
        }
        GameEntry.Event.Unsubscribe(onOver);
        GameEntry.Event.Fire(this, GameReplayEvent.Create());
        for (int frame = 0; frame < 5; frame++)
            host.Step(FrameSeconds);
    }
}
