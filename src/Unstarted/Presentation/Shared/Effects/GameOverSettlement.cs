using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows a round's end that pays out what the streak has collected. As the game is, only a player who gives up gets that.</summary>
public sealed class GameOverSettlement : Component
{
    protected override void OnCreate() => Listen<Color2ComboGameOverSettlementEvent>(OnSettled);

    private void OnSettled(object? sender, Color2ComboGameOverSettlementEvent happened)
    {
        var (points, streak, isNewHigh) = (happened.StreakPoolScore, happened.CurStreakNum, happened.IsNewHigh);
        if (points <= 0)
            return;
        Host.Timers.Register(0.2f, () =>
        {
            GameEntry.Event.Fire(this, Color2ComboEffectBreakEvent.Create(streak, GameUILevelManager.Instance.CurGameUILevel, points));
            GameUIController.Required.TopUIController.AddTopScore(points, isNewHigh, PlacementPlan.PoolSeconds);
        });
    }
}

/// <summary>A round has ended with points that its streak has collected.</summary>
public sealed class Color2ComboGameOverSettlementEvent : GameEvent
{
    public int CurStreakNum { get; private set; }

    public int StreakPoolScore { get; private set; }

    public bool IsNewHigh { get; private set; }

    public static Color2ComboGameOverSettlementEvent Create(int streakScore, int streakNum, GameData gameData)
    {
        var happened = Host.Current.Pool.Acquire<Color2ComboGameOverSettlementEvent>();
        (happened.StreakPoolScore, happened.CurStreakNum, happened.IsNewHigh) = (streakScore, streakNum, gameData.ScoreData.IsNewHigh);
        return happened;
    }
}
