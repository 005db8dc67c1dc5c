using System.Globalization;

namespace Lumaret.Ads;

/// <summary>Decides whether an ad may come between two rounds now.</summary>
public sealed class InterAdTopics : SingletonScript<InterAdTopics>
{
    private const string CoolKey = "inter_ad_cool_time", JourneyCoolKey = "journey_inter_ad_cool_time";
    private const string CountKey = "INTER_ADS_ENTRANCE_COUNT", CountDayKey = "INTER_ADS_ENTRANCE_COUNT_DAY";

    /// <summary>The moment that the last ad was allowed for.</summary>
    public InterAdEntrance LastEntrance { get; private set; }

    /// <summary>How many classic rounds the player has played.</summary>
    public Func<int> CountRounds { get; set; } = static () => 0;

    /// <summary>Seconds between two ads in the journey at least.</summary>
    public Func<float> GetJourneyCoolTime { get; set; } = static () => 0;

    private static KeyValueStore Kept => Host.Current.Store;

    /// <returns>Whether it may come, and why not. A yes begins the time until the next.</returns>
    public (bool IsAllowed, string Reason) ShouldShowAd(InterAdEntrance entrance, InterAdsConfig? config)
    {
        if (config == null || FindObstacle(entrance, config) is not { } obstacle)
            return (config != null && Allow(entrance), "other");
        return (false, obstacle);
    }

    /// <summary>An ad has been paid, which was allowed last.</summary>
    public void IncreaseCurrentAdCount()
    {
        var counts = ReadCounts();
        ArrayTools.DicAddCounter(counts, CounterOf(LastEntrance));
        PrefsHelper.SetData(CountKey, counts);
        Kept.Set(CountDayKey, Today());
    }

    private string? FindObstacle(InterAdEntrance entrance, InterAdsConfig config)
    {
        var rule = config.InterstitialEntranceConfig[entrance];
        int day = TimeTools.GetLoginDay();
        bool isJourney = IsJourney(entrance); // which has rules of its own for new players
        return rule is { StartDay: -1 } ? "switch_off"
            : !isJourney && !HasBegun(config.InterstitialBegin, day) ? "new_protect"
            : !HasCooled(isJourney ? JourneyCoolKey : CoolKey, isJourney ? GetJourneyCoolTime() : config.CoolTime) ? "cool_time"
            : rule == null || !rule.IsBelowCap(day, ReadCounts().GetValueOrDefault(CounterOf(entrance))) ? "capping"
            : Host.Current.EffectRandom.NextDouble() >= rule.RateAt(day) ? "probability"
            : null;
    }

    private bool Allow(InterAdEntrance entrance)
    {
        if (entrance != InterAdEntrance.ColdStart)
            Kept.Set(IsJourney(entrance) ? JourneyCoolKey : CoolKey, TimeTools.GetCurrentMSTime().ToString(CultureInfo.InvariantCulture));
        LastEntrance = entrance;
        return true;
    }

    private static bool IsJourney(InterAdEntrance entrance) => entrance >= InterAdEntrance.JourneyLevelWin;

    private bool HasBegun(InterstitialBegin begin, int day) =>
        (begin.Round != -1 && CountRounds() >= begin.Round) || (begin.Session != -1 && Kept.Get("session_count", 0) >= begin.Session) || (begin.Day != -1 && day >= begin.Day);

    /// <summary>Even without a time to wait, one second has to pass.</summary>
    private static bool HasCooled(string key, double seconds) =>
        !long.TryParse(Kept.Get(key, "0"), CultureInfo.InvariantCulture, out long last) || last <= 0 || seconds < (TimeTools.GetCurrentMSTime() - last) / 1000;

    /// <summary>The ads of this day.</summary>
    private static Dictionary<string, int> ReadCounts() => Kept.Get(CountDayKey, "") == Today() ? PrefsHelper.GetData<Dictionary<string, int>>(CountKey, null) ?? [] : [];

    private static string Today() => TimeTools.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static string CounterOf(InterAdEntrance entrance) => (entrance switch
    {
        InterAdEntrance.JourneyLevelWin or InterAdEntrance.JourneyLevelLose => InterAdEntrance.RoundOver,
        InterAdEntrance.JourneyReplay => InterAdEntrance.Replay,
        _ => entrance,
    }).ToString().ToLowerInvariant();
}
