using Lumaret.Platform;

namespace Lumaret.Network;

/// <summary>The game reads its assets from their folder, so there are no bundles to wait for.</summary>
public sealed class AssetBundleComponent
{
    /// <summary>Whether the bundles on the device are loaded; else the callback tells when.</summary>
    public bool IfLoadBundleComplete(Action callback) => true;
}

public static class AssetBundleService
{
    extension(GameEntry)
    {
        public static AssetBundleComponent AssetBundle => Host.Current.Single<AssetBundleComponent>();
    }
}
