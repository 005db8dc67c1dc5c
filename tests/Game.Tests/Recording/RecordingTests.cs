/*
 * Plays classic rounds with recording switched on and checks the files that they leave, through
 * kills, locked files, uploads and restarts. Start makes a game over a data folder, and a later
 * game over the same folder goes on from what it finds there. A worker writes the record, so
 * Finish has to be called before files are looked at. AssertFollows is the main check: it replays
 * the record and compares the board with that of the game.
 */
using System.Text;
using System.Threading.Channels;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;
using Lumaret.Recording;
using Lumaret.Studio;
using Lumaret.Tests.Core;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Network;

namespace Lumaret.Tests.Recording;

/// <summary>Rounds that are recorded while they are played.</summary>
public sealed class RecordingTests : IDisposable
{
    private const string Strategy = "Application.PMSampleEvent.UserDataUploadStrategy.";

    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_killed_round_goes_on_with_a_record_that_leads_to_its_board()
    {
        var random = new Random(3);
        string present = Path.Combine(folder.Path, "0");
        int longest = 0;
        for (int kill = 1; kill <= 10; kill++)
        {
            using var game = Start(present);
            int lost = random.Next(3);
            // Three to eight drops, of which the last none to two are not flushed to the store.
            // With five drops and two lost, flushes follow the first three only, so the next game
            // must get the rest from the record.
            for (int drops = random.Next(3, 9); drops > 0; drops--)
            {
                if (!game.DropFirstFit())
                {
                    game.Fire(GameReplayEvent.Create());
                    game.Run(1);
                }
                if (drops > lost)
                    Host.Current.Store.Flush(); // it is written later than the record
            }
            game.StartFirstFit();
            // Stops up to eleven frames into a drop, so a kill can also hit a move that is under
            // way.
            game.Step(random.Next(12));
            if (game.Round.IsGaming) // a round that is over leaves no record
                longest = Math.Max(longest, AssertFollows(game, present));
            Finish();
            // The copy is made while the game is still alive. It holds only what had reached the
            // disk by then, as after a kill, and nothing that disposing would add.
            string next = Path.Combine(folder.Path, $"{kill}");
            CopyAll(present, next);
            present = next;
        }
        Assert.True(longest > 20, $"{longest}"); // it did not begin anew each time
    }

    [Fact]
    public void A_round_that_begins_on_a_board_tells_of_it()
    {
        // This game saves a board but records nothing, so the next one has to begin its record in
        // the middle of a round.
        using (var game = new ClassicGame(folder.Path)) // without a record
        {
            game.Set("##.#/#.##", 3, 0, 12);
            game.Data.SetScore(50);
            game.Data.PlayerData.PutBlockCount = 7;
            game.Data.SaveData();
        }
        using var resumed = Start(folder.Path);
        resumed.Drop(0, 0, 5);
        AssertFollows(resumed, folder.Path);
        var record = ReadRecord(folder.Path);
        // The six filled cells of "##.#/#.##" are kept as the starting position.
        Assert.Equal(6, record.levelData?.level_init?.Length);
        // The tray came from the save and not from a generator, so it is noted as a first step
        // without a weapon.
        Assert.Equal(PlayerOptCreateBlocksStep.NoWeapon, Assert.IsType<PlayerOptCreateBlocksStep>(record.Steps[0]).WeaponID);
    }

    [Fact]
    public void A_record_that_another_program_holds_is_begun_anew()
    {
        using (var game = Start(folder.Path))
            game.DropFirstFit();
        // The file stays locked only while the second game starts and looks for its record. The
        // game is then handed out and played on without the lock.
        using var resumed = Hold(RecordFiles(folder.Path).Single(), () =>
        {
            var later = Start(folder.Path);
            Finish();
            // What the worker has found comes back in a frame, and that may give it new work, so
            // it is waited for before and after the step.
            later.Step(1);
            Finish();
            return later;
        });
        resumed.DropFirstFit();
        AssertFollows(resumed, folder.Path);

        static ClassicGame Hold(string file, Func<ClassicGame> start)
        {
            using var held = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            return start();
        }
    }

    [Fact]
    public void A_long_record_moves_to_new_files_and_leaves_one()
    {
        using var game = Start(folder.Path);
        // Fills the record quickly with steps that leave the board alone, so that it outgrows its
        // first files.
        for (int i = 0; i < 510; i++)
            game.Fire(JBoosterClickedEvent.Create(BoosterType.Rotate));
        game.DropFirstFit();
        game.DropFirstFit();
        Finish();
        // The name shows that the record has moved on, and the single hit that the earlier files
        // are gone.
        Assert.Equal("2", Path.GetFileName(Assert.Single(RecordFiles(folder.Path))));
        AssertFollows(game, folder.Path);
    }

    [Fact]
    public async Task A_sampled_round_is_sent_and_what_was_refused_is_sent_after_the_next_start()
    {
        var bodies = Channel.CreateUnbounded<string>();
        // The handler reads this variable at each request, so setting it to 200 later changes the
        // answers of the running server.
        int status = 503;
        await using var server = await TestServer.Start(async request =>
        {
            // The body contains a zip archive. Latin-1 turns each byte into one character, so the
            // text fields around it can be searched as they are.
            string body = await new StreamReader(request.Request.Body, Encoding.Latin1).ReadToEndAsync();
            request.Response.StatusCode = status;
            bodies.Writer.TryWrite($"{request.Request.Path} {body}");
        });
        Action<RemoteConfiguration> sampled = settings =>
        {
            settings.Set(Strategy + "Ratio", "1");
            settings.Set("Application.Receivers.Records", server.Url);
            Host.Current.Single<Consent>().Answer = true;
        };
        using (var game = Start(folder.Path, sampled))
        {
            // On this nearly full board the drop ends the round, and its record is packed into an
            // archive.
            game.Set(Boards.NearlyFull, 1, 13, 13);
            game.Drop(0, 7, 7);
            Finish();
            Assert.Single(Directory.GetFiles(folder.Path, "Record_0_Classic.zip", SearchOption.AllDirectories));
            game.Run(0.1f);
            string refused = await Next();
            Assert.StartsWith("/client/video/upload ", refused);
            Assert.Matches("name=file_name\r\n\r\nclassic_day0_round0_drama-?\\d+_ts-?\\d+_991_0_0_0_best\\d+_cur\\d+\\.zip\r\n", refused);
            foreach (string field in new[] { "cur_date", "app_name", "user_id", "file" })
                Assert.Contains($"name={field}", refused);
            // The loose record goes once it is packed, even though the server has refused the
            // archive.
            Assert.Empty(RecordFiles(folder.Path));
        }
        // Leaves an unfinished file beside the archive, which the next start has to cope with.
        File.Create(Directory.GetFiles(folder.Path, "*.zip", SearchOption.AllDirectories).Single() + ".new").Dispose(); // the disk was full
        status = 200;
        using (var later = Start(folder.Path, sampled))
        {
            Finish();
            later.Run(0.1f);
            Assert.Contains("name=file_name", await Next());
            // The mark that an archive is still due goes only some time after the server has
            // answered, so frames are run until then. Running out of time shows in the check
            // below.
            SpinWait.SpinUntil(() =>
            {
                later.Step(1);
                return Directory.GetFiles(folder.Path, "*.due", SearchOption.AllDirectories) is [];
            }, TimeSpan.FromSeconds(20));
        }
        Assert.Empty(Directory.GetFiles(folder.Path, "*.due", SearchOption.AllDirectories));
        // The star at the end also matches the .new file, so a single hit means that only one of
        // the two is left.
        Assert.Single(Directory.GetFiles(folder.Path, "*.zip*", SearchOption.AllDirectories));

        async Task<string> Next() => await bodies.Reader.ReadAsync(TestContext.Current.CancellationToken);
    }

    [Fact]
    public void The_end_that_a_record_has_lost_is_named_also_for_a_players_first_round()
    {
        using var game = Start(folder.Path, static settings => settings.Set(Strategy + "Ratio", "1"));
        // Plays until nothing fits any more, which ends the round.
        while (game.DropFirstFit())
        {
        }
        Finish();
        var record = RecordFile.Read(Assert.Single(Directory.GetFiles(folder.Path, "*.zip", SearchOption.AllDirectories)));
        Assert.Null(RecordCheck.Play(record).Fault);
        // With only the first seven steps left, the replay stops on a board where a group still
        // fits, and the check must say so.
        record.Steps.RemoveRange(7, record.Steps.Count - 7);
        Assert.Equal("the end: something still fits", RecordCheck.Play(record).Fault);
    }

    [Fact]
    public void A_round_that_was_left_stuck_has_a_record_with_an_end()
    {
        Action<RemoteConfiguration> sampled = static settings => settings.Set(Strategy + "Ratio", "1");
        int score;
        using (var game = Start(folder.Path, sampled))
        {
            (game.Data.PlayerData.RoundCount, game.Data.ScoreData.HistoryBestScore) = (5, 20);
            game.Set(Boards.NearlyFull, 1, 13, 13);
            game.Drop(0, 7, 7);
            Assert.Equal(RoundStage.AwaitingRevive, game.Round.Stage);
            score = game.Data.ScoreData.CurScore;
        }
        using var later = Start(folder.Path, sampled);
        Finish();
        // The second start has to finish the abandoned round: its record is read by the worker,
        // closed in a frame and packed by the worker again.
        later.Step(2);
        Finish();
        string archive = Assert.Single(Directory.GetFiles(folder.Path, "*.zip", SearchOption.AllDirectories));
        Assert.Equal(score, RecordFile.Read(archive).CurrentScore);
    }

    [Fact]
    public void Nothing_is_written_while_recording_is_off()
    {
        // Made without Start, which is what switches recording on.
        using var game = new ClassicGame(folder.Path);
        game.DropFirstFit();
        game.Run(3);
        Assert.Empty(Directory.GetDirectories(folder.Path));
    }

    /// <summary>
    /// The settings are made before the game begins. Those of the caller come last and so win, for
    /// example a Ratio of 1 over the 0 given here.
    /// </summary>
    private static ClassicGame Start(string data, Action<RemoteConfiguration>? set = null) => new(data, prepare: host =>
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set(Strategy + "Enabled", "true");
        settings.Set(Strategy + "Ratio", "0");
        set?.Invoke(settings);
    });

    /// <returns>How many steps the record has.</returns>
    private static int AssertFollows(ClassicGame game, string data)
    {
        Finish();
        game.Step(1); // what the worker has read comes back in a frame
        Finish();
        var record = ReadRecord(data);
        var round = new RecordedBoard(record);
        // Each step must be possible on the board that the steps before it have left; only then is
        // the final board compared.
        Assert.All(record.Steps, step => Assert.True(round.Take(step)));
        Assert.Equal(game.Board, round.Board);
        return record.Steps.Count;
    }

    private static void Finish() => GameLoopThread.Instance.Finish();

    private static PlayerOptReplayData ReadRecord(string data) => PlayerOptJson.Read(File.ReadAllText(RecordFiles(data).Single()));

    /// <summary>
    /// Takes the record folder written last, since older ones may lie beside it, and gives nothing
    /// if there is none. ReadRecord then fails unless that folder holds exactly one file.
    /// </summary>
    private static IEnumerable<string> RecordFiles(string data) =>
        Directory.GetDirectories(data, "Record_*_Classic", SearchOption.AllDirectories).MaxBy(Directory.GetLastWriteTimeUtc) is { } latest ? Directory.GetFiles(latest) : [];

    private static void CopyAll(string from, string to)
    {
        // Lock files belong to the game that is still running, so they are left out. File.Copy
        // does not overwrite, so the target must be a new folder, which the numbers of the kills
        // ensure.
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith(".lock", StringComparison.Ordinal)))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
