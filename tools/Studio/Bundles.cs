using System.IO.Compression;
using System.Security.Cryptography;
using Lumaret.Network;
using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>Makes bundles of the game's files: one for each folder directly below the asset folder.</summary>
public static class Bundles
{
    // Any will do, as long as the same files make the same bundle each time.
    private static readonly DateTimeOffset Date = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Tells a published game which bundles its own files would make, so that it fetches only others.</summary>
    public static void Describe(string assets)
    {
        var own = new ResourceToolsManifest { GameVersion = PlatformBridge.GetAppVersionName(), Bundles = [.. Make(assets, number: 0).Select(static made => made.Bundle)] };
        File.WriteAllBytes(Path.Combine(assets, AssetFiles.PackageManifest), own.ToJson());
    }

    /// <summary>Adds a publication to the folder of a content server. Games see it once it is whole.</summary>
    /// <returns>Its folder.</returns>
    public static string Publish(string assets, string server)
    {
        string version = PlatformBridge.GetAppVersionName(), folder = Path.Combine(server, "Android", version), newest = Path.Combine(folder, "Version.txt");
        int number = 1 + (File.Exists(newest) ? RecordJson.ReadSome<AssetBundlesVersion>(File.ReadAllText(newest)).ManifestVersion : 0);
        string publication = Path.Combine(folder, AssetBundlesVersion.FolderOf(version, number));
        var manifest = new ResourceToolsManifest { GameVersion = version, ManifestVersion = number };
        var made = Make(assets, number).ToList();
        AssetFiles.Unpack(made.Select(static one => one.Bytes)); // throws what is too large for every game
        Directory.CreateDirectory(publication);
        foreach (var (bundle, bytes) in made)
        {
            File.WriteAllBytes(Path.Combine(publication, bundle.BundleName), bytes);
            manifest.Bundles.Add(bundle);
        }
        File.WriteAllBytes(Path.Combine(publication, "AssetManifest.json"), manifest.ToJson());
        File.WriteAllText(newest + ".new", RecordJson.Write(new AssetBundlesVersion { AppVersion = version, ManifestVersion = number }));
        File.Move(newest + ".new", newest, overwrite: true);
        return publication;
    }

    /// <summary>The bytes of a table that designers have written as text.</summary>
    public static byte[] PackTable(string text)
    {
        var rowClass = DataTableExtension.RowClassOf(Path.GetFileNameWithoutExtension(text)) ?? throw new InvalidDataException($"{text} is no table that the game knows.");
        return DataTables.Pack(rowClass, File.ReadAllText(text));
    }

    private static IEnumerable<(BundleManifestInfo Bundle, byte[] Bytes)> Make(string assets, int number)
    {
        foreach (string folder in Directory.GetDirectories(assets).Order(StringComparer.Ordinal))
        {
            byte[] bytes = Zip(assets, folder);
            string name = Path.GetFileName(folder);
            yield return (new BundleManifestInfo
            {
                BundleName = name == "RazazorArov" ? "razazorarov_remote_config" : name, // by which the journey hears of it
                Length = bytes.Length,
                Hash = Convert.ToHexStringLower(MD5.HashData(bytes)),
                VersionName = PlatformBridge.GetAppVersionName(),
                VersionCode = number,
            }, bytes);
        }
    }

    private static byte[] Zip(string assets, string folder)
    {
        var bundle = new MemoryStream();
        using (var zip = new ZipArchive(bundle, ZipArchiveMode.Create))
            foreach (var (name, path) in Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
                .Select(path => (Name: Path.GetRelativePath(assets, path).Replace('\\', '/'), path)).OrderBy(static file => file.Name, StringComparer.Ordinal))
            {
                if (name == "config/remote.json")
                    continue; // it names the server
                bool isTable = name.StartsWith("tables/", StringComparison.Ordinal) && name.EndsWith(".txt", StringComparison.Ordinal);
                var entry = zip.CreateEntry(isTable ? Path.ChangeExtension(name, ".bytes") : name);
                entry.LastWriteTime = Date;
                using var content = entry.Open();
                content.Write(isTable ? PackTable(path) : File.ReadAllBytes(path)); // a text would hide behind the game's own bytes
            }
        return bundle.ToArray();
    }
}
