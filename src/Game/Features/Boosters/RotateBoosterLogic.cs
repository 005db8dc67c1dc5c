using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>
/// Lets the player turn the groups of the tray, in any kind of game. Each that is placed in another shape than it was dealt
/// costs a booster.
/// </summary>
public class RotateBoosterLogic(BaseGameData game, RotateBoosterData boosterData) : IRoundCompanion
{
    private bool isTrayComing;
    private bool isPaid;

    private static BoosterReports Reports => BoosterReports.Instance;

    public void OnEnterGame()
    {
        GameEntry.Event.Subscribe<JBoosterClickedEvent>(OnBoosterClick);
        GameEntry.Event.Subscribe<BoosterGetEvent>(OnGain);
    }

    public void OnNewRound() => Call(isNeeded: false);

    /// <summary>A round that was left while groups could be turned goes on so: perhaps nothing else fits.</summary>
    public void OnRoundStart(bool isNew)
    {
        if (!isNew && game.BasicData.IsTurning && boosterData.count > 0)
            Select();
        else
            Deselect();
        FireCount();
        CallIfNeeded();
    }

    public void BeforePut()
    {
        if (boosterData.IsClicked)
            Reports.NoteBeforeUse(boosterData.count, game);
    }

    /// <summary>Paid in the frame that saves the placement: whenever the game is killed, both are saved or neither.</summary>
    public void OnPut(BlockGroupPutEvent put)
    {
        isPaid = put.BlockGroupEntityData.IsUsedRotateBooster;
        if (!isPaid)
            return;
        boosterData.count--;
        boosterData.SaveData();
        if (boosterData.count <= 0)
            Deselect();
        FireCount();
    }

    public void OnGroupRemoved()
    {
        if (!isPaid)
            return;
        ReportUse();
        Reports.UseBooster(boosterData);
        Reports.ReportBoosterUseES();
    }

    public void OnTrayDealt(IReadOnlyList<BlockGroupData> tray)
    {
        isTrayComing = true;
        Deselect();
    }

    /// <summary>Who has won a booster while there was no group to turn learns of it now.</summary>
    public void OnTrayStands()
    {
        isTrayComing = false;
        if (boosterData.count > boosterData.InitialCount)
            ShowGuidance();
        CallIfNeeded();
    }

    public void OnRoundOver(bool isWon)
    {
        Deselect();
        Call(isNeeded: false);
    }

    public void OnLeaveGame()
    {
        GameEntry.Event.Unsubscribe<JBoosterClickedEvent>(OnBoosterClick);
        GameEntry.Event.Unsubscribe<BoosterGetEvent>(OnGain);
        boosterData.IsClicked = false;
        Call(isNeeded: false);
    }

    /// <summary>What only one kind of game tells of a use.</summary>
    protected virtual void ReportUse()
    {
        Reports.ReportTipsShowUsedBooster(BoosterType.Rotate);
        ExperimentReports.Instance.ClassicRotateUse();
    }

    private void OnGain(object? sender, BoosterGetEvent happened)
    {
        if (happened.BoosterType != BoosterType.Rotate)
            return;
        ShowGuidance();
        CallIfNeeded();
    }

    /// <summary>Explains itself to the player, once and for all. When there is nothing to show it on, it is tried again later.</summary>
    private void ShowGuidance()
    {
        int slot = GetBottomCanRotateIndex();
        if (boosterData.GuidanceComplete || isTrayComing || slot < 0 || !game.GetBottomIds().Any(shape => shape > 0 && game.BlockGroupCanPlace(shape)))
            return; // nobody wants to learn when the round has just ended
        boosterData.GuidanceComplete = true;
        boosterData.SaveData();
        // At once: the button has to be there when its new count arrives.
        GameEntry.Event.FireNow(this, BoosterGuidanceShowEvent.Create(BoosterType.Rotate, slot));
    }

    private void OnBoosterClick(object? sender, JBoosterClickedEvent happened)
    {
        if (happened.BoosterType != BoosterType.Rotate)
            return;
        if (boosterData.IsClicked)
            Deselect();
        else if (boosterData.count <= 0)
            OfferMore();
        else if (GetBottomCanRotateIndex() < 0)
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "There are no rotatable blocks");
        else
            Select();
        FireCount();
        CallIfNeeded();
    }

    /// <summary>Turning is free, but it has to be on before the drop after which nothing else fits. Nobody sees that coming.</summary>
    private void CallIfNeeded() =>
        Call(!isTrayComing && !boosterData.IsClicked && boosterData.count > 0 && game.CanNextDropNeedTurn());

    private void Call(bool isNeeded) => Fire(RotateBoosterNeededEvent.Create(isNeeded));

    private void OfferMore()
    {
        if (RewardVideoAdManager.Instance.HaveRewardVideo())
            Fire(BoosterTransformGetEvent.Create(BoosterType.Rotate, icon => GameEntry.UI.OpenUIForm(UIFormId.FreeBooster, new FreeBoosterFormData(boosterData, icon.ToWorld(default)))));
        else
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, StringUtility.NoAdToast);
    }

    private void Select()
    {
        boosterData.IsClicked = true;
        game.SetTurning(true);
        Fire(RotateBoosterSelectedEvent.Create());
    }

    /// <summary>Told only when something changes: the round judges the tray anew each time.</summary>
    private void Deselect()
    {
        game.SetTurning(false);
        if (!boosterData.IsClicked)
            return;
        boosterData.IsClicked = false;
        Fire(RotateBoosterUnSelectedEvent.Create());
    }

    private void Fire(GameEvent happened) => GameEntry.Event.Fire(this, happened);

    private void FireCount() => Fire(JBoosterCountChangedEvent.Create(BoosterType.Rotate, boosterData.count));

    /// <summary>The last slot whose group becomes another shape by turning, or -1.</summary>
    private int GetBottomCanRotateIndex() =>
        Array.FindLastIndex(game.GetBottomBlocks(), group => group != null && !WeaponUtility.CannotRotateBlock.Contains(group.ShapeId));
}
