namespace Lumaret.Platform;

public static class Statistics
{
    /// <summary>Sends a record about ads, unless the settings name it as one to leave out.</summary>
    public static void SendAdES(string eventName, Dictionary<string, object>? fields = null)
    {
        if (PlatformBridge.getConfigBoolean("Application.DebugEvents.Enable", false) || !LeftOut().Contains(eventName))
            PlatformBridge.logESEvent(eventName, fields);
    }

    /// <summary>As <see cref="SendAdES"/>, with the ad that it is about. Without one there is nothing to tell.</summary>
    public static void SendAdESWithMaxInfo(string eventName, Ad? ad, Dictionary<string, object>? fields = null)
    {
        if (ad != null)
            SendAdES(eventName, new(fields ?? [])
            {
                ["AdUnitID"] = ad.Unit,
                ["AdUnitFormat"] = ad.Format,
                ["NetworkName"] = ad.Network,
                ["NetworkID"] = VendorId(ad),
            });
    }

    /// <summary>By what name the seller knows the place of an ad. Our accounts with the sellers are settings.</summary>
    internal static string VendorId(Ad ad)
    {
        string network = ad.Network.ToLowerInvariant(), place = ad.Placement;
        string other = Account("Network");
        if (network.Contains("applovin"))
            return ad.Unit;
        if (other != "" && network.Contains(other))
            return $"{place}_{Account("NetworkId")}";
        if (network.Contains("verve"))
            return $"{place}_{PlatformBridge.GetAppBundleID()}_{Account("VerveName")}";
        if (network.Contains("amazon"))
            return ad.Format.Contains("banner", StringComparison.OrdinalIgnoreCase) ? Account("AmazonBanner") : place;
        if (network.Contains("smaato"))
            return $"{place}_{Account("SmaatoPublisher")}";
        return Account("Path") is { Length: > 0 } path ? place.Replace(path, PlatformBridge.GetAppBundleID()) : place;
    }

    /// <summary>By what name a seller knows the game.</summary>
    internal static string Account(string name) => PlatformBridge.getConfigString($"Application.AdConfig.Account.{name}", "");

    private static List<string> LeftOut() =>
        RemoteText.TryParse("events to leave out", PlatformBridge.getConfigList("Application.DebugEvents.Events"), RecordJson.Read<List<string>>, out var names) ? names : [];
}
