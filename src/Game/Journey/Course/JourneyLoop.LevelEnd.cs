using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>How a level ended, for the form that shows it.</summary>
/// <param name="CurLevelNumber">From 0; the journey may be a level further by now.</param>
/// <param name="Goals">Those of a collection level.</param>
public sealed record JGameOverFormData(
    JLevelMode Mode, JourneyHardLevelType HardLevelType, int CurLevelNumber, bool IsWin, IReadOnlyList<CollectItemInfo> Goals, int Score, int NeedScore);

/// <summary>How a level ends: it is counted at once, and what follows comes when its last move has been seen.</summary>
public sealed partial class JourneyLoop
{
    private const float SecondsUntilFeast = 1.5f, MostSecondsToWait = 3, SecondsForAd = 2;

    private GameOverWaitingList waiting = new();

    private void EndLevel(bool isWon)
    {
        var result = new JGameOverFormData(
            Level.CurMode, Level.CurHardLevelType, Level.CurLevel, isWon, Level.CurCollectSetting, Level.Score, Level.CurNeedScore);
        Round.Stage = RoundStage.Over;
        Level.CurLevelState = isWon ? LevelState.LevelWin : LevelState.LevelLose;
        // In the frame that counts the win: whenever the game is killed, both are the player's or neither.
        int hammers = isWon ? HammerCoinManager.Instance.GetHammerCountWhenJourneyOver(Level.CurLevel) : 0;
        Fire(PreventClickImageShowEvent.Create());
        Fire(JGameOverEvent.Create(isWon));
        Tell(companion => companion.OnRoundOver(isWon));
        Trays.RoundOver();
        data.GameOver(isWon);
        Tell(companion => companion.AfterRoundOver(isWon));
        data.SaveData();
        WaitForWhatFollows(result, hammers);
    }

    private void WaitForWhatFollows(JGameOverFormData result, int hammers)
    {
        var (ended, jobs) = (Round, waiting);
        jobs.AddWaitingJob();
        ended.After(SecondsUntilFeast, () =>
        {
            if (!result.IsWin || GameEntry.UI.OpenUIForm(UIFormId.JourneyLevelWinTip, (Action)jobs.RemoveWaitingJob) == null)
                jobs.RemoveWaitingJob();
        });
        ended.After(MostSecondsToWait, jobs.EndWaiting);
        jobs.WaitEnd(() =>
        {
            if (!ended.IsDestroyed)
                ShowInBetween(SecondsForAd, () => GoOn(result, hammers));
        });
    }

    private void GoOn(JGameOverFormData result, int hammers)
    {
        if (GameEntry.UI.HasUIForm(UIFormId.JourneyLevelWinTip))
            GameEntry.UI.CloseUIForm(UIFormId.JourneyLevelWinTip);
        if (hammers > 0)
            ThemeIslandManager.Instance.ShowIslandBuilder();
        else if (result.IsWin)
            ThemeIslandManager.Instance.OnBuildEndBackToGame();
        else if (GameEntry.UI.OpenUIForm(UIFormId.RazazorArovOver, result) == null)
            Fire(StartNewGameEvent.Create());
    }
}
