/*
 * Plays records again and reports those that do not lead where their rounds led. A number as the
 * first word makes bots play that many new rounds, spread over parallel RecordedPlayers that
 * compare each round with its record; any other word is a folder whose records go through Check.
 * Both ways gather their findings in one bag that threads may share, and it is sorted before
 * printing because they arrive in no fixed order.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Engine.Framework;
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;
using Lumaret.Recording;
using Lumaret.Studio;

namespace Lumaret.Bench;

/// <summary>Finds out whether records lead where their rounds have led.</summary>
internal sealed class Records : IMeasurement
{
    private const int RoundsOfOne = 25;
    private const float FrameSeconds = 0.1f;

    public string Summary => "plays all records below a folder again and names the first step that differs; after a number, those of so many rounds by bots";

    public void Run(string[] args)
    {
        var faults = new ConcurrentBag<string>();
        int played = 0;
        Words.CheckNone(args.Skip(1));
        string word = args.FirstOrDefault(".");
        // Only plain digits count as a number, so a folder named 25 has to be given as ./25.
        // Players get 25 rounds each and the last one the rest: 60 rounds make (60 + 24) / 25 = 3
        // players with 25, 25 and 10.
        if (int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int rounds))
            Parallel.For(0, (rounds + RoundsOfOne - 1) / RoundsOfOne, player =>
                Interlocked.Add(ref played, new RecordedPlayer(player, faults).Play(Math.Min(RoundsOfOne, rounds - player * RoundsOfOne))));
        else
            foreach (string record in FindRecords(word))
            {
                if (Check(record) is { } fault)
                    faults.Add(fault);
                played++;
            }
        foreach (string fault in faults.Order())
            Console.WriteLine(fault);
        Console.WriteLine($"{played} records, {faults.Count} of them differ");
    }

    private static string? Check(string record)
    {
        // A record with invalid data becomes a finding like any other and does not end the run;
        // other exceptions do.
        try
        {
            return RecordCheck.Play(RecordFile.Read(record)).Fault is { } fault ? $"{record}, {fault}" : null;
        }
        catch (InvalidDataException e)
        {
            return e.Message;
        }
    }

    /// <summary>Archives, and folders that have not been packed.</summary>
    private static IEnumerable<string> FindRecords(string folder) =>
        Directory.GetFiles(folder, "*.zip", SearchOption.AllDirectories)
            .Concat(Directory.GetDirectories(folder, "*", SearchOption.AllDirectories).Append(folder).Where(static found => PlayerOptJson.FindWhole(Directory.GetFiles(found).Select(Path.GetFileName)!) != null))
            .Order();

    /// <summary>A hasty player who turns groups and saves stuck rounds. Each round is compared with its record as soon as it is over.</summary>
    private sealed class RecordedPlayer(int seed, ConcurrentBag<string> faults)
    {
        private const int TurnsOneOf = 8;

        private readonly Random random = new(seed);
        /// <summary>
        /// Set by the handler of GameOverEvent and read by the loop in Play, which clears it before
        /// each round.
        /// </summary>
        private bool isOver;

        public int Play(int rounds)
        {
            // The seed also feeds the player's own choices, so a player's number settles both.
            using var host = new HeadlessHost(new HostSetup { Seed = seed });
            foreach (var (key, value) in new[] { ("Enabled", "true"), ("Ratio", "1"), ("classic_best_score", "[0,99999999]"), ("blocks", "[0,99999999]") })
                host.Single<RemoteConfiguration>().Set("Application.PMSampleEvent.UserDataUploadStrategy." + key, value);
            var game = HeadlessClassic.StartOn(host).Game.GameData;
            _ = new ViewResponder();
            var events = host.Events;
            events.Subscribe<GameOverEvent>((_, _) => isOver = true);
            // An even chance decides whether a stuck round is saved or given up.
            events.Subscribe<GameOverTriggerEvent>((_, _) => events.Fire(this, random.Next(2) == 0 ? SecondChanceRewardedEvent.Create() : SecondChanceFailedEvent.Create()));
            for (int round = 0; round < rounds; round++)
            {
                // The step follows each placement, and the loop ends after the step in which the
                // round was reported over.
                for (isOver = false; !isOver; host.Step(FrameSeconds))
                    Place(events, game);
                // Has to come before the replay event, as it reads the final board and score from
                // the game that the next round goes on using.
                Compare($"player {seed}, round {round}", game);
                host.MakeCurrent();
                events.Fire(this, GameReplayEvent.Create());
                host.Step(FrameSeconds);
            }
            return rounds;
        }

        private void Place(EventBus events, GameData game)
        {
            // A new array, so clearing it below leaves the game's own tray alone. Empty slots stay
            // null.
            var shapes = Array.ConvertAll(game.GetBottomBlocks(), static group => group == null ? null : Shapes.Get(group.ShapeId));
            // With three slots the draw runs from 0 to 23, and only 0 to 2 point at a slot: one
            // time in eight. One to three quarter turns are drawn along with it.
            int slot = random.Next(TurnsOneOf * shapes.Length), quarters = random.Next(1, 4);
            if (shapes.Contains(null) && slot < shapes.Length && shapes[slot] is { } turned) // nobody turns a tray that has not been shown yet
            {
                for (int i = 0; i < quarters; i++)
                    turned = Shapes.Turn(turned);
                Array.Clear(shapes); // this one it shall be
                shapes[slot] = turned;
            }
            // If the bot finds no move, nothing is put and the caller merely steps on.
            if (Bot.All[0].Choose(game.BasicData.Mask, shapes, random) is not { } move)
                return;
            if (move.Slot == slot)
                for (int i = 0; i < quarters; i++)
                    events.FireNow(this, BlockGroupTurnedEvent.Create(slot));
            // The id is read from the array and not from the tray, so a turned group is put in its
            // turned shape.
            var group = BlockGroupData.Create(move.Slot, shapes[move.Slot]!.Id, -1, -1, textureId: 0);
            events.FireNow(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(group, null, default), move.Place.Origin.X, move.Place.Origin.Y, default));
        }

        private void Compare(string round, GameData game)
        {
            GameLoopThread.Instance.Finish();
            // Single throws unless there is exactly one archive, which is why each is deleted once
            // it has been read.
            string archive = Directory.GetFiles(Host.Current.DataFolder, "*.zip", SearchOption.AllDirectories).Single();
            var again = RecordCheck.Play(RecordFile.Read(archive));
            File.Delete(archive);
            // A replay without a fault of its own must still end with the same board and the same
            // score.
            if (again.Fault != null || again.Board != game.BasicData.Mask || again.Score != game.ScoreData.CurScore)
                faults.Add($"{round}, {again.Fault ?? "another board"}");
        }
    }
}
