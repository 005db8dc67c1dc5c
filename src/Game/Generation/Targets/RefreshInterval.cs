using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>When a target was last worked out anew. Stored by these names.</summary>
internal sealed record LastRefreshData(
    DateTime RefreshDateTime = default,
    int RefreshDateDay = 0,
    int ColdStartCount = 0,
    int RoundCount = 0,
    int BestScoreChangeCount = 0)
{
    public static LastRefreshData At(DateTime now, DramaScoreData data) =>
        new(now, data.ActiveDay, data.ColdStartCount, data.RoundCount, data.BestScoreChangeCount);
}

/// <summary>How long a target stays, by whatever comes first; -1 switches a measure off.</summary>
[JsonObject(ItemRequired = Required.Always)]
internal sealed record RefreshInterval(int ActiveDay, int Hour, int ColdStart, int Round)
{
    /// <param name="timeSince">Days and hours are counted from here, rounds and starts from <paramref name="last"/>.</param>
    public bool IsOver(LastRefreshData timeSince, LastRefreshData last, DateTime now, DramaScoreData data) =>
        (ActiveDay != -1 && data.ActiveDay - timeSince.RefreshDateDay >= ActiveDay)
        || (Hour != -1 && (now - timeSince.RefreshDateTime).TotalHours >= Hour)
        || (Round != -1 && data.RoundCount - last.RoundCount >= Round)
        || (ColdStart != -1 && data.ColdStartCount - last.ColdStartCount >= ColdStart);
}

/// <summary>A range of counts, written as two numbers; -1 as the second has no end. With fewer numbers nothing lies in it.</summary>
internal static class CountRange
{
    public static bool Holds(IReadOnlyList<int> range, int count) =>
        range.Count >= 2 && range[0] <= count && (count <= range[1] || range[1] == -1);
}
