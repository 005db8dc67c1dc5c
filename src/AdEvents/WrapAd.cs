namespace Lumaret.AdEvents;

/// <summary>One ad on its way from the load to the close. Times are in ms since 1970, and 0 before the step.</summary>
/// <param name="buildFrom">The step that it was first heard of with.</param>
internal sealed class WrapAd(AdInfo ad, AdFormat format, string buildFrom, long time)
{
    // A click that takes the player away from the game is told shortly before he leaves, or just after.
    private const int MostMsAfterClick = 2999, MostMsBeforeClick = 499;

    private readonly List<long> clickTimes = []; // those that no return belongs to yet

    public AdInfo AdInfo { get; set; } = ad;

    public AdFormat AdFormat { get; } = format;

    public string BuildFrom { get; } = buildFrom;

    /// <summary>Written into every record of this ad.</summary>
    public string RequestId { get; } = GenerateRequestId();

    public long LoadedTime { get; } = time;

    public long DisplayedTime { get; set; }

    public long ClickedTime { get; private set; }

    public long RewardedTime { get; set; }

    public long AdReturnDuration { get; private set; }

    private string Id { get; } = ad.Id;

    public static string GenerateRequestId() => Guid.NewGuid().ToString("N");

    /// <summary>Some networks give an ad another id at each step; then it is known by what it is.</summary>
    public bool IsAbout(AdInfo other) =>
        (other.Id != "" && other.Id == Id)
        || (AdInfo.AdUnitId, AdInfo.NetworkPlacement, AdInfo.NetworkName, AdInfo.Revenue) == (other.AdUnitId, other.NetworkPlacement, other.NetworkName, other.Revenue);

    public void SetClicked(long time)
    {
        ClickedTime = time;
        clickTimes.Add(time);
        clickTimes.Sort();
    }

    /// <summary>Whether the player went away by a click on this ad. How long ago that was is then known.</summary>
    public bool MatchAdReturnDuration(long jumpOutTime, long returnTime)
    {
        int last = clickTimes.FindLastIndex(click => jumpOutTime - click is >= -MostMsBeforeClick and <= MostMsAfterClick);
        if (last < 0)
            return false;
        AdReturnDuration = returnTime - clickTimes[last];
        clickTimes.RemoveAt(last);
        return AdReturnDuration > 0;
    }
}
