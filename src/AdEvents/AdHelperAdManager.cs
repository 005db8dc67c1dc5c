namespace Lumaret.AdEvents;

/// <summary>Knows the ads that are on their way, the newest of each format. All this happens on the worker.</summary>
internal sealed class AdHelperAdManager
{
    // The closes of banners are not told, nor are those of ads that could not be shown.
    private const int MostOfFormat = 20;

    private readonly Dictionary<AdFormat, List<WrapAd>> adMap = Enum.GetValues<AdFormat>().ToDictionary(static format => format, static _ => new List<WrapAd>());

    /// <summary>The one that may take the player away.</summary>
    public WrapAd? LastClickAd { get; set; }

    public WrapAd AddAd(AdInfo ad, AdFormat format, string buildFrom, long time)
    {
        var ads = adMap[format];
        var added = new WrapAd(ad, format, buildFrom, time);
        ads.Add(added);
        if (ads.Count > MostOfFormat)
            ads.RemoveAt(0);
        return added;
    }

    /// <summary>The newest that is meant. One that nobody has told of begins its way here.</summary>
    public WrapAd FindAd(AdInfo ad, AdFormat format, string buildFrom, long time) =>
        adMap[format].FindLast(known => known.IsAbout(ad)) ?? AddAd(ad, format, buildFrom, time);

    public void RemoveAd(AdInfo ad, AdFormat format)
    {
        var ads = adMap[format];
        int first = ads.FindIndex(known => known.IsAbout(ad));
        if (first >= 0)
            ads.RemoveAt(first);
    }
}
