using System.Security.Cryptography;
using Lumaret.Platform;

namespace Lumaret.Network;

/// <summary>
/// Brings newer bundles from a content server. They come in force together, once every file of the game has been read with
/// them and a round has begun; until then, and when anything goes wrong, the game goes on with what it has.
/// </summary>
/// <param name="play">Plays a little with the new files, and throws what goes wrong.</param>
public sealed class ResourceToolsUpdater(Host host, string server, Action<HeadlessHost> play)
{
    private const int DownloadsAtOnce = 10;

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
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, url);
        return response.IsSuccess && RemoteText.TryParse(url, (string?)response.Data, parse, out var parsed) ? parsed : null;
    }

    private async Task Bring(ResourceToolsManifest published, string root)
    {
        var own = ResourceToolsManifest.Parse(before.Text(AssetFiles.PackageManifest)).Bundles.Select(static bundle => bundle.Hash).ToHashSet();
        var wanted = published with { Bundles = [.. published.Bundles.Where(bundle => !own.Contains(bundle.Hash))] };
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
        if (!wanted.Bundles.Select(static bundle => bundle.Hash).ToHashSet().SetEquals(before.Bundles.Bundles.Select(static bundle => bundle.Hash)))
            Try(files);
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
        string url = $"{root}/{bundle.VersionName}/{AssetBundlesVersion.FolderOf(bundle.VersionName, bundle.VersionCode)}/{bundle.BundleName}";
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_FILE, url, file, bundle.BundleName);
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

    private static bool IsSound(string file, BundleManifestInfo bundle)
    {
        if (new FileInfo(file) is not { Exists: true } found || found.Length != bundle.Length)
            return false;
        using var content = found.OpenRead();
        return Convert.ToHexStringLower(MD5.HashData(content)) == bundle.Hash;
    }

    /// <summary>Reads everything and plays, in games that nobody sees, and throws what goes wrong there.</summary>
    private void Try(AssetFiles files)
    {
        var setup = new HostSetup { Files = files, Components = [typeof(ResourceToolsUpdater).Assembly], Seed = 1 };
        using (var game = new HeadlessHost(setup))
            play(game);
        using var host = new HeadlessHost(setup);
        host.Events.Subscribe<DataTableFailedEvent>(static (_, failed) => throw new InvalidDataException($"The table {failed.AssetName} cannot be read."));
        foreach (string table in files.Names("tables", ".bytes"))
            host.DataTables.LoadDataTable(table, AssetUtility.GetDataTableAsset(table));
        AssetTrial.Draw(host);
        if (files.Bundles.Bundles.Exists(static bundle => bundle.BundleName == "sounds"))
            AssetTrial.Play(files);
    }

    private void Use(AssetFiles files)
    {
        host.Assets.Newest = files;
        if (JourneyIn(before) != JourneyIn(files))
            host.Events.Fire(this, RefreshJourneyDataEvent.Create());
    }

    private static string? JourneyIn(AssetFiles files) =>
        files.Bundles.Bundles.Find(static bundle => bundle.BundleName.Contains("razazorarov_remote_config", StringComparison.Ordinal))?.Hash;
}
