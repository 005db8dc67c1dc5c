using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Lumaret.Engine;

/// <summary>One bundle of files, as a manifest lists it.</summary>
public sealed record BundleManifestInfo
{
    /// <summary>Names it on the server, and for people.</summary>
    public string BundleName { get; init; } = "";

    /// <summary>In bytes.</summary>
    public long Length { get; init; }

    /// <summary>The MD5 of the file as 32 small hexadecimal digits. Bundles with the same one are the same.</summary>
    public string Hash { get; init; } = "";

    /// <summary>The version of the game that it was published for.</summary>
    public string VersionName { get; init; } = "";

    /// <summary>The number of the publication it is in.</summary>
    public int VersionCode { get; init; }

    /// <summary>Whether these bytes are what was published.</summary>
    public bool Is(ReadOnlySpan<byte> file) => file.Length == Length && Md5.Of(file) == Hash;
}

/// <summary>A list of bundles that belong together: a publication, those that a game has in force, or what its own files make.</summary>
public sealed partial record ResourceToolsManifest
{
    /// <summary>So many trials are enough. The first time something else may have ended it, such as a computer that was switched off.</summary>
    public const int MostTrials = 2;

    private static readonly JsonFiles Exact = new(new() { WriteIndented = true }); // names as they are written here
    private static readonly string Version = typeof(ResourceToolsManifest).Assembly.GetName().Version!.ToString(3);

    public string GameVersion { get; init; } = "";

    /// <summary>The number of the publication.</summary>
    public int ManifestVersion { get; init; }

    public List<BundleManifestInfo> Bundles { get; init; } = [];

    /// <summary>How often a game has begun to try these bundles out, or to play with them, and has not come to a good end.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int Trials { get; init; }

    /// <exception cref="JsonException">It is no list of bundles.</exception>
    public static ResourceToolsManifest Parse(string text) =>
        JsonSerializer.Deserialize(text, Exact.ResourceToolsManifest) is { Bundles: { } bundles } manifest
        && bundles.TrueForAll(static b => b is { BundleName: not null, Hash: not null, VersionName: not null, Length: >= 0 } && Hashes().IsMatch(b.Hash))
        && bundles.Sum(static b => b.Length) <= AssetFiles.MostBytes
            ? manifest
            : throw new JsonException("This is no list of bundles, or they are too large.");

    /// <summary>Reads a list that this version of the game has saved. What another one has tried may not fit this one.</summary>
    /// <returns>Null when there is none.</returns>
    public static ResourceToolsManifest? Load(string file) => File.Exists(file) && Parse(File.ReadAllText(file)) is var saved && saved.GameVersion == Version ? saved : null;

    /// <summary>Saves the list for this version of the game. Until it is whole, the one before stays.</summary>
    public void Save(string file)
    {
        using (var stream = File.Create(file + ".new"))
        {
            stream.Write((this with { GameVersion = Version }).ToJson());
            stream.Flush(flushToDisk: true);
        }
        File.Move(file + ".new", file, overwrite: true);
    }

    public byte[] ToJson() => JsonSerializer.SerializeToUtf8Bytes(this, Exact.ResourceToolsManifest);

    public bool HasSameBundles(ResourceToolsManifest other) => Bundles.Select(static b => b.Hash).ToHashSet().SetEquals(other.Bundles.Select(static b => b.Hash));

    // They name files of the player's, so nothing else may stand there.
    [GeneratedRegex("^[0-9a-f]{32}\\z")]
    private static partial Regex Hashes();
}
