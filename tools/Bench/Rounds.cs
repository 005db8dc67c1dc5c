using System.Diagnostics;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Journey;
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

    // One of each kind, with all that can lie on a board.
    private static readonly DRLevelData[] Levels =
    [
        new() { LevelType = "score", LevelGoal = "0,200", LevelInit = [30, 40, 31, 41, 32, 42] },
        new() { LevelType = "tovrin", LevelGoal = "114,8;112,6", LevelInit = [15410, 11420, 15230, 11240, 11, 21, 31, 41], TovrinFrequency = [0.3f, 0.5f, 0.2f] },
        new() { LevelType = "apple", LevelGoal = "121,8", LevelInit = [12430, 12340, 12231, 12141, 20, 50] },
        new() { LevelType = "mailbox", LevelGoal = "120,6", LevelInit = [12030, 12040, 12510, 12560, 31, 41] },
    ];

    private readonly Random random = new(1);
    private ulong checksum = 14695981039346656037; // FNV-1a, over the board after each step
    private long placements;

    public string Summary => "a bot plays 1000 seeded rounds without views, or as many as you say; after \"journey\" it plays levels";

    public void Run(string[] args)
    {
        bool isJourney = args is ["journey", ..];
        Words.CheckNone(args.Skip(isJourney ? 2 : 1));
        int rounds = args.Length > (isJourney ? 1 : 0) ? Numbers.ReadCount(args[^1]) : 1000;
        using var host = new HeadlessHost(new HostSetup { Seed = 1, Clock = new ManualClock(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero)) });
        host.Single<RemoteConfiguration>().Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "when_drama", ""); // what players get after weak rounds is often set anew
        var level = new GivenLevel(Levels[0]);
        BaseGameData data = isJourney ? HeadlessJourney.StartOn(host, level).Journey.GameData : HeadlessClassic.StartOn(host).Game.GameData;
        _ = new ViewResponder();
        bool isOver = false;
        int wins = 0;
        GameEntry.Event.Subscribe<GameOverTriggerEvent>((_, _) => isOver = !isJourney);
        GameEntry.Event.Subscribe<JGameOverEvent>((_, happened) => (isOver, wins) = (true, wins + (happened.IsWin ? 1 : 0)));

        long before = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int played = 1; played <= rounds; played++)
        {
            for (int placed = 0; !isOver && placed < MostPlacements;)
                placed += Play(host, data);
            level.Level = Levels[played % Levels.Length];
            GameEntry.Event.Fire(this, isJourney && isOver ? StartNewGameEvent.Create() : GameReplayEvent.Create());
            for (int frame = 0; frame < 5; frame++)
                host.Step(FrameSeconds);
            isOver = false; // the last round can have told of its end twice
        }
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        long allocated = GC.GetAllocatedBytesForCurrentThread() - before;

        Console.WriteLine($"time                  {seconds:0.0} s for {rounds} rounds with {placements} placements");
        Console.WriteLine($"placements a second   {placements / seconds:0}");
        Console.WriteLine($"allocated             {allocated / placements / 1024} KiB a placement");
        if (isJourney)
            Console.WriteLine($"won                   {wins}");
        Console.WriteLine($"checksum              {checksum:x16}");
    }

    /// <summary>A step of the game, with a placement when the bot finds one.</summary>
    private int Play(HeadlessHost host, BaseGameData data)
    {
        var tray = data.GetBottomBlocks();
        var shapes = Array.ConvertAll(tray, group => group == null ? null : Shapes.Get(group.ShapeId));
        bool isPlaced = false;
        if (Bot.Average.Choose(data.BasicData.Mask, shapes, random) is { } move && tray[move.Slot] is { } group)
        {
            var (x, y) = move.Place.Origin;
            GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), x, y, default));
            isPlaced = true;
            placements++;
        }
        host.Step(FrameSeconds);
        checksum = (checksum ^ data.BasicData.Mask.Bits) * 1099511628211;
        return isPlaced ? 1 : 0;
    }
}
