using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>A lost level, for the form that shows it.</summary>
/// <param name="CurLevelNumber">From 0.</param>
/// <param name="CollectionSettings">The goals of a collection level.</param>
/// <param name="OnClose">Goes on. The form calls it when it closes, for whatever reason.</param>
public sealed record JGameOverFormData(
    JLevelMode CurJLevelMode, JourneyHardLevelType HardLevelType, int CurLevelNumber, IReadOnlyList<CollectItemInfo> CollectionSettings,
    int CurScore, int TargetScore, Action OnClose);

/// <summary>A level that was won, for its feast.</summary>
/// <param name="LastLevel">Its number, from 1, if no other level follows by now; else null.</param>
/// <param name="OnSeen">Goes on. The form calls it unless it is closed before.</param>
public sealed record JLevelWonData(int? LastLevel, Action OnSeen);

/// <summary>How a level ends: it is counted at once, and what follows comes when its last move has been seen.</summary>
public sealed partial class JourneyLoop
{
    private const float SecondsUntilFeast = 1.5f, MostSecondsToWait = 3, SecondsForAd = 2;

    private GameOverWaitingList waiting = new();

    private void EndLevel(bool isWon)
    {
        var ended = Round;
        var lost = new JGameOverFormData(
            Level.CurMode, Level.CurHardLevelType, Level.CurLevel, Level.CurCollectSetting, Level.Score, Level.CurNeedScore, TryAgain);
        ended.Stage = RoundStage.Over;
        Level.CurLevelState = isWon ? LevelState.LevelWin : LevelState.LevelLose;
        // In the frame that counts the win: whenever the game is killed, both are the player's or neither.
        int hammers = isWon ? HammerCoinManager.Instance.GetHammerCountWhenJourneyOver(Level.CurLevel) : 0;
        Fire(PreventClickImageShowEvent.Create());
        Fire(JGameOverEvent.Create(isWon));
        Tell(companion => companion.OnRoundOver(isWon));
        Trays.RoundOver();
        data.GameOver(isWon);
        int number = Level.CurLevel + 1;
        if (isWon)
            levels.MoveOn();
        int? lastLevel = isWon && GlobalPlayerData.LTData.IsJourneyLevelAllPassed ? number : null;
        WaitForLastMove(isWon, lastLevel, () =>
        {
            GameEntry.UI.GetUIForm(UIFormId.JourneyLevelWinTip)?.Close();
            ShowInBetween(SecondsForAd, isWon ? () => LeaveWonLevel(hammers) : ShowLoss);
        });

        void ShowLoss()
        {
            if (GameEntry.UI.OpenUIForm(UIFormId.RazazorArovOver, lost) == null)
                TryAgain();
        }

        void TryAgain()
        {
            if (!ended.IsDestroyed) // else the player has gone elsewhere
                Fire(StartNewGameEvent.Create());
        }
    }

    /// <summary>Waits for items in flight and for the feast of a win, but not for long. Only who has won the last level takes his time.</summary>
    private void WaitForLastMove(bool isWon, int? lastLevel, Action next)
    {
        var (ended, jobs) = (Round, waiting);
        jobs.AddWaitingJob();
        ended.After(SecondsUntilFeast, () =>
        {
            if (!isWon || GameEntry.UI.OpenUIForm(UIFormId.JourneyLevelWinTip, new JLevelWonData(lastLevel, jobs.RemoveWaitingJob)) == null)
                jobs.RemoveWaitingJob();
        });
        if (lastLevel == null)
            ended.After(MostSecondsToWait, jobs.EndWaiting);
        jobs.WaitEnd(() =>
        {
            if (!ended.IsDestroyed)
                next();
        });
    }

    private static void LeaveWonLevel(int hammers)
    {
        if (hammers > 0)
            ThemeIslandManager.Instance.ShowIslandBuilder();
        else
            ThemeIslandManager.Instance.OnBuildEndBackToGame();
    }
}
