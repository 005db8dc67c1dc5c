/*
 * Runs dotnet publish for one system per test and checks what a player would find in the result.
 * Each test has its own temporary folder, with the published game, the build's by-products and the
 * saved data side by side in it. Publish must come first, as it fills the game folder and also
 * checks that the licences are complete. The Linux builds are then started on a virtual screen,
 * while those for Windows and the Mac are judged by their files alone.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Runtime.Versioning;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Lumaret.Engine;
using Lumaret.Studio;

namespace Lumaret.Window.Tests;

/// <summary>Publishes the game as the README says, but for the compiling ahead, which takes long and changes no file's place.</summary>
[Collection(nameof(WindowTests))] // the others measure how much of a processor the game takes
[SupportedOSPlatform("linux")]
public sealed class PublishTests : IDisposable
{
    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task On_Linux_the_program_lies_beside_its_icon_the_licences_and_one_folder()
    {
        // The whole list is compared, so a stray file fails as a missing one does. Ordinal order
        // puts capitals first, hence "lib" at the end.
        Assert.Equal(["Lumaret", "Lumaret.png", "THIRD-PARTY-NOTICES.txt", "lib"], await Publish("linux-x64"));
        using var desktop = new Desktop(720, 1080);
        using var game = new RunningGame(desktop, Path.Combine(folder.Path, "data"), program: Path.Combine(folder.Path, "game", "Lumaret"));
        await game.UntilPlayable();
        // Exit code 0 and nothing written to the error stream.
        Assert.Equal((0, ""), await game.Close());
    }

    /// <summary>No trial without a window finds all that can end a start, and a game that never starts cannot fetch anything better.</summary>
    [Fact]
    public async Task Downloads_that_end_two_starts_give_way_to_the_games_own_files()
    {
        await Publish("linux-x64");
        // RunningGame hands the data folder to the game as XDG_DATA_HOME, so downloads placed here
        // are the ones it finds.
        string downloads = Path.Combine(folder.Path, "data", "Lumaret", "AssetBundles"), inForce = Path.Combine(downloads, AssetFiles.InForceFile);
        Bundles.Describe(Path.Combine(folder.Path, "game", "lib", "Assets"));
        Directory.CreateDirectory(downloads);
        using var desktop = new Desktop(720, 1080);

        PutInForce("""<svg viewBox="0 0 9 9" />""");
        using (var sound = Start())
            await sound.UntilPlayable();
        // A start that became playable leaves no trial counted against the download.
        Assert.Equal(0, ResourceToolsManifest.Load(inForce)!.Trials);

        PutInForce("""<svg viewBox="0 0 9 9"><g"""); // is drawn after the first picture
        // Each start ends before the next begins, and nothing is put in force between them. The
        // third start therefore meets the same broken download and must get past it without help.
        for (int start = 0; start < 2; start++)
            using (var broken = Start())
                Assert.NotEqual(0, (await broken.Ended()).Code);
        using var game = Start();
        await game.UntilPlayable();

        void PutInForce(string field)
        {
            folder.Write("zip/art/board/field.svg", field);
            using var zip = new MemoryStream();
            ZipFile.CreateFromDirectory(Path.Combine(folder.Path, "zip"), zip);
            byte[] bundle = zip.ToArray();
            // The bundle is stored under its own hash, so the two pictures lie in different files
            // and the manifest, written last, names only the newer one.
            var published = new BundleManifestInfo { Length = bundle.Length, Hash = Md5.Of(bundle) };
            File.WriteAllBytes(Path.Combine(downloads, published.Hash), bundle);
            new ResourceToolsManifest { Bundles = [published] }.Save(inForce);
        }

        // The data folder is the same for each start, so what one start notes there is known to
        // the next.
        RunningGame Start() => new(desktop, Path.Combine(folder.Path, "data"), program: Path.Combine(folder.Path, "game", "Lumaret"));
    }

    [Fact]
    public async Task On_Windows_there_are_one_program_the_licences_and_one_folder()
    {
        Assert.Equal(["Lumaret.exe", "THIRD-PARTY-NOTICES.txt", "lib"], await Publish("win-x64"));
        // A second program within lib would not show in the list above.
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(folder.Path, "game", "lib"), "*.exe"));
    }

    [Fact]
    public async Task On_a_Mac_there_is_one_application()
    {
        Assert.Equal(["Lumaret.app"], await Publish("osx-arm64"));
        string contents = Path.Combine(folder.Path, "game", "Lumaret.app", "Contents");
        // A plist puts each value right behind its key, as in <key>A</key><string>B</string>,
        // which gives A = B. NextNode finds the value because loading drops the white space
        // between elements.
        var values = XDocument.Load(Path.Combine(contents, "Info.plist")).Descendants("key").ToDictionary(static key => key.Value, static key => ((XElement)key.NextNode!).Value);
        string program = Path.Combine(contents, "MacOS", values["CFBundleExecutable"]);
        // These four bytes open a 64-bit Mach-O program, so a build for another system would not
        // pass.
        Assert.Equal([0xCF, 0xFA, 0xED, 0xFE], File.ReadAllBytes(program)[..4]);
        // The right to execute is a matter of its own: a program with the right content but
        // without it could not be started.
        Assert.True(File.GetUnixFileMode(program).HasFlag(UnixFileMode.OtherExecute));
        Assert.Equal("icns"u8, File.ReadAllBytes(Path.Combine(contents, "Resources", values["CFBundleIconFile"]))[..4]);
        Assert.Equal(typeof(LumaretGame).Assembly.GetName().Version!.ToString(3), values["CFBundleShortVersionString"]);
    }

    /// <returns>What the player sees first.</returns>
    private async Task<IEnumerable<string>> Publish(string system)
    {
        string root = AppContext.BaseDirectory, game = Path.Combine(folder.Path, "game");
        // Climbs from the test's output folder to the one that holds the solution. Outside such a
        // tree the root becomes null in the end and Path.Combine throws.
        while (!File.Exists(Path.Combine(root, "Lumaret.slnx")))
            root = Path.GetDirectoryName(root)!;
        // What it builds on the way stays away from the tree, which may be built at the same time.
        using var publish = Process.Start("dotnet",
            ["publish", Path.Combine(root, "src", "Game"), "--self-contained", "-r", system, "-o", game, "--artifacts-path", Path.Combine(folder.Path, "built"), "-p:PublishReadyToRun=false", "-p:PublishTrimmed=false", "-v", "q"]);
        await publish.WaitForExitAsync(TestContext.Current.CancellationToken);
        Assert.Equal(0, publish.ExitCode);
        // Works in one direction: a library without a heading in the notices fails, a heading
        // without a library does not.
        Assert.Empty(Libraries(game).Except(Licensed(game))); // whose package brings no licence needs it in Licences.txt
        return Directory.EnumerateFileSystemEntries(game).Select(Path.GetFileName).Order(StringComparer.Ordinal)!;
    }

    /// <summary>
    /// Cuts the version off, so "Some.Library/1.2.3" gives "Some.Library", and takes the prefix
    /// from runtime packs. Entries of other types, such as projects, are passed over.
    /// </summary>
    private static IEnumerable<string> Libraries(string game) =>
        from library in JsonNode.Parse(Read(game, "Lumaret.deps.json"))!["libraries"]!.AsObject()
        where library.Value!["type"]!.ToString() is "package" or "runtimepack"
        select library.Key.Split('/')[0].Replace("runtimepack.", "");

    /// <returns>The libraries whose licence goes along.</returns>
    private static IEnumerable<string> Licensed(string game) =>
        Regex.Matches(Read(game, "THIRD-PARTY-NOTICES.txt"), "^==== (.+) ====$", RegexOptions.Multiline).SelectMany(static heading => heading.Groups[1].Value.Split(", "));

    /// <summary>
    /// Searches all folders, since the place differs by system: on a Mac everything lies within the
    /// application. Single throws if the file is missing or there twice.
    /// </summary>
    private static string Read(string game, string name) => File.ReadAllText(Directory.EnumerateFiles(game, name, SearchOption.AllDirectories).Single());
}
