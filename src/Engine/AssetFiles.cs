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

    /// <summary>What another version has tried may not fit this one.</summary>
    private static readonly string Version = typeof(AssetFiles).Assembly.GetName().Version!.ToString(3);

    private readonly string folder;
    private readonly Lazy<(ResourceToolsManifest Bundles, Dictionary<string, byte[]?> Files)> list; // null: it lies in the folder

    /// <param name="downloads">Where the bundles lie; null for none.</param>
    public AssetFiles(string folder, string? downloads = null)
    {
        (this.folder, Downloads) = (folder, downloads != null && File.Exists(Path.Combine(folder, PackageManifest)) ? downloads : null);
        list = new(ListThoseInForce);
    }

    private AssetFiles(string folder, string downloads, ResourceToolsManifest bundles)
    {
        (this.folder, Downloads) = (folder, downloads);
        var files = List(bundles);
        list = new((bundles, files));
    }

    /// <summary>Where bundles lie, each named by its hash. Null where none may be used.</summary>
    public string? Downloads { get; }

    /// <summary>The bundles over the folder.</summary>
    public ResourceToolsManifest Bundles => list.Value.Bundles;

    /// <summary>The same folder with other bundles over it.</summary>
    /// <exception cref="IOException">One of them is not there.</exception>
    /// <exception cref="InvalidDataException">One of them is no zip file.</exception>
    public AssetFiles With(ResourceToolsManifest bundles) => new(folder, Downloads ?? throw new InvalidOperationException("This game uses no bundles."), bundles);

    /// <summary>Lets the next start find these bundles. Until the list is whole, it finds those before.</summary>
    public void PutInForce()
    {
        string file = Path.Combine(Downloads!, InForceFile), beside = file + ".new";
        using (var stream = File.Create(beside))
        {
            stream.Write((Bundles with { GameVersion = Version }).ToJson());
            stream.Flush(flushToDisk: true);
        }
        File.Move(beside, file, overwrite: true);
    }

    /// <summary>Whether a file is there, named with slashes from the asset folder on. Small and capital letters differ on every system.</summary>
    public bool Has(string file) => list.Value.Files.ContainsKey(file);

    public byte[] Bytes(string file)
    {
        string path = Path.Combine(folder, file);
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

    /// <summary>The files of a bundle.</summary>
    /// <exception cref="InvalidDataException">It is no zip file.</exception>
    public static Dictionary<string, byte[]> Unpack(byte[] bundle)
    {
        using var zip = new ZipArchive(new MemoryStream(bundle));
        var files = new Dictionary<string, byte[]>();
        foreach (var entry in zip.Entries)
        {
            using var content = entry.Open();
            content.ReadExactly(files[entry.FullName] = new byte[entry.Length]);
        }
        return files;
    }

    private (ResourceToolsManifest, Dictionary<string, byte[]?>) ListThoseInForce()
    {
        try
        {
            if (Downloads != null && Path.Combine(Downloads, InForceFile) is var file && File.Exists(file)
                && ResourceToolsManifest.Parse(File.ReadAllText(file)) is var bundles && bundles.GameVersion == Version)
                return (bundles, List(bundles));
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
        if (Directory.Exists(folder))
            foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                files.Add(Path.GetRelativePath(folder, path).Replace('\\', '/'), null);
        foreach (var bundle in bundles.Bundles) // each is read whole, so that a damaged one is found before anything of it is used
            foreach (var (name, bytes) in Unpack(File.ReadAllBytes(Path.Combine(Downloads!, bundle.Hash))))
                files[name] = bytes;
        return files;
    }
}
