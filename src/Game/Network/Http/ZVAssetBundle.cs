using Lumaret.Foundation.Runtime;

namespace Lumaret.Network;

/// <summary>The files of a bundle by their names, once they are read.</summary>
/// <param name="hashCode">The server's mark (ETag) of the download.</param>
public sealed class ZVAssetBundle(string hashCode) : AsyncCompletionSource<Dictionary<string, byte[]>>
{
    public string HashCode => hashCode;

    internal async Task Load(string path)
    {
        try
        {
            Done(AssetFiles.Unpack(await File.ReadAllBytesAsync(path).ConfigureAwait(false)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            SetError(e.Message);
        }
    }
}

/// <summary>Reads each bundle once, and again when another has been downloaded to its place.</summary>
public sealed class AssetBundleCache : Singleton<AssetBundleCache>
{
    private readonly Dictionary<string, ZVAssetBundle> bundles = [];

    /// <summary>Ends when the bundle is read.</summary>
    /// <exception cref="InvalidDataException">It cannot be.</exception>
    public async Task<ZVAssetBundle> Load(string path, string hashCode)
    {
        ZVAssetBundle? bundle;
        lock (bundles)
            if (!bundles.TryGetValue(path, out bundle) || bundle.HashCode != hashCode || hashCode == "" || bundle.Error != "")
            {
                bundles[path] = bundle = new ZVAssetBundle(hashCode);
                _ = bundle.Load(path);
            }
        await bundle;
        return bundle.Error == "" ? bundle : throw new InvalidDataException(bundle.Error);
    }
}
