namespace Lumaret.Network;

/// <summary>What a bundle holds, by the names of its files.</summary>
/// <param name="HashCode">The server's mark (ETag) of the download.</param>
public sealed record ZVAssetBundle(string HashCode, IReadOnlyDictionary<string, byte[]> Result);

/// <summary>Reads each bundle once, and again when another has been downloaded to its place.</summary>
public sealed class AssetBundleCache : Singleton<AssetBundleCache>
{
    private readonly Dictionary<string, (string HashCode, Task<ZVAssetBundle> Bundle)> bundles = [];

    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public Task<ZVAssetBundle> Load(string path, string hashCode)
    {
        lock (bundles)
        {
            if (!bundles.TryGetValue(path, out var known) || known.HashCode != hashCode || hashCode == "" || known.Bundle.IsFaulted)
                bundles[path] = known = (hashCode, Read(path, hashCode));
            return known.Bundle;
        }
    }

    private static async Task<ZVAssetBundle> Read(string path, string hashCode) =>
        new(hashCode, AssetFiles.Unpack(await File.ReadAllBytesAsync(path).ConfigureAwait(false)));
}
