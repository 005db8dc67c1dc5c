using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>How a round ends: stuck, perhaps saved once more, and then the way to the form.</summary>
public partial class MainGameLoop
{
    protected override void GameOver()
    {
        CountRound();
        Round.Stage = RoundStage.Over;
        Tell(companion => companion.OnRoundOver(isWon: GameData.ScoreData.IsNewHigh));
        Round.After(0.4f, () => Fire(GameOverEvent.Create()));
        Fire(PreventClickImageShowEvent.Create());
    }

    private void CountRound()
    {
        GameData.GameOver();
        Trays.RoundOver();
    }

    /// <summary>The player has seen the board end. Somebody may show something first, then the form comes.</summary>
    private void WaitForGameOverForm()
    {
        var ended = Round;
        ended.After(ended.HasPaidPool ? 1.5f : 0.5f, () => ShowInBetween(1, () => ended.After(0.1f, OpenGameOverForm)));
    }

    private void OpenGameOverForm()
    {
        var form = NVDataManager.Instance.IsShowHomePage() ? UIFormId.CollectionGameOverForm : Look.Current.GameOverForm;
        var score = GameData.ScoreData;
        if (GameEntry.UI.OpenUIForm(form, new GameOverFormData(score.BestScore, score.CurScore, GameData.PlayerData.GameOverDialogCount, score.IsNewHigh)) == null)
            Fire(StartNewGameEvent.Create()); // nobody else would lead to the next round
        else
            GameData.OnGameOverFormShow();
    }

    protected override void Revive()
    {
        Round.Stage = RoundStage.AwaitingTray;
        Tell(static companion => companion.OnRevived());
        var tray = Deal();
        GameData.PlayerData.AddSecondChance();
        Fire(BlockGroupReGeneratorEvent.Create(tray));
        Fire(PreventClickImageHideEvent.Create());
    }
}
