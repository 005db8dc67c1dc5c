using System.IO.Compression;

namespace Lumaret.Engine;

/// <summary>
/// The game's files: those of the asset folder, and over them those of the bundles that have been downloaded. A bundle is a
/// zip file whose entries are named like our files. Any thread may read.
/// </summary>
public sealed class AssetFiles
{
    /// <summary>Says in a published game which bundles its own files make. A game without it is a developer's, whose files nothing may hide.</summary>
    public const string PackageManifest = "AssetManifest.json";

    /// <summary>Lists the bundles in force, beside them.</summary>
    public const string InForceFile = "CacheBundles.json";

    /// <summary>All bundles together, packed or unpacked. The game's own files take 3 MB.</summary>
    public const long MostBytes = 64 << 20;

    private const int MostFiles = 10_000; // the game's own are 550

    // They say which bundles the game has and whom it talks to, which is not for content to change.
    private static readonly string[] NeverFromBundles = [PackageManifest, "config/remote.json"];

    private readonly Lazy<(ResourceToolsManifest Bundles, Dictionary<string, byte[]?> Files)> list; // null: it lies in the folder

    /// <param name="downloads">Where the bundles lie; null for none.</param>
    public AssetFiles(string folder, string? downloads = null)
    {
        (Folder, Downloads) = (folder, downloads != null && File.Exists(Path.Combine(folder, PackageManifest)) ? downloads : null);
        list = new(ListThoseInForce);
    }

    private AssetFiles(string folder, string downloads, ResourceToolsManifest bundles)
    {
        (Folder, Downloads) = (folder, downloads);
        var files = List(bundles);
        list = new((bundles, files));
    }

    /// <summary>Where the game's own files lie.</summary>
    public string Folder { get; }

    /// <summary>Where bundles lie, each named by its hash. Null where none may be used.</summary>
    public string? Downloads { get; }

    /// <summary>The bundles over the folder.</summary>
    public ResourceToolsManifest Bundles => list.Value.Bundles;

    /// <summary>The same folder with other bundles over it.</summary>
    /// <exception cref="IOException">One of them is not there.</exception>
    /// <exception cref="InvalidDataException">One of them is not as it was published, is no zip file, or they are too large.</exception>
    public AssetFiles With(ResourceToolsManifest bundles) => new(Folder, Downloads ?? throw new InvalidOperationException("This game uses no bundles."), bundles);

    /// <summary>Lets the next start find these bundles.</summary>
    /// <param name="trials">How many starts in a row they have ended. After two the game's own files serve.</param>
    public void PutInForce(int trials = 0) => (Bundles with { Trials = trials }).Save(Path.Combine(Downloads!, InForceFile));

    /// <summary>Counts a start against the bundles in force, until it is known to go well.</summary>
    public void NoteStart(bool isGood)
    {
        if (Bundles.Bundles.Count == 0)
            return;
        try
        {
            PutInForce(isGood ? 0 : Bundles.Trials + 1);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Terminal.Print($"This start is not counted: {e.Message}");
        }
    }

    /// <summary>Whether a file is there, named with slashes from the asset folder on. Small and capital letters differ on every system.</summary>
    public bool Has(string file) => list.Value.Files.ContainsKey(file);

    /// <summary>Whether a file is there that comes from a bundle.</summary>
    public bool IsNewer(string file) => list.Value.Files.GetValueOrDefault(file) != null;

    public byte[] Bytes(string file)
    {
        string path = Path.Combine(Folder, file);
        return list.Value.Files.TryGetValue(file, out byte[]? bytes) ? bytes ?? File.ReadAllBytes(path) : throw new FileNotFoundException($"There is no file {path}.", path);
    }

    public string Text(string file)
    {
        using var text = new StreamReader(new MemoryStream(Bytes(file)));
        return text.ReadToEnd();
    }

    /// <summary>The names of all files below a folder that end in a certain way, without that ending.</summary>
    public IEnumerable<string> Names(string below, string ending) =>
        list.Value.Files.Keys.Where(file => file.StartsWith(below + '/', StringComparison.Ordinal) && file.EndsWith(ending, StringComparison.Ordinal))
            .Select(file => file[(below.Length + 1)..^ending.Length])
            .Order(StringComparer.Ordinal);

    /// <summary>The files of bundles, the last of which counts where several have the same.</summary>
    /// <exception cref="InvalidDataException">One of them is no zip file, or they are too large.</exception>
    public static Dictionary<string, byte[]> Unpack(params IEnumerable<byte[]> bundles)
    {
        var files = new Dictionary<string, byte[]>();
        long size = 0;
        int count = 0;
        foreach (byte[] bundle in bundles)
        {
            using var zip = new ZipArchive(new MemoryStream(bundle));
            size += zip.Entries.Sum(static entry => entry.Length);
            count += zip.Entries.Count;
            if (size > MostBytes || count > MostFiles)
                throw new InvalidDataException($"Unpacked they take more than {MostBytes >> 20} MB, or have more than {MostFiles} files.");
            foreach (var entry in zip.Entries)
            {
                using var content = entry.Open();
                content.ReadExactly(files[entry.FullName] = new byte[entry.Length]);
            }
        }
        return files;
    }

    private (ResourceToolsManifest, Dictionary<string, byte[]?>) ListThoseInForce()
    {
        try
        {
            if (Downloads != null && ResourceToolsManifest.Load(Path.Combine(Downloads, InForceFile)) is { } bundles)
                return bundles.Trials < ResourceToolsManifest.MostTrials ? (bundles, List(bundles)) : throw new InvalidDataException("They have ended the last starts.");
        }
        catch (Exception e) // a zip file that a disk has damaged fails in many ways
        {
            Terminal.Print($"The game begins without its downloads: {e.Message}"); // the next check fetches them again
        }
        return (new ResourceToolsManifest(), List(new ResourceToolsManifest()));
    }

    private Dictionary<string, byte[]?> List(ResourceToolsManifest bundles)
    {
        var files = new Dictionary<string, byte[]?>();
        if (Directory.Exists(Folder))
            foreach (string path in Directory.EnumerateFiles(Folder, "*", SearchOption.AllDirectories))
                files.Add(Path.GetRelativePath(Folder, path).Replace('\\', '/'), null);
        foreach (var (name, bytes) in Unpack(bundles.Bundles.Select(Read))) // all at once, so that a damaged one is found before anything is used
            if (!NeverFromBundles.Contains(name))
                files[name] = bytes;
        return files;
    }

    private byte[] Read(BundleManifestInfo bundle)
    {
        byte[] bytes = File.ReadAllBytes(Path.Combine(Downloads!, bundle.Hash));
        return bundle.Is(bytes) ? bytes : throw new InvalidDataException($"The bundle {bundle.BundleName} is damaged.");
    }
}
