using Newtonsoft.Json.Linq;

namespace Lumaret.Platform;

/// <summary>What the records of the event channel have in common. So far that is where the player comes from.</summary>
public static class ESDataBase
{
    private const string AppsFlyerConversionDataKey = "AppsFlyerConversionData";

    /// <summary>Keeps what the attribution service tells. What a later text leaves out or empties stays; one that is no JSON object changes nothing.</summary>
    public static void SetAppsFlyerData(string conversionData)
    {
        if (!RemoteText.TryParse("attribution", conversionData, RecordJson.Read<JObject>, out var told))
            return;
        var known = PrefsHelper.GetData<JObject>(AppsFlyerConversionDataKey, null) ?? [];
        foreach (var member in told.Properties().Where(static m => m.Value.ToString() != ""))
            known[member.Name] = member.Value;
        PrefsHelper.SetData(AppsFlyerConversionDataKey, known);
        Host.Current.Store.Flush();
        NavrelTag.SetCustomUserTag();
    }
}
