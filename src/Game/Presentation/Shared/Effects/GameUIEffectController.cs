/*
 * Turns each placement's event into a plan of steps and plays it over the board, the top bar and
 * the tips. The screen's level is refreshed first, and a new level holds the plan back briefly.
 * ShowEffect works out when each step starts and handles those that others may follow, while Show
 * passes the rest to whoever displays them. Both events that begin a round go through Prepare,
 * which also makes a plan still waiting from the round before give up.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Pays a placement back: plays its plan on the board, the top bar and the tips, and prepares them for a round.</summary>
public class GameUIEffectController : Component
{
    /// <summary>A change of level is seen before the lines burst.</summary>
    private const float LevelSeconds = 0.1f;

    /// <summary>
    /// Goes up with each Prepare. Only a difference matters, so a start that raises it twice does
    /// no harm.
    /// </summary>
    private int round;

    private static GameUIController UI => GameUIController.Required;

    private static TipsUIController Tips => TipsUIController.Required;

    /// <param name="lastLevel">The screen's level before this placement.</param>
    protected virtual PlacementPlan MakePlan(GameEffectShowEvent placed, GameUILevel lastLevel) => PlacementPlan.Make(placed, lastLevel);

    protected override void OnCreate()
    {
        Listen<GameWarningShowEvent>(OnGameWarningShowEvent);
        Listen<GameStartEvent>(OnGameStart);
        Listen<GameStartAnimatorStartEvent>(OnNewGameStart);
        Listen<GameEffectShowEvent>(OnGameEffectShowEvent);
    }

    private void OnGameEffectShowEvent(object? sender, GameEffectShowEvent happened)
    {
        var levels = GameUILevelManager.Instance;
        // Must be read before the refresh, which may replace it; the plan needs the level that was
        // left.
        var lastLevel = levels.CurGameUILevel;
        bool isNewLevel = levels.TryRefreshGameUILevel(happened.CurStreakNum);
        Play(MakePlan(happened, lastLevel), isNewLevel ? LevelSeconds : 0);
    }

    protected void Play(PlacementPlan plan, float wait = 0) => Run(ShowEffect(plan, wait));

    private IEnumerator<Wait> ShowEffect(PlacementPlan plan, float wait)
    {
        int placedIn = round;
        if (wait > 0)
            yield return Wait.Seconds(wait);
        // Checked once, since nothing pauses after this: the loop hands out all steps in one go,
        // and later starts are left to the delays passed along.
        if (placedIn != round)
            yield break; // the player has begun another meanwhile
        float comboTip = 0, boardClearedTip = 0;
        foreach (var step in plan.Steps)
        {
            // The switch is worked out before the sum. With boardClearedTip at 0.5, a step with a
            // delay of 0.2 that starts from that tip gets 0.7. The tip must come earlier in the
            // plan, or its time still counts as 0.
            float delay = step.Delay + step.Start switch
            {
                StepStart.ComboTip => comboTip,
                StepStart.BoardClearedTip => boardClearedTip,
                _ => 0,
            };
            switch (step)
            {
                case ComboTipStep tip:
                    comboTip = Tips.TryShowComboEffect(tip.Lines, tip.Streak, tip.Place);
                    break;
                case BoardClearedTipStep:
                    // The step's own delay is included, so that followers count from the start of
                    // the plan and not from the tip.
                    boardClearedTip = delay + Tips.ShowUnbelievable(delay);
                    break;
                case CountPointsStep count:
                    UI.TopUIController.AddTopScore(count.Points, plan.IsNewHigh, delay);
                    break;
                default:
                    Show(step, delay);
                    break;
            }
        }
    }

    private void Show(PlacementStep step, float delay)
    {
        // Only the score, compliment, clear-board and new-best cases pass the delay on; the others
        // act at once. A step of a type not listed is passed over silently.
        switch (step)
        {
            case ClearLinesStep clear:
                UI.ChessBoardController.OnChessBlockClearLine(clear.Lines, clear.TextureId, clear.Streak);
                break;
            case VibrateStep vibrate:
                GameEntry.Event.Fire(this, VibrationEvent.Create(vibrate.Type).SetTriggerTimes(vibrate.Times));
                break;
            case StreakStateStep state:
                UI.TopUIController.OnTopComboChange(state.StepsLeft, state.Streak);
                UI.Background?.OnGameUIEffectShow(state.Lines, state.Streak, state.StepsLeft);
                break;
            case ScoreTipStep tip:
                Tips.ShowScore(tip.Lines, tip.Points, tip.Place, delay, tip.Streak);
                break;
            case ComplimentStep tip:
                Tips.ShowCompliment(tip.Lines, tip.Place, delay, tip.TextureId, tip.HasSound);
                break;
            case PoolPaidStep pool:
                GameEntry.Event.Fire(this, Color2ComboEffectBreakEvent.Create(pool.LastStreak, pool.LastLevel, pool.Points));
                break;
            case StreakGrownStep grown:
                GameEntry.Event.Fire(this, TopComboNumChangeEvent.Create(grown.Streak));
                break;
            case StepsLeftStep left:
                GameEntry.Event.Fire(this, Color2ComboEffectWarningEvent.Create(left.StepsLeft));
                break;
            case ClearBoardStep:
                UI.ChessBoardController.ShowClearScreenEffect(delay);
                break;
            case NewBestTipStep:
                Tips.ShowNewBast(delay);
                break;
        }
    }

    private void OnNewGameStart(object? sender, GameStartAnimatorStartEvent happened) =>
        Prepare(hasGrayBlock: false, streak: -1, stepsLeft: -1);

    private void OnGameStart(object? sender, GameStartEvent happened) =>
        Prepare(happened.HasGrayBlock, happened.CurStreakNum, happened.CurStreakStepLeft);

    private void Prepare(bool hasGrayBlock, int streak, int stepsLeft)
    {
        round++;
        UI.ChessBoardController.ShowWarningEffect(hasGrayBlock);
        GameEntry.Event.Fire(this, Color2ComboEffectInitEvent.Create(streak, stepsLeft));
    }

    /// <summary>
    /// A count of 0 takes the warning away again. The board ignores both while the near-death
    /// setting is off.
    /// </summary>
    private void OnGameWarningShowEvent(object? sender, GameWarningShowEvent happened) =>
        UI.ChessBoardController.ShowWarningEffect(happened.GrayBlockCount > 0);
}
