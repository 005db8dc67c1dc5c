using Lumaret.Platform;

namespace Lumaret.Network;

/// <summary>
/// Brings newer bundles from a content server. They come in force together, once they have been tried out; until then, and
/// when anything goes wrong, the game goes on with what it has.
/// </summary>
/// <param name="trial">Tells whether the game can be played with these files. It is asked on another thread.</param>
public sealed class ResourceToolsUpdater(Host host, string server, Func<AssetFiles, Task<bool>> trial)
{
    private const int DownloadsAtOnce = 10;
    private const int MostBytesOfList = 64 << 10; // enough for 300 bundles

    private readonly AssetFiles before = host.Assets.Newest;

    /// <summary>Runs on another thread than the game, and never throws.</summary>
    public async Task Run()
    {
        try
        {
            string root = $"{server.TrimEnd('/')}/Android", version = $"{root}/{PlatformBridge.GetAppVersionName()}";
            if (await Read($"{version}/Version.txt", RecordJson.ReadSome<AssetBundlesVersion>) is { } newest
                && (newest.AppVersion, newest.ManifestVersion) != (before.Bundles.GameVersion, before.Bundles.ManifestVersion)
                && await Read($"{version}/{AssetBundlesVersion.FolderOf(newest.AppVersion, newest.ManifestVersion)}/AssetManifest.json", ResourceToolsManifest.Parse) is { } published)
                await Bring(published, root);
        }
        catch (Exception e) // a network, a disk and the files of others fail in many ways
        {
            Logging.LogError($"The newer content cannot be used: {e.Message}");
        }
    }

    private static async Task<T?> Read<T>(string url, Func<string, T> parse) where T : class
    {
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, url, mostBytes: MostBytesOfList);
        return response.IsSuccess && RemoteText.TryParse(url, (string?)response.Data, parse, out var parsed) ? parsed : null;
    }

    private async Task Bring(ResourceToolsManifest published, string root)
    {
        var own = ResourceToolsManifest.Parse(before.Text(AssetFiles.PackageManifest)).Bundles.Select(static bundle => bundle.Hash).ToHashSet();
        var wanted = published with { Bundles = [.. published.Bundles.Where(bundle => !own.Contains(bundle.Hash))] };
        var note = new TrialNote(before.Downloads!);
        if (note.IsHopeless(wanted))
        {
            Logging.LogWarning($"The publication {published.ManifestVersion} has been tried out before, and cannot be used.");
            return;
        }
        Directory.CreateDirectory(before.Downloads!);
        bool isWhole = true;
        await Parallel.ForEachAsync(wanted.Bundles, new ParallelOptions { MaxDegreeOfParallelism = DownloadsAtOnce }, async (bundle, _) =>
        {
            if (!await Download(bundle, root))
                isWhole = false;
        });
        if (!isWhole)
            return; // the next start goes on from here
        var files = before.With(wanted);
        if (!wanted.HasSameBundles(before.Bundles))
        {
            note.Begin(wanted);
            if (!await trial(files))
                return;
        }
        files.PutInForce();
        host.Post(() => Use(files));
        foreach (string file in Directory.GetFiles(files.Downloads!))
            if (!wanted.Bundles.Exists(bundle => bundle.Hash == Path.GetFileName(file)) && Path.GetFileName(file) != AssetFiles.InForceFile)
                File.Delete(file);
    }

    /// <returns>Whether the bundle is there as it was published.</returns>
    private async Task<bool> Download(BundleManifestInfo bundle, string root)
    {
        string file = Path.Combine(before.Downloads!, bundle.Hash); // never its name, which could lead anywhere
        if (IsSound(file, bundle))
            return true;
        if (File.Exists(file))
            new ResumableFile(file).Discard(); // damaged since it came, which the server cannot know
        string url = $"{root}/{bundle.VersionName}/{AssetBundlesVersion.FolderOf(bundle.VersionName, bundle.VersionCode)}/{bundle.BundleName}";
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_FILE, url, file, bundle.BundleName, mostBytes: bundle.Length);
        (response.Data as IDisposable)?.Dispose();
        if (response.IsSuccess && IsSound(file, bundle))
            return true;
        if (response.IsSuccess) // but a network's login page, or a file that has changed since
        {
            Logging.LogWarning($"The bundle {bundle.BundleName} did not come as it was published.");
            new ResumableFile(file).Discard();
        }
        host.Post(() => host.Store.Set(bundle.Hash, host.Store.Get(bundle.Hash, 0) + 1)); // how often it has failed
        return false;
    }

    private static bool IsSound(string file, BundleManifestInfo bundle) =>
        new FileInfo(file) is { Exists: true } found && found.Length == bundle.Length && bundle.Is(File.ReadAllBytes(file));

    private void Use(AssetFiles files)
    {
        host.Assets.Newest = files;
        if (JourneyIn(before) != JourneyIn(files))
            host.Events.Fire(this, RefreshJourneyDataEvent.Create());
    }

    private static string? JourneyIn(AssetFiles files) =>
        files.Bundles.Bundles.Find(static bundle => bundle.BundleName.Contains("razazorarov_remote_config", StringComparison.Ordinal))?.Hash;
}
