using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Core;

/// <summary>How a round ends: stuck, perhaps saved once more, and then the way to the form.</summary>
public partial class MainGameLoop
{
    private const string Success = "success", Fail = "fail";

    protected override void DOGameOver()
    {
        Round.Stage = RoundStage.Playing;
        if (!GameData.CheckGameOver(Boosters.IsInRotateState(), out int cannotPut))
        {
            Fire(GameWarningShowEvent.Create(cannotPut));
            Fire(BlockGroupStateChangeEvent.Create(GameData.GetBottomBlocks()));
            Collection.TryToReward();
            return;
        }
        Fire(BlockGroupStateChangeEvent.Create(GameData.GetBottomBlocks())); // a grey tray tells why it ends
        Fire(GameOverTriggerEvent.Create());
        if (SecondChanceManager.Instance.IfCommonShowSecondChance(GameData))
        {
            Round.Stage = RoundStage.AwaitingRevive;
            Round.After(0.5f, () =>
            {
                if (Round.Stage != RoundStage.AwaitingRevive)
                    return; // a quick player has turned a group and placed it
                if (GameEntry.UI.OpenUIForm(UIFormId.SecondChance, JourneyHardLevelType.Normal) == null)
                    GameOver(); // nobody would ever answer
            });
        }
        else
            GameOver();
    }

    private void GameOver()
    {
        GameData.GameOver();
        Round.Stage = RoundStage.Over;
        SecondChanceManager.Instance.CommonRoundOver();
        GameListener.GameOver?.Invoke();
        HammerCoinManager.Instance.ClassicGameOver();
        ThemeIslandReportManager.Instance.currRound = GameData.PlayerData.RoundCount;
        Round.After(0.4f, () => Fire(GameOverEvent.Create()));
        Fire(PreventClickImageShowEvent.Create());
        GameEntry.Procedure.GetProcedure<ProcedureNavrel>().GameOverRefreshNv();
        if (!GlobalPlayerData.LTData.IsJourneyOpen)
            JourneyManager.Instance.FirstCheckJourneyOpen();
        Recorder.RecordSaveData(GameData.ScoreData.IsNewHigh ? Success : Fail, GameData);
        EventDataManger.Instance.roundOverData(GameData);
        PlatformBridge.SetCustomUserProperty("classic_round_num", GameData.PlayerData.RoundCount);
        PlatformBridge.SetCustomUserPropertyLevel("sum_classic_round", GameData.PlayerData.RoundCount);
        GameData.SaveData();
    }

    /// <summary>The player has seen the board end. An ad may come, then the form.</summary>
    private void WaitForGameOverForm()
    {
        var ended = Round;
        ended.After(ended.HasPaidPool ? 1.5f : 0.5f, () =>
        {
            // An ad that neither comes nor fails does not hold the form up.
            ended.After(1, ShowForm);
            ShowInterstitialAds(InterAdEntrance.RoundOver, ShowForm);
        });

        void ShowForm()
        {
            if (ended.IsDestroyed || ended.IsFormRequested)
                return;
            ended.IsFormRequested = true;
            ended.After(0.1f, OpenGameOverForm);
        }
    }

    private void OpenGameOverForm()
    {
        var form = NVDataManager.Instance.IsShowHomePage() ? UIFormId.CollectionGameOverForm : StyleManager.Instance.GameOverForm;
        var score = GameData.ScoreData;
        GameEntry.UI.OpenUIForm(form, new GameOverFormData(score.BestScore, score.CurScore, GameData.PlayerData.GameOverDialogCount, score.IsNewHigh));
        GameData.OnGameOverFormShow();
    }

    /// <param name="done">Called once the ad has been seen, or when none comes.</param>
    private void ShowInterstitialAds(InterAdEntrance entrance, Action? done = null)
    {
        if (GameData.PlayerData.RoundCount >= NVDataManager.Instance.GetInterstitialBeginRound())
            InterstitialManager.Instance.ShowInterstitialAds(entrance, done, done);
        else
            done?.Invoke();
    }

    private void Revive()
    {
        Round.Stage = RoundStage.AwaitingTray;
        var tray = GameData.SecondChanceSuccess();
        Recorder.RecordRelive();
        Fire(BlockGroupReGeneratorEvent.Create(tray));
        GameData.SaveData();
        Collection.TryToReward();
    }
}
