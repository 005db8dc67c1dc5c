using System.Text.Json;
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
}

/// <summary>A list of bundles that belong together: a publication, those that a game has in force, or what its own files make.</summary>
public sealed partial record ResourceToolsManifest
{
    private static readonly JsonFiles Exact = new(new() { WriteIndented = true }); // names as they are written here

    public string GameVersion { get; init; } = "";

    /// <summary>The number of the publication.</summary>
    public int ManifestVersion { get; init; }

    public List<BundleManifestInfo> Bundles { get; init; } = [];

    /// <exception cref="JsonException">It is no list of bundles.</exception>
    public static ResourceToolsManifest Parse(string text) =>
        JsonSerializer.Deserialize(text, Exact.ResourceToolsManifest) is { Bundles: { } bundles } manifest && bundles.TrueForAll(static b => b?.Hash != null && Md5().IsMatch(b.Hash))
            ? manifest
            : throw new JsonException("This is no list of bundles.");

    public byte[] ToJson() => JsonSerializer.SerializeToUtf8Bytes(this, Exact.ResourceToolsManifest);

    // Hashes name files of the player's, so nothing else may stand there.
    [GeneratedRegex("^[0-9a-f]{32}\\z")]
    private static partial Regex Md5();
}
