namespace Lumaret.Platform;

/// <summary>Who plays and on what, read once at the start for all who report it.</summary>
public sealed class NativeDataManager : SingletonScript<NativeDataManager>
{
    private const string UserKey = "NativeDataManager_NewCustomerUserIdAndType";

    public string DeviceId { get; private set; } = "";

    public string AppVersionName { get; private set; } = "";

    /// <summary>The version as a number that grows: 1.2.3 is 10203.</summary>
    public int AppVersionCode { get; private set; }

    public string AppBundleId { get; private set; } = "";

    public string CountryCode { get; private set; } = "";

    public string OsVersion { get; private set; } = "";

    public string Cuid { get; private set; } = "";

    public string CuidType { get; private set; } = "";

    public int ActiveDay { get; private set; }

    public int LoginDay { get; private set; }

    public void Init()
    {
        DeviceId = PlatformBridge.getDeviceId();
        AppVersionName = PlatformBridge.GetAppVersionName();
        AppVersionCode = PlatformBridge.GetAppVersionCode();
        AppBundleId = PlatformBridge.GetAppBundleID();
        CountryCode = PlatformBridge.GetCountry();
        OsVersion = PlatformBridge.GetOsVersion();
        ActiveDay = TimeTools.GetActivateDay();
        LoginDay = TimeTools.GetLoginDay();
        InitUserIdAndType();
        PlatformBridge.logESEvent("NativeData_Generate_End");
    }

    /// <summary>The customer id is asked for once in the life of the installation, and again only while there is none.</summary>
    private void InitUserIdAndType()
    {
        var store = Host.Current.Store;
        string kept = store.Get(UserKey, "");
        if (kept == "")
        {
            var (cuid, error) = IDs.Instance.GetCUID();
            if (error != IDsError.NOT_ERR)
                return;
            kept = $"{cuid.Id}|{cuid.Type}";
            store.Set(UserKey, kept);
        }
        if (kept.Split('|') is [var id, var type])
            (Cuid, CuidType) = (id, type);
    }
}
