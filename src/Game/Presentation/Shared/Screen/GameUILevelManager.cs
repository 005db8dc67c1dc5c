using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Turns the streak into the level of the classic screen and announces every change of it.</summary>
public sealed class GameUILevelManager : SingletonScript<GameUILevelManager>
{
    /// <summary>The level of a fresh round.</summary>
    public const GameUILevel FirstLevel = GameUILevel.Level1;

    private GameUILevel level = GameUILevel.EndSign;
    private GameTimer? cooling;

    public GameUILevel CurGameUILevel
    {
        get => level;
        private set
        {
            if (level == value)
                return;
            level = value;
            GameEntry.Event.FireNow(this, GameUILevelChangeEvent.Create(value));
        }
    }

    /// <summary>For tools: the streak at which each level begins, whatever look and settings say.</summary>
    public IReadOnlyList<int>? LevelStreaks { get; set; }

    private IReadOnlyList<int> UILevelSetting => LevelStreaks ?? Look.Current.LevelStreaks ?? ColorEffectSetting.Instance.StreakCondition;

    /// <summary>Called when the classic game is entered.</summary>
    public void Init()
    {
        GameEntry.Event.Subscribe<GameStartEvent>(OnGameStart);
        GameEntry.Event.Subscribe<StartNewGameEvent>(OnNewGame);
        GameEntry.Event.Subscribe<GameReplayEvent>(OnReplay);
        GameEntry.Event.Subscribe<GameOverFormShowEvent>(OnGameOverFormShown);
    }

    /// <summary>Called when the classic game is left.</summary>
    public void Release()
    {
        GameEntry.Event.Unsubscribe<GameStartEvent>(OnGameStart);
        GameEntry.Event.Unsubscribe<StartNewGameEvent>(OnNewGame);
        GameEntry.Event.Unsubscribe<GameReplayEvent>(OnReplay);
        GameEntry.Event.Unsubscribe<GameOverFormShowEvent>(OnGameOverFormShown);
        cooling?.Cancel();
        level = GameUILevel.EndSign; // or a fresh scene would not hear of the level that goes on
    }

    public void RefreshGameUILevel(int streakNum)
    {
        var (settings, reached) = (UILevelSetting, FirstLevel);
        for (int i = 0; i < settings.Count && i < (int)GameUILevel.EndSign; i++)
            if (streakNum >= settings[i])
                reached = (GameUILevel)i;
        CurGameUILevel = reached;
    }

    /// <returns>Whether the level has changed.</returns>
    public bool TryRefreshGameUILevel(int streakNum)
    {
        var before = level;
        RefreshGameUILevel(streakNum);
        return level != before;
    }

    private void OnGameStart(object? sender, GameStartEvent happened)
    {
        cooling?.Cancel();
        RefreshGameUILevel(happened.CurStreakNum);
    }

    private void OnNewGame(object? sender, StartNewGameEvent happened) => CoolDown();

    private void OnReplay(object? sender, GameReplayEvent happened) => CoolDown();

    private void OnGameOverFormShown(object? sender, GameOverFormShowEvent happened)
    {
        cooling?.Cancel();
        cooling = Host.Current.Timers.Register(1, CoolDown);
    }

    private void CoolDown()
    {
        cooling?.Cancel(); // the next round may already have a streak when it ends
        CurGameUILevel = FirstLevel;
    }
}
