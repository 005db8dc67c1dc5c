using System.Reflection;
using System.Runtime.InteropServices;

namespace Lumaret.Platform;

/// <summary>Who plays, and on what. A desktop game knows little of it and asks nobody.</summary>
public static partial class PlatformBridge
{
    private const string DeviceIdKey = "DeviceId";

    private static Consent Consent => Host.Current.Single<Consent>();

    /// <summary>Whether the player has agreed that reports are sent.</summary>
    public static bool GetGranted() => Consent.Answer == true;

    public static void setGranted(bool value)
    {
        Consent.Answer = value;
        if (value)
            NativeCall.Instance.OnGDPRGranted();
    }

    public static string GetGDPRStatus() => Consent.Answer?.ToString() ?? "";

    /// <summary>A random id, made at the first run.</summary>
    public static string getDeviceId()
    {
        var store = Host.Current.Store;
        if (!store.Has(DeviceIdKey))
            store.Set(DeviceIdKey, Guid.NewGuid().ToString("N"));
        return store.Get(DeviceIdKey, "");
    }

    /// <summary>The id under which records are kept, which may name a folder: letters, digits, "-" and "_" only.</summary>
    public static string getCustomUserID() => string.Concat(getDeviceId().Where(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_'));

    private static AssemblyName App => typeof(PlatformBridge).Assembly.GetName();

    public static string GetAppBundleID() => App.Name ?? "";

    public static string GetAppVersionName() => App.Version?.ToString(3) ?? "";

    /// <summary>The version as a number that grows: 1.2.3 is 10203.</summary>
    public static int GetAppVersionCode() => App.Version is { } version ? version.Major * 10_000 + version.Minor * 100 + version.Build : 0;

    public static string GetCountry() => Host.Current.Locale.Split('-') is [_, var country] ? country : "";

    public static string GetLocalLanguage() => Host.Current.Locale.Split('-')[0];

    public static string GetPlatform() => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "macos" : "linux";

    public static string GetOsVersion() => RuntimeInformation.OSDescription;

    /// <summary>In ms since 1970.</summary>
    public static long getStartTime()
    {
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        return new DateTimeOffset(process.StartTime).ToUnixTimeMilliseconds();
    }

    /// <summary>Whether the game was opened for the first time today.</summary>
    public static bool isFirstDay() => TimeTools.GetLoginDay() == 0;
}
