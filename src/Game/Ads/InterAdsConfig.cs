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
public sealed record InterAdsConfig(float cool_time, InterstitialBegin InterstitialBegin, InterstitialEntranceConfig InterstitialEntranceConfig);

/// <summary>The round, day and session from which on they come; -1 switches a rule off.</summary>
public sealed record InterstitialBegin(int interstitial_begin_round, int interstitial_begin_day, int interstitial_begin_session);

public sealed record InterstitialEntranceConfig(Entrance roundover, Entrance roundstart, Entrance coldstart, Entrance warmstart, Entrance replay);

/// <summary>Chance and daily cap grow from start to top within some days.</summary>
public sealed record Entrance
{
    public int startday { get; init; }

    public float startrate { get; init; }

    public float toprate { get; init; }

    public int startcap { get; init; }

    public int topcap { get; init; }

    public int duration { get; init; } = 1;
}
