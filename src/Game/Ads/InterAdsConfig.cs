using Newtonsoft.Json;

namespace Lumaret.Ads;

/// <summary>The moments at which an ad may come between two rounds.</summary>
public enum InterAdEntrance
{
    RoundOver = 0,
    RoundStart = 1,
    ColdStart = 2,
    WarmStart = 3,
    Replay = 4,
    BonusGameOver = 5,
    JourneyLevelWin = 6,
    JourneyLevelLose = 7,
    JourneyReplay = 8,
}

/// <summary>How often ads may come.</summary>
/// <param name="CoolTime">Seconds between two ads at least.</param>
public sealed record InterAdsConfig(double CoolTime, InterstitialBegin InterstitialBegin, InterstitialEntranceConfig InterstitialEntranceConfig);

/// <summary>The round, day and session from which on they come; -1 switches a rule off, and one that holds is enough.</summary>
public sealed record InterstitialBegin(
    [property: JsonProperty("interstitial_begin_round")] int Round, [property: JsonProperty("interstitial_begin_day")] int Day, [property: JsonProperty("interstitial_begin_session")] int Session);

/// <summary>What holds at which moment. What the settings leave out is capped at 0.</summary>
public sealed record InterstitialEntranceConfig
{
    [JsonProperty("interstitial_enterance_roundover")]
    public Entrance RoundOver { get; init; } = new();

    [JsonProperty("interstitial_enterance_roundstart")]
    public Entrance RoundStart { get; init; } = new();

    [JsonProperty("interstitial_enterance_coldstart")]
    public Entrance ColdStart { get; init; } = new();

    [JsonProperty("interstitial_enterance_warmstart")]
    public Entrance WarmStart { get; init; } = new();

    [JsonProperty("interstitial_enterance_replay")]
    public Entrance Replay { get; init; } = new();

    /// <summary>Null where no ad may ever come.</summary>
    public Entrance? this[InterAdEntrance entrance] => entrance switch
    {
        InterAdEntrance.RoundOver or InterAdEntrance.JourneyLevelWin or InterAdEntrance.JourneyLevelLose => RoundOver,
        InterAdEntrance.RoundStart => RoundStart,
        InterAdEntrance.ColdStart => ColdStart,
        InterAdEntrance.WarmStart => WarmStart,
        InterAdEntrance.Replay or InterAdEntrance.JourneyReplay => Replay,
        _ => null,
    };
}

/// <summary>Chance and daily cap grow from start to top within some days.</summary>
public sealed record Entrance
{
    /// <summary>Days after the first start; -1 is never.</summary>
    [JsonProperty("start_day")]
    public int StartDay { get; init; }

    [JsonProperty("rate_start")]
    public float StartRate { get; init; }

    [JsonProperty("rate_top")]
    public float TopRate { get; init; }

    /// <summary>-1, here or at the top, is no cap.</summary>
    [JsonProperty("cap_start")]
    public int StartCap { get; init; }

    [JsonProperty("cap_top")]
    public int TopCap { get; init; }

    /// <summary>In days.</summary>
    [JsonProperty("duration")]
    public int Duration { get; init; } = 1;

    /// <summary>Whether one more ad may come.</summary>
    /// <param name="day">Since the first start.</param>
    /// <param name="count">The ads of this day.</param>
    public bool IsBelowCap(int day, int count)
    {
        if (StartCap == -1 || TopCap == -1)
            return true;
        float growth = TopCap - StartCap;
        float cap = growth / Duration * (day + 1) + (StartCap - growth) * StartDay / Duration;
        return float.IsFinite(cap) && count < Math.Min((int)cap, TopCap);
    }

    /// <summary>The chance that an ad comes.</summary>
    public double RateAt(int day)
    {
        double rate = Duration == 0 ? TopRate : day < StartDay ? 0 : ((double)TopRate - StartRate) / Duration * (day - StartDay) + StartRate;
        return Math.Min(rate, TopRate);
    }
}
