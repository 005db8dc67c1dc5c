/*
 * Turns events from outside the turn into steps of the classic round. Such events can come late or
 * twice, so the handlers look at the round's stage first and ignore what does not fit it.
 * Replaying and going on both end in StartNewGame, but set up the next round's data only where
 * that has not been done yet.
 */
using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>What the classic loop listens to besides.</summary>
public partial class MainGameLoop
{
    protected override void AddEvent()
    {
        base.AddEvent();
        Listen<GameOverEffectShowEndEvent>(OnGameOverShown);
        Listen<GameStartAnimatorEndEvent>(OnRoundPresented);
        Listen<BlockGroupGeneratorEndEvent>(OnTrayShown);
        Listen<GameOverFormShowEvent>(OnGameOverForm);
        Listen<ClearChessBoardEvent>(OnClearBoard);
        Listen<GameReGenBlockEvent>(OnOtherTray);
    }

    protected override void ReplayGame()
    {
        GameData.PlayerData.ReplayRound = GameData.PlayerData.RoundCount;
        // A round that is Over was counted when it ended and must not be counted twice. One
        // without points is not counted at all.
        if (Round.IsGaming && GameData.ScoreData.CurScore > 0)
        {
            Tell(static companion => companion.OnReplay());
            GameData.SettlementStreakPool();
            CountRound();
        }
        // In Left and Starting the next round's data already stand, so only the presentation runs
        // again.
        if (Round.Stage is not (RoundStage.Left or RoundStage.Starting))
            BeginNextRound();
        StartNewGame();
    }

    protected override void ShowNextRound()
    {
        if (Round.Stage == RoundStage.Over)
            BeginNextRound(); // nobody has seen the form, behind which it is done otherwise
        StartNewGame();
    }

    private void OnGameOverShown(object? sender, GameOverEffectShowEndEvent happened)
    {
        if (Round.Stage == RoundStage.Over)
            WaitForGameOverForm();
    }

    private void OnRoundPresented(object? sender, GameStartAnimatorEndEvent happened)
    {
        if (Round.Stage == RoundStage.Starting)
            StartGame();
    }

    private void OnTrayShown(object? sender, BlockGroupGeneratorEndEvent happened)
    {
        // Judging the tray sets the stage to Playing, so a second report does nothing.
        if (Round.Stage == RoundStage.AwaitingTray)
            GenBlockGroupEnd();
    }

    private void OnGameOverForm(object? sender, GameOverFormShowEvent happened)
    {
        if (Round.Stage != RoundStage.Over)
            return;
        // Left tells ReplayGame and ShowNextRound that the next round's data are set up.
        Round.Stage = RoundStage.Left;
        BeginNextRound();
    }

    private void OnClearBoard(object? sender, ClearChessBoardEvent happened)
    {
        if (Round.IsGaming)
            TryClearLines();
    }

    private void OnOtherTray(object? sender, GameReGenBlockEvent happened)
    {
        if (!Round.IsGaming)
            return;
        // DOGenBlockGroup deals only when the tray needs it; with groups left it would go straight
        // to judging.
        GameData.RemoveAllBottomBlockGroup();
        // The old groups go before the new ones are dealt, or one could still be dropped in the place of a new one.
        GameEntry.Event.FireNow(this, BlockGroupReGeneratorEvent.Create(GameData.GetBottomBlocks()));
        DOGenBlockGroup();
    }
}
