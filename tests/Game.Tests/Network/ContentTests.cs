/*
 * Takes new game content all the way from publication to the running game. Bundles.Publish turns
 * the folder Newer into Content, a local server hands that out through Answer, and
 * ResourceToolsUpdater brings it into Downloads, where the next start finds it. Tests change
 * Newer, publish, and then call ExpectNew or ExpectOld, which start headless games and look at the
 * text of Level.json. The fields instead, isEndless, trial and roomToSpare set how server, trial
 * and disk behave, and must be set before the update they are meant for.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Lumaret.Engine.Drawing;
using Lumaret.Network;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;
using Microsoft.AspNetCore.Http;

namespace Lumaret.Tests.Network;

/// <summary>A published game and a content server.</summary>
public sealed class ContentTests : IAsyncLifetime
{
    /// <summary>
    /// Level is the name under which the game loads the file, while Picture has neither folder nor
    /// extension: on the disk it is art/blocks/block.svg.
    /// </summary>
    private const string Level = "Assets/RazazorArov/Remote/Config/Level.json", Picture = "blocks/block";

    private readonly TemporaryFolder folder = new();
    /// <summary>
    /// Paths asked for since the last Update began. The server adds to them from its own threads,
    /// hence the concurrent queue.
    /// </summary>
    private readonly ConcurrentQueue<string> fetched = [];
    private TestServer server = null!;

    /// <summary>Given in place of files whose address contains the key.</summary>
    private (string Part, string Page) instead = ("none", "");

    /// <summary>Whether that goes on until nobody listens any more.</summary>
    private bool isEndless;

    /// <summary>What a trial says.</summary>
    private Func<AssetFiles, bool> trial = static _ => true;

    /// <summary>
    /// Bytes that a download has to leave free on the disk; Update hands it to the updater. At 0
    /// nothing is held back.
    /// </summary>
    private long roomToSpare;

    private string Game => Path.Combine(folder.Path, "game");

    /// <summary>What the designers have by now.</summary>
    private string Newer => Path.Combine(folder.Path, "newer");

    private string Content => Path.Combine(folder.Path, "content");

    /// <summary>Where the player's bundles lie.</summary>
    private string Downloads => Path.Combine(folder.Path, "data", "AssetBundles");

    /// <summary>
    /// Builds two equal copies of the assets, whose Level.json is the plain word "old", so that a
    /// test can tell versions apart by one short text. Describe comes after that word is written,
    /// since a publication of equal content must later be recognised as nothing new.
    /// </summary>
    public async ValueTask InitializeAsync()
    {
        foreach (string file in Directory.EnumerateFiles(new HostSetup().AssetFolder, "*", SearchOption.AllDirectories).Where(static file => !file.EndsWith(".song.json"))) // music takes long
            foreach (string copy in new[] { Game, Newer })
            {
                string place = Path.Combine(copy, Path.GetRelativePath(new HostSetup().AssetFolder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(place)!);
                File.Copy(file, place);
            }
        folder.Write("game/RazazorArov/Remote/Config/Level.json", "old");
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "old");
        Bundles.Describe(Game);
        server = await TestServer.Start(Answer);
    }

    /// <summary>
    /// The server goes first, as it sends files out of the folder that is deleted next.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        await server.DisposeAsync();
        folder.Dispose();
    }

    [Fact]
    public void What_has_changed_is_fetched_levels_at_once_and_pictures_at_the_next_start()
    {
        using (var host = Start())
        {
            int events = 0;
            host.Events.Subscribe<RefreshJourneyDataEvent>((_, _) => events++);
            Bundles.Publish(Newer, Content);
            Update(host);
            Assert.Equal(["Version.txt", "AssetManifest.json"], Fetched()); // it has them all

            string picture = Path.Combine(Newer, "art", Picture + ".svg");
            // Puts a 1 before the width of the picture, so that 120 would become 1120. This is why
            // the next start can expect more than 1000.
            File.WriteAllText(picture, File.ReadAllText(picture).Replace("viewBox=\"0 0 ", "viewBox=\"0 0 1"));
            folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
            Bundles.Publish(Newer, Content);
            // Noted before the update, to show afterwards that the running game still draws the
            // old size.
            float width = host.Assets.Get<Sprite>(Picture).Size.X;
            Update(host);
            // Sorted because the order in which the two bundles arrive is not part of the promise;
            // ordinal order puts capitals first.
            Assert.Equal(["AssetManifest.json", "Version.txt", "art", "razazorarov_remote_config"], Fetched().Order(StringComparer.Ordinal));
            Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
            // One event for two updates: the first brought nothing new and raised none.
            Assert.Equal(1, events);
            Assert.Equal(width, host.Assets.Get<Sprite>(Picture + "@1").Size.X); // nothing new beside what is on the screen
        }
        using var next = Start();
        Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
        Assert.True(next.Assets.Get<Sprite>(Picture).Size.X > 1000);
        Update(next);
        // The version is the one already held, so not even the manifest is asked for.
        Assert.Equal(["Version.txt"], Fetched());
    }

    [Fact]
    public void What_is_published_no_more_gives_way_to_the_games_own_files()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        ExpectNew();
        // Opening with FileShare.None throws while another handle is open, so a bundle left open
        // by the disposed game would show here.
        foreach (string file in Directory.GetFiles(Downloads))
            File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose(); // nobody holds it, or it could not be deleted everywhere

        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "old");
        Bundles.Publish(Newer, Content);
        ExpectOld();
        // The bundle with the new level is gone from the disk too; only the list remains.
        Assert.Equal(["CacheBundles.json"], Directory.GetFiles(Downloads).Select(Path.GetFileName));
    }

    [Fact]
    public void A_login_page_in_place_of_any_file_harms_nobody()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        // One round for each stage of an update: version, manifest and bundle. In each the server
        // answers with status 200, so only the content can give the page away.
        foreach (string part in new[] { "Version.txt", "AssetManifest.json", "razazorarov_remote_config" })
        {
            instead = (part, "<html>Log in</html>");
            ExpectOld();
        }
        instead = ("none", "");
        ExpectNew();
        using var next = Start();
        Assert.False(next.Store.Has(next.Assets.Newest.Bundles.Bundles.Single().Hash)); // no trace of it is left among the player's values
    }

    [Fact]
    public void A_download_leaves_room_on_the_disk_and_nothing_of_what_does_not_fit()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        folder.Write("data/AssetBundles/0123456789abcdef0123456789abcdef.tmp.12985", "of a game that was killed");
        // More than a disk has free, so the download must be given up before anything is kept. The
        // leftover .tmp file of a killed game has to vanish as well.
        roomToSpare = long.MaxValue / 2;
        ExpectOld();
        Assert.Empty(Directory.GetFiles(Downloads));
        roomToSpare = 0;
        ExpectNew();
    }

    /// <summary>Only a window can show what the trial has not seen.</summary>
    [Fact]
    public void What_has_ended_two_starts_is_not_fetched_again()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "bad");
        Bundles.Publish(Newer, Content);
        using (var host = Start())
            Update(host);
        // Each turn makes a new AssetFiles, as a new process would, so the count of bad starts has
        // to be kept on the disk.
        for (int start = 0; start < 2; start++)
            new AssetFiles(Game, Downloads).NoteStart(isGood: false);
        ExpectOld();
        // These are the requests of the one update inside ExpectOld: the publication is looked at,
        // but its bundle is left where it is.
        Assert.Equal(["Version.txt", "AssetManifest.json"], Fetched());
        Assert.Equal(["CacheBundles.json"], Directory.GetFiles(Downloads).Select(Path.GetFileName));

        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        ExpectNew();
    }

    /// <summary>Once refused, or when it has ended two trials, a publication is left alone, and no bundle of it is fetched again.</summary>
    [Theory]
    [InlineData("refused", 1)]
    [InlineData("ended it", 2)]
    [InlineData("the player closed the game", 4)]
    public void What_the_game_cannot_use_is_not_tried_for_ever(string end, int expected)
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "bad");
        Bundles.Publish(Newer, Content);
        int trials = 0;
        // Plays the three ways a trial can end. Refuse settles the matter after one trial,
        // TakeBack makes the trial count for nothing, and with "ended it" the note stays as it is,
        // as after a crash, which is borne twice.
        trial = files =>
        {
            trials++;
            var note = new TrialNote(files.Downloads!);
            if (end == "refused")
                note.Refuse();
            else if (end != "ended it")
                note.TakeBack();
            return false;
        };
        // ExpectOld updates once, so four turns offer four chances of a trial; only a player who
        // closes the game each time uses them all.
        for (int start = 0; start < 4; start++)
            ExpectOld();
        Assert.Equal(expected, trials);
        Assert.Equal(end == "the player closed the game", Directory.GetFiles(Downloads).Any(static file => !file.EndsWith(".json"))); // another trial needs the bundles

        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        trial = static _ => true;
        ExpectNew();
    }

    [Fact]
    public void A_publication_that_cannot_be_used_leaves_the_one_in_force_alone()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        ExpectNew();
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "bad");
        Bundles.Publish(Newer, Content);
        // The trial alone turns this publication down; its files arrive whole. The first ExpectNew
        // covers the game that is running during the refusal, the second one that starts from what
        // is on the disk.
        trial = static _ => false;
        ExpectNew();
        ExpectNew(); // the next start finds it whole
    }

    /// <summary>The second game, as the player's one starts it.</summary>
    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public async Task A_trial_refuses_what_is_bad_and_counts_for_nothing_when_the_player_closes_the_game(bool closes, bool isHopeless)
    {
        // A template whose picture does not exist: the bundle is sound as a file, and only a game
        // that builds the form can find the fault.
        folder.Write("newer/templates/forms/MsgTip.xml", "<Object><Image sprite='is/missing' /></Object>");
        Bundles.Publish(Newer, Content);
        using (var host = Start())
            Update(host);
        var note = new TrialNote(Downloads);
        var bundles = new AssetFiles(Game, Downloads).Bundles;
        // Begin notes the trial before the process starts, as one that crashes could not do so
        // itself.
        note.Begin(bundles);
        // The child watches its standard input, whose end means that the player has closed the
        // game. It is redirected in both cases and stays open in the first, so that the trial can
        // run to its own verdict.
        using var process = Process.Start(new ProcessStartInfo("dotnet", [typeof(TrialProcess).Assembly.Location, TrialProcess.Word, Game, Downloads]) { RedirectStandardInput = true })!;
        if (closes)
            process.StandardInput.Close();
        await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        // The exit code is 1 either way, so only the note tells a refusal from a game that was
        // closed.
        Assert.Equal(1, process.ExitCode);
        Assert.Equal(isHopeless, note.IsHopeless(bundles));
        // Two trials without a verdict make a publication hopeless. Had the closed one been
        // counted, this would be the second.
        note.Begin(bundles);
        Assert.Equal(isHopeless, note.IsHopeless(bundles)); // the first trial has not been counted
    }

    /// <summary>Such a bit may stand in a template or a level, and the zip reader does not see it.</summary>
    [Fact]
    public void A_bundle_that_the_disk_has_damaged_is_left_out_and_fetched_anew()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        ExpectNew();
        string bundle = Directory.GetFiles(Downloads).Single(static file => !file.EndsWith(".json"));
        byte[] bytes = File.ReadAllBytes(bundle);
        // In a zip the packed data follows the entry's name, so this flips one bit in the second
        // byte after it. The length and the directory at the end stay as they were.
        bytes[bytes.AsSpan().IndexOf("Level.json"u8) + "Level.json".Length + 1] ^= 4; // in what is packed
        File.WriteAllBytes(bundle, bytes);
        using (Start())
            Assert.Equal("old", GameEntry.AssetBundle.LoadAsset<string>(Level));
        ExpectNew();
    }

    /// <summary>Each would fill the disk or the memory.</summary>
    [Theory]
    [InlineData("Version.txt")]
    [InlineData("AssetManifest.json")]
    [InlineData("razazorarov_remote_config")]
    public void Nothing_is_read_beyond_what_was_announced(string part)
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        (instead, isEndless) = ((part, new string(' ', 5 << 20)), true);
        ExpectOld(); // the update ends, as it hears no more than it has to
    }

    /// <summary>The game plays on with what it has, and begins again with it.</summary>
    private void ExpectOld()
    {
        using (var host = Start())
            Update(host);
        using var next = Start();
        Assert.Equal("old", GameEntry.AssetBundle.LoadAsset<string>(Level));
        Assert.IsType<ProcedureGuidanceGame>(next.Procedures.Current);
    }

    /// <summary>
    /// One start is enough here: a new level takes effect in the running game, without another
    /// start.
    /// </summary>
    private void ExpectNew()
    {
        using var host = Start();
        Update(host);
        Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
    }

    /// <summary>
    /// Starts the game on the same two folders each time, so what one game has downloaded is there
    /// for the next. An earlier host has to be disposed of first. Half a second of frames brings
    /// the game to its first procedure.
    /// </summary>
    private HeadlessHost Start()
    {
        var host = new HeadlessHost(LumaretGame.Setup with { AssetFolder = Game, DataFolder = Path.Combine(folder.Path, "data") });
        LumaretGame.Start(host);
        host.Run(0.5f);
        return host;
    }

    /// <summary>
    /// Runs one update to its end. It works on another thread while this one waits without stepping
    /// the host, so the update must not depend on frames; the steps afterwards deliver its event.
    /// </summary>
    private void Update(HeadlessHost host)
    {
        fetched.Clear();
        var update = Task.Run(new ResourceToolsUpdater(host, server.Url, files => Task.FromResult(trial(files))) { RoomToSpare = roomToSpare }.Run);
        Assert.True(SpinWait.SpinUntil(() => update.IsCompleted, TimeSpan.FromSeconds(60)));
        host.Step();
        host.Step(); // the event comes a frame after the files
    }

    private IEnumerable<string> Fetched() => fetched.Select(static path => path[(path.LastIndexOf('/') + 1)..]);

    /// <summary>
    /// Serves the published files, or the page in instead when the path contains its key. The
    /// default key "none" is there to match no path.
    /// </summary>
    private async Task Answer(HttpContext context)
    {
        string path = context.Request.Path.Value!, file = Content + path;
        fetched.Enqueue(path);
        if (path.Contains(instead.Part))
        {
            foreach (char[] piece in instead.Page.Chunk(1 << 20)) // some systems never take 5 MB at once
                await context.Response.WriteAsync(new string(piece));
            if (isEndless)
                await Task.Delay(Timeout.Infinite, context.RequestAborted).ContinueWith(static _ => { });
        }
        else if (File.Exists(file))
            await context.Response.SendFileAsync(file);
        else
            context.Response.StatusCode = 404;
    }
}
