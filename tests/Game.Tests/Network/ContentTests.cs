using System.Collections.Concurrent;
using Lumaret.Engine.Drawing;
using Lumaret.Network;
using Lumaret.Pack;
using Lumaret.Platform;
using Lumaret.Startup;
using Microsoft.AspNetCore.Http;

namespace Lumaret.Tests.Network;

/// <summary>A published game and a content server.</summary>
public sealed class ContentTests : IAsyncLifetime
{
    private const string Level = "Assets/RazazorArov/Remote/Config/Level.json", Picture = "blocks/block";

    private readonly TemporaryFolder folder = new();
    private readonly ConcurrentQueue<string> fetched = [];
    private TestServer server = null!;

    /// <summary>Given in place of files whose address contains the key.</summary>
    private (string Part, string Page) instead = ("none", "");

    private string Game => Path.Combine(folder.Path, "game");

    /// <summary>What the designers have by now.</summary>
    private string Newer => Path.Combine(folder.Path, "newer");

    private string Content => Path.Combine(folder.Path, "content");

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
            File.WriteAllText(picture, File.ReadAllText(picture).Replace("viewBox=\"0 0 ", "viewBox=\"0 0 1"));
            folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
            Bundles.Publish(Newer, Content);
            float width = host.Assets.Get<Sprite>(Picture).Size.X;
            Update(host);
            Assert.Equal(["AssetManifest.json", "Version.txt", "art", "razazorarov_remote_config"], Fetched().Order(StringComparer.Ordinal));
            Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
            Assert.Equal(1, events);
            Assert.Equal(width, host.Assets.Get<Sprite>(Picture + "@1").Size.X); // nothing new beside what is on the screen
        }
        using var next = Start();
        Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
        Assert.True(next.Assets.Get<Sprite>(Picture).Size.X > 1000);
        Update(next);
        Assert.Equal(["Version.txt"], Fetched());
    }

    [Fact]
    public void What_is_published_no_more_gives_way_to_the_games_own_files()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        ExpectNew();
        string downloads = Path.Combine(folder.Path, "data", "AssetBundles");
        foreach (string file in Directory.GetFiles(downloads))
            File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None).Dispose(); // nobody holds it, or it could not be deleted everywhere

        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "old");
        Bundles.Publish(Newer, Content);
        ExpectOld();
        Assert.Equal(["CacheBundles.json"], Directory.GetFiles(downloads).Select(Path.GetFileName));
    }

    [Fact]
    public void A_login_page_in_place_of_any_file_harms_nobody()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        Bundles.Publish(Newer, Content);
        foreach (string part in new[] { "Version.txt", "AssetManifest.json", "razazorarov_remote_config" })
        {
            instead = (part, "<html>Log in</html>");
            ExpectOld();
        }
        instead = ("none", "");
        ExpectNew();
        using var next = Start();
        Assert.Equal(1, next.Store.Get(next.Assets.Newest.Bundles.Bundles.Single().Hash, 0)); // how often the bundle has failed
    }

    [Fact]
    public void A_file_that_the_game_cannot_use_keeps_its_whole_publication_away()
    {
        folder.Write("newer/RazazorArov/Remote/Config/Level.json", "new");
        foreach (var (sound, bad, text) in new[]
        {
            ("templates/forms/MsgTip.xml", "templates/forms/MsgTip.xml", "<Object><Image sprite='is/missing' /></Object>"),
            ("config/difficulty_drama.json", "config/difficulty_drama.json", "{}"), // no round can begin with it
            ("tables/UIForm.txt", "tables/UIForm.bytes", "from another version of the program"),
        })
        {
            string kept = File.ReadAllText(Path.Combine(Newer, sound));
            File.Delete(Path.Combine(Newer, sound));
            folder.Write($"newer/{bad}", text);
            Bundles.Publish(Newer, Content);
            ExpectOld();
            File.Delete(Path.Combine(Newer, bad));
            folder.Write($"newer/{sound}", kept);
        }
        Bundles.Publish(Newer, Content);
        ExpectNew();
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

    private void ExpectNew()
    {
        using var host = Start();
        Update(host);
        Assert.Equal("new", GameEntry.AssetBundle.LoadAsset<string>(Level));
    }

    private HeadlessHost Start()
    {
        var host = new HeadlessHost(LumaretGame.Setup with { AssetFolder = Game, DataFolder = Path.Combine(folder.Path, "data") });
        LumaretGame.Start(host);
        host.Run(0.5f);
        return host;
    }

    private void Update(HeadlessHost host)
    {
        fetched.Clear();
        var update = Task.Run(new ResourceToolsUpdater(host, server.Url, LumaretGame.Try).Run);
        Assert.True(SpinWait.SpinUntil(() => update.IsCompleted, TimeSpan.FromSeconds(60)));
        host.Step();
        host.Step(); // the event comes a frame after the files
    }

    private IEnumerable<string> Fetched() => fetched.Select(static path => path[(path.LastIndexOf('/') + 1)..]);

    private async Task Answer(HttpContext context)
    {
        string path = context.Request.Path.Value!, file = Content + path;
        fetched.Enqueue(path);
        if (path.Contains(instead.Part))
            await context.Response.WriteAsync(instead.Page);
        else if (File.Exists(file))
            await context.Response.SendFileAsync(file);
        else
            context.Response.StatusCode = 404;
    }
}
