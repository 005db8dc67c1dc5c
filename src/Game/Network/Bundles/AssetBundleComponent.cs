using Lumaret.Platform;

namespace Lumaret.Network;

/// <summary>Content that may have been downloaded. Newer one is asked for while the player plays.</summary>
public sealed class AssetBundleComponent
{
    private const string ServerKey = "Application.Content.Server";

    // The game is busy with its first screen until then.
    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(3);

    /// <summary>Asks the content server for newer bundles a little later, where one is set. Called once the player sees the game.</summary>
    /// <param name="trial">Tells whether the game can be played with newer files.</param>
    public void Init(Func<AssetFiles, Task<bool>> trial)
    {
        var host = Host.Current;
        string server = PlatformBridge.getConfigString(ServerKey, "");
        if (server == "" || host.Assets.Newest.Downloads == null)
            return;
        if (Uri.TryCreate(server, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttps || (address.Scheme == Uri.UriSchemeHttp && address.IsLoopback)))
            _ = Task.Run(async () =>
            {
                await Task.Delay(Rest);
                await new ResourceToolsUpdater(host, server, trial).Run();
            });
        else
            Logging.LogError($"{ServerKey} is no address that can be trusted: {server}");
    }

    /// <summary>Whether the bundles on the device can be used. They are there from the first file on that the game reads.</summary>
    public bool IfLoadBundleComplete(Action callback) => true;

    public bool HasAsset(string name) => GameEntry.Resource.Has(name);

    /// <summary>Null when there is no such asset.</summary>
    public T? LoadAsset<T>(string name) where T : class => HasAsset(name) ? GameEntry.Resource.Get<T>(name) : null;

    /// <summary>Hands the asset over in a later frame. When there is none, the callback hears of it within this call.</summary>
    public void LoadAssetAsync<T>(string name, Action<bool, T?> callback) where T : class =>
        GameEntry.Resource.Load<T>(name, asset => callback(true, asset), _ => callback(false, null));
}

public static class AssetBundleService
{
    extension(GameEntry)
    {
        public static AssetBundleComponent AssetBundle => Host.Current.Single<AssetBundleComponent>();
    }
}
