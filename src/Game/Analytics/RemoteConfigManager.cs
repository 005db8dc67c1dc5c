using Lumaret.Startup;

namespace Lumaret.Analytics;

/// <summary>Single settings from outside that reports and offers ask for.</summary>
public sealed class RemoteConfigManager : SingletonScript<RemoteConfigManager>
{
    /// <summary>The weapons whose every offer is reported.</summary>
    public int[] GetRefreshReportWeapon() => GetNumbers("Application.ESReport.RefreshReport");

    /// <summary>The shapes that some weapons must not use to fill gaps.</summary>
    public int[] GetClearReduceEdgeBlockId() => GetNumbers("Application.WeaponConfig.Weapon401Blocks");

    private static int[] GetNumbers(string key) => ArrayTools.SplitStringToIntArray(PlatformBridge.getConfigString(key, ""), ',');
}
