namespace Lumaret.Platform;

/// <summary>Single settings from outside that reports and offers ask for.</summary>
public sealed class RemoteConfigManager : SingletonScript<RemoteConfigManager>
{
    /// <summary>Whether each placement is reported.</summary>
    public bool GetPutBlockReport() => PlatformBridge.getConfigBoolean("Application.ESReport.PutBlockReport", false);

    /// <summary>The weapons whose every offer is reported.</summary>
    public int[] GetRefreshReportWeapon() => GetNumbers("Application.ESReport.RefreshReport");

    /// <summary>The shapes that some weapons must not use to fill gaps.</summary>
    public int[] GetClearReduceEdgeBlockId() => GetNumbers("Application.WeaponConfig.Weapon401Blocks");

    /// <summary>How often a player is asked for a rating at most.</summary>
    public int GetRateCount() => PlatformBridge.getConfigInt("Application.Rate.count", 3);

    /// <summary>The rounds before the first time.</summary>
    public int GetRateFirstCount() => PlatformBridge.getConfigInt("Application.Rate.first", 3);

    /// <summary>The rounds between two times.</summary>
    public int GetRateInterval() => PlatformBridge.getConfigInt("Application.Rate.interval", 3);

    private static int[] GetNumbers(string key) => ArrayTools.SplitStringToIntArray(PlatformBridge.getConfigString(key, ""), ',');
}
