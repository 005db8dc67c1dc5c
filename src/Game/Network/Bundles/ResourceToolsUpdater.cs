using Lumaret.Platform;

namespace Lumaret.Network;

/// <summary>
/// Brings newer bundles from a content server. They come in force together, once they have been tried out; until then, and
/// when anything goes wrong, the game goes on with what it has.
/// </summary>
/// <param name="trial">Tells whether the game can be played with the noted bundles over these files. It is asked on another thread.</param>
public sealed class ResourceToolsUpdater(Host host, string server, Func<AssetFiles, Task<bool>> trial)
{
    private const int DownloadsAtOnce = 10;
    private const int MostBytesOfList = 64 << 10; // enough for 300 bundles

    private readonly AssetFiles before = host.Assets.Newest;
    private readonly string downloads = host.Assets.Newest.Downloads!;

    /// <summary>In bytes, what a download leaves free on the disk: progress must be saved there, too.</summary>
    public long RoomToSpare { get; init; } = 64 << 20;

    /// <summary>Runs on another thread than the game, and never throws.</summary>
    public async Task Run()
    {
        try
        {
            string root = $"{server.TrimEnd('/')}/Android", version = $"{root}/{PlatformBridge.GetAppVersionName()}";
            if (await Read($"{version}/Version.txt", RecordJson.ReadSome<AssetBundlesVersion>) is { } newest
                && (newest.AppVersion, newest.ManifestVersion) != (before.Bundles.GameVersion, before.Bundles.ManifestVersion)
                && await Read($"{version}/{AssetBundlesVersion.FolderOf(newest.AppVersion, newest.ManifestVersion)}/AssetManifest.json", ResourceToolsManifest.Parse) is { } published)
                await Take(published, root);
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

    private async Task Take(ResourceToolsManifest published, string root)
    {
        var own = ResourceToolsManifest.Parse(before.Text(AssetFiles.PackageManifest)).Bundles.Select(static bundle => bundle.Hash).ToHashSet();
        var wanted = published with { Bundles = [.. published.Bundles.Where(bundle => !own.Contains(bundle.Hash))] };
        var note = new TrialNote(downloads);
        Directory.CreateDirectory(downloads);
        var inForce = await Bring(wanted, root, note);

        bool goesOn = !note.IsHopeless(wanted) && HasRoomFor(wanted); // the next start, with what has come so far
        List<BundleManifestInfo> needed = [.. inForce.Bundles.Bundles, .. goesOn ? wanted.Bundles : []];
        foreach (string file in Directory.GetFiles(downloads))
        {
            string name = Path.GetFileName(file);
            if (name is not (AssetFiles.InForceFile or TrialNote.FileName) && !needed.Exists(bundle => name.StartsWith(bundle.Hash, StringComparison.Ordinal)))
                File.Delete(file);
        }
    }

    /// <returns>The files that are in force now.</returns>
    private async Task<AssetFiles> Bring(ResourceToolsManifest wanted, string root, TrialNote note)
    {
        if (note.IsHopeless(wanted))
            return Stay("has been tried out before, and cannot be used");
        if (!HasRoomFor(wanted))
            return Stay("finds no room on the disk");
        bool isWhole = true;
        await Parallel.ForEachAsync(wanted.Bundles, new ParallelOptions { MaxDegreeOfParallelism = DownloadsAtOnce }, async (bundle, _) =>
        {
            if (!await Download(bundle, root))
                isWhole = false;
        });
        if (!isWhole)
            return Stay("has not come whole");
        if (!wanted.HasSameBundles(before.Bundles))
        {
            note.Begin(wanted);
            if (!await trial(before))
                return Stay(note.IsHopeless(wanted) ? "cannot be used" : "could not be tried out");
            note.Forget();
        }
        var files = before.With(wanted);
        files.PutInForce();
        host.Post(() => Use(files));
        Logging.Log($"The publication {wanted.ManifestVersion} is in force.");
        return files;

        AssetFiles Stay(string reason)
        {
            Logging.LogWarning($"The publication {wanted.ManifestVersion} {reason}.");
            return before;
        }
    }

    private bool HasRoomFor(ResourceToolsManifest wanted)
    {
        long needed = RoomToSpare + wanted.Bundles.Where(bundle => !File.Exists(FileOf(bundle))).Sum(static bundle => bundle.Length);
        try
        {
            return needed <= new DriveInfo(Path.GetFullPath(downloads)).AvailableFreeSpace;
        }
        catch (ArgumentException) // on Windows a folder in the network has no drive that could be asked
        {
            return true;
        }
    }

    private string FileOf(BundleManifestInfo bundle) => Path.Combine(downloads, bundle.Hash); // never its name, which could lead anywhere

    /// <returns>Whether the bundle is there as it was published.</returns>
    private async Task<bool> Download(BundleManifestInfo bundle, string root)
    {
        string file = FileOf(bundle);
        if (IsSound(file, bundle))
            return true;
        if (File.Exists(file))
            new ResumableFile(file).Discard(); // damaged since it came, which the server cannot know
        string url = $"{root}/{bundle.VersionName}/{AssetBundlesVersion.FolderOf(bundle.VersionName, bundle.VersionCode)}/{bundle.BundleName}";
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_FILE, url, file, bundle.BundleName, mostBytes: bundle.Length);
        (response.Data as IDisposable)?.Dispose();
        if (!response.IsSuccess)
            return false;
        bool isSound = IsSound(file, bundle);
        if (isSound)
            new ResumableFile(file).Forget(); // nobody goes on with it
        else
        {
            Logging.LogWarning($"The bundle {bundle.BundleName} did not come as it was published."); // but a network's login page, or a file that has changed since
            new ResumableFile(file).Discard();
        }
        return isSound;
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
