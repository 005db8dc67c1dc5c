/*
 * Takes in what the attribution service reports. Conversion data is judged for its media source,
 * the outcome is stored, and the raw text then goes to ESDataBase and AppsFlyerHelper. Data from
 * an app opening only updates the helper's cache.
 */
namespace Lumaret.Platform;

public enum MediaSourceType
{
    /// <summary>
    /// The store keeps these as numbers, so a changed value would misread what earlier runs saved.
    /// </summary>
    Organic = 0,
    HaveAttributed = 1,
}

/// <summary>Hears from the attribution service.</summary>
public sealed class ZVAppsFlyer : SingletonScript<ZVAppsFlyer>
{
    private const string MediaSourceTypeKey = "MediaSourceType";

    /// <summary>Kept for the next runs.</summary>
    internal MediaSourceType SourceType
    {
        set => Host.Current.Store.Set(MediaSourceTypeKey, (int)value);
    }

    public void onConversionDataSuccess(string conversionData)
    {
        SourceType = JudgeMediaSource(MediaSourceOf(conversionData));
        ESDataBase.Instance.SetAppsFlyerData(conversionData);
        AppsFlyerHelper.Instance.UpdateCache(conversionData);
    }

    public void onAppOpenAttribution(string attributionData) => AppsFlyerHelper.Instance.UpdateCache(attributionData);

    public void onOpenStoreLinkGenerated(string link) => Browser.Open(link);

    /// <summary>
    /// After trimming the match is exact: " restricted " gives Organic, "Restricted" gives
    /// HaveAttributed.
    /// </summary>
    public MediaSourceType JudgeMediaSource(string? source) =>
        source?.Trim() is null or "" or "restricted" ? MediaSourceType.Organic : MediaSourceType.HaveAttributed;

    /// <summary>
    /// Unreadable data gives null, which is then judged Organic.
    /// </summary>
    private static string? MediaSourceOf(string conversionData) =>
        RemoteText.TryParse("attribution", conversionData, LitJsonTool.ToObject, out var data) ? data["media_source"]?.Text : null;
}
