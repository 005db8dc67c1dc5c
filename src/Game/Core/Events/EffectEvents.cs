using System.Numerics;

namespace Lumaret.Core;

/// <summary>What cleared lines have brought.</summary>
public abstract class ScoredEvent : GameEvent
{
    public int StreakLeftStep { get; set; }

    public int CurStreakNum { get; set; }

    public int ClearScreenScore { get; set; }

    public bool IsShowBestScoreEffect { get; set; }

    public int LastScore { get; set; }

    public int PutScore { get; set; }

    public bool IsNewHigh { get; set; }

    /// <summary>The score without the bonus for an empty board.</summary>
    public int CurScore { get; set; }

    public int ClearScore { get; set; }

    public IReadOnlyList<int> ClearLinesList { get; set; } = [];

    public bool HasGrayBlock { get; set; }

    public int TextureId { get; set; }

    public bool IsGuidance { get; set; }
}

/// <summary>What a placement has brought, with or without lines. The turn fills it step by step and fires it at its end.</summary>
public sealed class GameEffectShowEvent : ScoredEvent
{
    public int StreakPoolScore { get; set; }

    public bool IsShowGetStreakPoolEffect { get; set; }

    public int LastStreakNum { get; set; }

    /// <summary>The middle of the placed group, in cells of the board.</summary>
    public Vector2 PutCenter { get; set; }

    public static GameEffectShowEvent Create() => Host.Current.Pool.Acquire<GameEffectShowEvent>();
}

/// <summary>Lines were cleared without a placement.</summary>
public sealed class GameTipsShowEvent : ScoredEvent
{
    public static GameTipsShowEvent Create() => Host.Current.Pool.Acquire<GameTipsShowEvent>();
}

/// <summary>The round goes on, with so many groups that fit nowhere.</summary>
public sealed class GameWarningShowEvent : GameEvent
{
    public int GrayBlockCount { get; private set; }

    public static GameWarningShowEvent Create(int grayBlockCount)
    {
        var happened = Host.Current.Pool.Acquire<GameWarningShowEvent>();
        happened.GrayBlockCount = grayBlockCount;
        return happened;
    }
}

/// <summary>The top bar shows another score, or adds to the one it shows.</summary>
public sealed class TopScoreChangeEvent : GameEvent
{
    public bool IsNewHigh { get; private set; }

    public int CurScore { get; private set; }

    public int AddScore { get; private set; }

    public int BestScore { get; private set; }

    /// <summary>Whether the scores are to be shown as they are.</summary>
    public bool IsInitScore { get; private set; }

    public static TopScoreChangeEvent CreateAddScore(int addScore, int curScore, bool isNewHigh)
    {
        var happened = Host.Current.Pool.Acquire<TopScoreChangeEvent>();
        (happened.AddScore, happened.CurScore, happened.IsNewHigh) = (addScore, curScore, isNewHigh);
        return happened;
    }

    public static TopScoreChangeEvent CreateInitScore(int score, int bestScore)
    {
        var happened = Host.Current.Pool.Acquire<TopScoreChangeEvent>();
        (happened.CurScore, happened.BestScore, happened.IsInitScore) = (score, bestScore, true);
        return happened;
    }

    public override void Clear() => IsInitScore = false;
}

public sealed class ScreenShakeEvent : SignalEvent<ScreenShakeEvent>;

/// <summary>The character laughs.</summary>
public sealed class ManLaughEvent : SignalEvent<ManLaughEvent>;

/// <summary>Presses do nothing from now on.</summary>
public sealed class PreventClickImageShowEvent : SignalEvent<PreventClickImageShowEvent>;

public sealed class PreventClickImageHideEvent : SignalEvent<PreventClickImageHideEvent>;

public sealed class HideLoadingUIEvent : GameEvent
{
    /// <summary>How many seconds the loading screen takes to fade.</summary>
    public float Duration { get; private set; }

    public static HideLoadingUIEvent Create(float duration)
    {
        var happened = Host.Current.Pool.Acquire<HideLoadingUIEvent>();
        happened.Duration = duration;
        return happened;
    }
}
