using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Lets the player turn the groups of the tray. Each that is placed in another shape than it was dealt costs a booster.</summary>
public sealed class RotateBoosterLogic(GameData gameData, RotateBoosterData boosterData) : BoosterLogic(gameData, boosterData), IRoundCompanion
{
    private bool isTrayComing;
    private bool isPaid;

    private static BoosterESDataManager Reports => BoosterESDataManager.Instance;

    public void OnEnterGame() => GameEntry.Event.Subscribe<JBoosterClickedEvent>(OnBoosterClick);

    /// <summary>A round that was left while groups could be turned goes on so: perhaps nothing else fits.</summary>
    public void OnRoundStart(bool isNew)
    {
        if (!isNew && GameData.BasicData.IsTurning && BoosterData.count > 0)
            Select();
        else
            Deselect();
        FireCount();
    }

    public void BeforePut()
    {
        if (boosterData.IsClicked)
            Reports.NoteBeforeUse(BoosterData.count, GameData);
    }

    /// <summary>Paid within the step that saves the placement: whenever the game is killed, both are saved or neither.</summary>
    public void OnPut(BlockGroupPutEvent put)
    {
        isPaid = put.BlockGroupEntityData.IsUsedRotateBooster;
        if (!isPaid)
            return;
        BoosterData.count--;
        BoosterData.SaveData();
        if (BoosterData.count <= 0)
            Deselect();
        FireCount();
    }

    public void OnGroupRemoved()
    {
        if (!isPaid)
            return;
        Reports.ReportTipsShowUsedBooster(BoosterData.boosterType);
        Reports.UseBooster(BoosterData);
        BoosterESDataManager.Instance.ReportBoosterUseES();
        NVReporterManager.Instance.ClassicRotateUse();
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
        if (!BoosterData.GuidanceComplete && BoosterData.count > BoosterData.InitialCount)
            ShowGuidance();
    }

    public void OnRoundOver(bool isWon) => Deselect();

    public void OnLeaveGame()
    {
        GameEntry.Event.Unsubscribe<JBoosterClickedEvent>(OnBoosterClick);
        boosterData.IsClicked = false;
    }

    public override bool ShowGuidance()
    {
        int slot = GetBottomCanRotateIndex();
        if (isTrayComing || slot < 0 || !GameData.GetBottomIds().Any(shape => shape > 0 && GameData.BlockGroupCanPlace(shape)))
            return false; // nobody wants to learn when the round has just ended
        BoosterData.GuidanceComplete = true;
        BoosterData.SaveData();
        Fire(BoosterGuidanceShowEvent.Create(BoosterData.boosterType, slot));
        return true;
    }

    private void OnBoosterClick(object? sender, JBoosterClickedEvent happened)
    {
        if (happened.BoosterType != BoosterType.Rotate)
            return;
        if (boosterData.IsClicked)
            Deselect();
        else if (BoosterData.count <= 0)
            OfferMore();
        else if (GetBottomCanRotateIndex() < 0)
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "There are no rotatable blocks");
        else
            Select();
        FireCount();
    }

    private void OfferMore()
    {
        if (RewardVideoAdManager.Instance.HaveRewardVideo())
            Fire(BoosterTransformGetEvent.Create(BoosterType.Rotate, icon => GameEntry.UI.OpenUIForm(UIFormId.FreeBooster, new FreeBoosterFormData(BoosterData, icon.ToWorld(default)))));
        else
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, StringUtility.NoAdToast);
    }

    private void Select()
    {
        boosterData.IsClicked = true;
        GameData.SetTurning(true);
        Fire(RotateBoosterSelectedEvent.Create());
    }

    /// <summary>Told only when something changes: the round judges the tray anew each time.</summary>
    private void Deselect()
    {
        GameData.SetTurning(false);
        if (!boosterData.IsClicked)
            return;
        boosterData.IsClicked = false;
        Fire(RotateBoosterUnSelectedEvent.Create());
    }

    /// <summary>The last slot whose group becomes another shape by turning, or -1.</summary>
    private int GetBottomCanRotateIndex() =>
        Array.FindLastIndex(GameData.GetBottomBlocks(), group => group != null && !WeaponUtility.CannotRotateBlock.Contains(group.ShapeId));
}
