namespace Lumaret.Platform;

/// <summary>What reports ask of the configuration.</summary>
public sealed class RemoteConfigManager : SingletonScript<RemoteConfigManager>
{
    /// <summary>Whether each placement is reported.</summary>
    public bool GetPutBlockReport() => PlatformBridge.getConfigBoolean("Application.ESReport.PutBlockReport", false);

    /// <summary>The weapons whose every offer is reported.</summary>
    public int[] GetRefreshReportWeapon() =>
        ArrayTools.SplitStringToIntArray(PlatformBridge.getConfigString("Application.ESReport.RefreshReport", ""), ',');
}
