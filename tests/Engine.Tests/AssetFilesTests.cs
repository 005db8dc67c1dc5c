/*
 * Checks how downloaded bundles lie over the game's own asset folder: when they count at all, what
 * a running game takes from them, and which of two sounds of one name wins. Each test writes the
 * folder's files and those under "zip" into a temporary folder, then Bundle packs the latter and
 * puts the archive into Downloads under its hash. The texts differ between the two sources, so the
 * text that is read tells where it came from.
 */
using System.IO.Compression;
using Lumaret.Engine.Sound;
using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Tests;

public sealed class AssetFilesTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    private string Assets => Path.Combine(folder.Path, "Assets");

    private string Downloads => Path.Combine(folder.Path, "AssetBundles");

    /// <summary>
    /// The test runner makes a new instance for each test and each row of data, so every case
    /// starts with an empty folder.
    /// </summary>
    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("", "new only-new")]
    [InlineData("a developer's game", "old")] // an edited file must be seen
    [InlineData("tried by another version", "old")]
    [InlineData("a bundle is gone", "old")]
    [InlineData("a bundle is cut short", "old")]
    [InlineData("a bit in a bundle has flipped", "old")] // the zip reader would not see it
    [InlineData("a bundle unpacks to 70 MB", "old")]
    [InlineData("a bundle has 10001 files", "old")] // a million would take 700 MB, and 7 s at each start
    [InlineData("they have ended the last start", "new only-new")]
    [InlineData("they have ended the last two starts", "old")]
    [InlineData("the list is a login page", "old")]
    [InlineData("the list is empty", "old")]
    [InlineData("the list names no hash", "old")]
    public void Bundles_in_force_lie_over_the_folder_all_or_none(string damage, string expected)
    {
        // The folder has only a.json, so "old" alone also proves that b.json is not seen: a
        // refused bundle leaves nothing behind.
        folder.Write("Assets/AssetManifest.json", "{}");
        folder.Write("Assets/config/a.json", "old");
        folder.Write("zip/config/a.json", "new");
        folder.Write("zip/config/b.json", "only-new");
        // 70 << 20 is 73,400,320 blanks, which pack into a small archive, so the size shows only
        // in what it unpacks to.
        if (damage == "a bundle unpacks to 70 MB")
            folder.Write("zip/large", new string(' ', 70 << 20));
        // The condition holds for one case only. Its 9999 empty files and the two in config make
        // 10001.
        for (int file = 0; damage == "a bundle has 10001 files" && file < 9999; file++)
            folder.Write($"zip/{file}", "");
        var published = Bundle();
        string bundle = Path.Combine(Downloads, published.Hash), list = Path.Combine(Downloads, "CacheBundles.json");
        // Saved before the switch, because several cases damage the finished list or the bundle
        // that it names.
        new ResourceToolsManifest { Bundles = [published] }.Save(list);
        switch (damage)
        {
            case "a developer's game": File.Delete(Path.Combine(Assets, "AssetManifest.json")); break;
            // Puts a 9 before the version, so the list names another one. The search text must
            // match what Save writes, blank included; otherwise nothing is replaced and the case
            // fails.
            case "tried by another version": File.WriteAllText(list, File.ReadAllText(list).Replace("\"GameVersion\": \"", "\"GameVersion\": \"9")); break;
            case "a bundle is gone": File.Delete(bundle); break;
            // A zip ends with a record of at least 22 bytes that leads to its table of contents,
            // and 40 bytes take all of it away.
            case "a bundle is cut short": File.WriteAllBytes(bundle, File.ReadAllBytes(bundle)[..^40]); break;
            case "a bit in a bundle has flipped":
                byte[] zip = File.ReadAllBytes(bundle);
                // The first "a.json" stands in the entry's own header, before its data. One bit is
                // flipped two bytes behind the name, so the length stays right while the hash no
                // longer fits.
                zip[zip.AsSpan().IndexOf("a.json"u8) + "a.json".Length + 1] ^= 4;
                File.WriteAllBytes(bundle, zip);
                break;
            case "they have ended the last start": Start(isGood: false); break;
            // A bad, a good and two bad starts, in this order, so the last two failures follow
            // each other directly.
            case "they have ended the last two starts": Array.ForEach([false, true, false, false], Start); break;
            case "the list is a login page": File.WriteAllText(list, "<html>"); break;
            case "the list is empty": File.WriteAllText(list, ""); break;
            // The altered name still leads to the same intact file when joined to Downloads, so
            // the case can pass only if the form of the name is refused.
            case "the list names no hash": File.WriteAllText(list, File.ReadAllText(list).Replace(published.Hash, "../AssetBundles/" + published.Hash)); break;
        }
        // Made after the damage, as at the next start of the game.
        var files = new AssetFiles(Assets, Downloads);
        Assert.Equal(expected, string.Join(' ', files.Names("config", ".json").Select(name => files.Text($"config/{name}.json"))));
    }

    [Fact]
    public void A_running_game_reads_new_texts_but_keeps_its_look()
    {
        folder.Write("Assets/AssetManifest.json", "{}");
        folder.Write("Assets/config/level.json", "old");
        folder.Write("Assets/templates/box.xml", "<Object name='old' />");
        folder.Write("zip/config/level.json", "new");
        folder.Write("zip/templates/box.xml", "<Object name='new' />");
        folder.Write("zip/templates/island.xml", "<Object name='island' />");
        folder.Write("zip/AssetManifest.json", "new"); // says which game this is
        folder.Write("zip/config/remote.json", "new"); // and this whom it talks to
        // The host starts before the bundle exists, so it begins with the folder's files; the next
        // line brings the bundle into the running game.
        using var host = new HeadlessHost(new HostSetup { AssetFolder = Assets, DataFolder = folder.Path });
        host.Assets.Newest = host.Assets.Newest.With(new() { Bundles = [Bundle()] });
        Assert.Equal("{}", host.Assets.Newest.Text("AssetManifest.json"));
        Assert.False(host.Assets.Newest.Has("config/remote.json"));
        Assert.Equal("new", host.Resources.Get<string>("Assets/GameMain/Configs/level.json"));
        // Both places have a box, and the old one stays; the island below is only in the bundle
        // and is found there.
        Assert.Equal("old", host.Resources.Get<Template>("Assets/GameBuild/Prefab/box.prefab").Place(host.Root).Name);
        Assert.Equal("island", host.Resources.Get<Template>("Assets/GameBuild/Prefab/island.prefab").Place(host.Root).Name);
    }

    [Fact]
    public async Task A_sound_that_newer_content_has_moved_to_another_file_is_the_newer_one()
    {
        folder.Write("Assets/AssetManifest.json", "{}");
        folder.Write("Assets/sounds/sounds.json", """{ "instruments": {}, "sounds": {} }""");
        folder.Write("Assets/sounds/islands.loops.json", Loop("0.2"));
        folder.Write("zip/sounds/places.loops.json", Loop("0.1"));
        // The two files have different names, so neither hides the other and both define "surf".
        // Assert.Fail receives the bank's complaints, so any of them ends the test.
        var bank = new SoundBank(new AssetFiles(Assets, Downloads).With(new() { Bundles = [Bundle()] }), Assert.Fail);
        // Samples divided by the rate give seconds: 0.1 is the bundle's loop, 0.2 would be the
        // folder's.
        Assert.Equal(0.1, (await bank.Get("surf"))!.Length / (double)SoundWave.Rate, precision: 3);

        static string Loop(string seconds) =>
            $$"""{ "instruments": { "pipe": { "hold": 0.05 } }, "sounds": { "surf": { "loop": {{seconds}}, "parts": [{ "instrument": "pipe", "notes": "A5" }] } } }""";
    }

    private void Start(bool isGood)
    {
        var files = new AssetFiles(Assets, Downloads);
        // A start is noted as bad first and as good only afterwards, so one that ends in between
        // remains a bad one.
        files.NoteStart(isGood: false);
        if (isGood)
            files.NoteStart(isGood: true);
    }

    /// <summary>Makes a bundle of the folder "zip", as it lies in a player's folder.</summary>
    private BundleManifestInfo Bundle()
    {
        // Lies beside "zip", not in it, so the archive does not take in itself. It gets its final
        // name last, because the hash needs the finished bytes.
        string made = Path.Combine(folder.Path, "made");
        // Without the base directory the entries begin with "config/" and the like, the same paths
        // as below Assets.
        ZipFile.CreateFromDirectory(Path.Combine(folder.Path, "zip"), made, CompressionLevel.Fastest, includeBaseDirectory: false);
        byte[] bytes = File.ReadAllBytes(made);
        var bundle = new BundleManifestInfo { BundleName = "config", Length = bytes.Length, Hash = Md5.Of(bytes) };
        Directory.CreateDirectory(Downloads);
        File.Move(made, Path.Combine(Downloads, bundle.Hash));
        return bundle;
    }
}
