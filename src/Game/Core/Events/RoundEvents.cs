using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>A mode wants its view.</summary>
public sealed class UILoadStartEvent : SignalEvent<UILoadStartEvent>;

/// <summary>The mode's view is complete.</summary>
public sealed class UILoadEndEvent : SignalEvent<UILoadEndEvent>;

/// <summary>A new round presents itself. The board view answers with <see cref="GameStartAnimatorEndEvent"/>.</summary>
public sealed class GameStartAnimatorStartEvent : GameEvent
{
    public int CurScore { get; private set; }

    public int BestScore { get; private set; }

    public bool IsNewHigh { get; private set; }

    /// <summary>The round's own board, not a copy.</summary>
    public int[,] BoardArr { get; private set; } = new int[0, 0];

    public static GameStartAnimatorStartEvent Create(GameData data)
    {
        var happened = Host.Current.Pool.Acquire<GameStartAnimatorStartEvent>();
        var score = data.ScoreData;
        (happened.CurScore, happened.BestScore, happened.IsNewHigh) = (score.CurScore, score.BestScore, score.IsNewHigh);
        happened.BoardArr = data.GetChessBoard();
        return happened;
    }
}

public sealed class GameStartAnimatorEndEvent : SignalEvent<GameStartAnimatorEndEvent>;

/// <summary>A round can be played from now on, be it new or resumed.</summary>
public sealed class GameStartEvent : GameEvent
{
    public int CurStreakStepLeft { get; private set; }

    public int CurScore { get; private set; }

    public int BestScore { get; private set; }

    public bool IsNewHigh { get; private set; }

    public int CurStreakNum { get; private set; }

    public bool HasGrayBlock { get; private set; }

    public static GameStartEvent Create(GameData data)
    {
        var happened = Host.Current.Pool.Acquire<GameStartEvent>();
        var score = data.ScoreData;
        (happened.CurScore, happened.BestScore, happened.IsNewHigh) = (score.CurScore, score.BestScore, score.IsNewHigh);
        (happened.CurStreakStepLeft, happened.CurStreakNum) = (data.GetStreakLeft(), data.GetStreakNum());
        happened.HasGrayBlock = data.HasGrayBlock();
        return happened;
    }
}

/// <summary>The player wants the next round.</summary>
public sealed class StartNewGameEvent : SignalEvent<StartNewGameEvent>;

/// <summary>The player gives this round up for a new one.</summary>
public sealed class GameReplayEvent : SignalEvent<GameReplayEvent>;

/// <summary>No group of the tray fits. A revive may still save the round.</summary>
public sealed class GameOverTriggerEvent : SignalEvent<GameOverTriggerEvent>;

/// <summary>The round is over. The board view answers with <see cref="GameOverEffectShowEndEvent"/>.</summary>
public sealed class GameOverEvent : SignalEvent<GameOverEvent>;

public sealed class GameOverEffectShowEndEvent : SignalEvent<GameOverEffectShowEndEvent>;

/// <summary>A game-over form has opened; the next round is prepared behind it.</summary>
public sealed class GameOverFormShowEvent : SignalEvent<GameOverFormShowEvent>;

/// <summary>The player has earned a revive.</summary>
public sealed class SecondChanceRewardedEvent : SignalEvent<SecondChanceRewardedEvent>;

/// <summary>The player did not take the offered revive.</summary>
public sealed class SecondChanceFailedEvent : SignalEvent<SecondChanceFailedEvent>;

public sealed class GameModeChangeEvent : GameEvent
{
    public GameMode GameMode { get; private set; }

    public static GameModeChangeEvent Create(GameMode gameMode)
    {
        var happened = Host.Current.Pool.Acquire<GameModeChangeEvent>();
        happened.GameMode = gameMode;
        return happened;
    }
}

/// <summary>All settings from outside have been read anew.</summary>
public sealed class NavrelRefreshEvent : SignalEvent<NavrelRefreshEvent>;
