namespace Lumaret.Network;

/// <summary>What a content server has for one version of the game: its file "Version.txt".</summary>
public sealed record AssetBundlesVersion
{
    public string AppVersion { get; init; } = "";

    /// <summary>The number of the newest publication.</summary>
    public int ManifestVersion { get; init; }

    /// <summary>The folder of a publication, beside "Version.txt".</summary>
    public static string FolderOf(string appVersion, int number) => $"{appVersion}_{number}";
}
