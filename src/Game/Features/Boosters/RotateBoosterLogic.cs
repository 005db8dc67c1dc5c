using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;
using Lumaret.Tools;

namespace Lumaret.Features;

/// <summary>Lets the player turn the groups of the tray. Each that is placed in another shape than it was dealt costs a booster.</summary>
public sealed class RotateBoosterLogic(GameData gameData, RotateBoosterData boosterData) : BoosterLogic(gameData, boosterData)
{
    private bool isTrayComing;

    private static BoosterESDataManager Reports => BoosterESDataManager.Instance;

    public override void GameStart()
    {
        Deselect();
        FireCount();
    }

    public override void BeforePutBlockGroup()
    {
        if (boosterData.IsClicked)
            Reports.NoteBeforeUse(BoosterData.count, GameData);
    }

    /// <summary>Paid within the step that saves the placement: whenever the game is killed, both are saved or neither.</summary>
    public override void AfterPutBlockGroup(BaseBlockGroupEntityData group)
    {
        if (!group.IsUsedRotateBooster)
            return;
        BoosterData.count--;
        BoosterData.SaveData();
        if (BoosterData.count <= 0)
            Deselect();
        FireCount();
        Reports.ReportTipsShowUsedBooster(BoosterData.boosterType);
        Reports.UseBooster(BoosterData);
        EventDataManger.Instance.ReportBoosterUseES();
        NVReporterManager.Instance.ClassicRotateUse();
    }

    public override void GenBlockGroup() => isTrayComing = true;

    /// <summary>Who has won a booster while there was no group to turn learns of it now.</summary>
    public override void GenBlockGroupEnd()
    {
        isTrayComing = false;
        if (!BoosterData.GuidanceComplete && BoosterData.count > BoosterData.InitialCount)
            ShowGuidance();
    }

    public override void GameOver() => Deselect();

    public override bool ShowGuidance()
    {
        int slot = GetBottomCanRotateIndex();
        if (isTrayComing || slot < 0 || !GameData.GetBottomIds().Any(shape => shape > 0 && GameData.CheckBlockGroupCanPlace(shape)))
            return false; // nobody wants to learn when the round has just ended
        BoosterData.GuidanceComplete = true;
        BoosterData.SaveData();
        Fire(BoosterGuidanceShowEvent.Create(BoosterData.boosterType, slot));
        return true;
    }

    public override void AddEvent()
    {
        GameEntry.Event.Subscribe<BlockGroupReGeneratorEvent>(OnNewTray);
        GameEntry.Event.Subscribe<JBoosterClickedEvent>(OnBoosterClick);
    }

    public override void RemoveEvent()
    {
        GameEntry.Event.Unsubscribe<BlockGroupReGeneratorEvent>(OnNewTray);
        GameEntry.Event.Unsubscribe<JBoosterClickedEvent>(OnBoosterClick);
        boosterData.IsClicked = false;
    }

    private void OnNewTray(object? sender, BlockGroupReGeneratorEvent happened) => Deselect();

    private void OnBoosterClick(object? sender, JBoosterClickedEvent happened)
    {
        if (happened.BoosterType != BoosterType.Rotate)
            return;
        PlayerOptManager.Instance.RecordClickRotateBtn();
        if (boosterData.IsClicked)
            Deselect();
        else if (BoosterData.count <= 0)
            OfferMore();
        else if (GetBottomCanRotateIndex() < 0)
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "There are no rotatable blocks");
        else
        {
            boosterData.IsClicked = true;
            Fire(RotateBoosterSelectedEvent.Create());
        }
        FireCount();
    }

    private void OfferMore()
    {
        if (RewardVideoAdManager.Instance.HaveRewardVideo())
            Fire(BoosterTransformGetEvent.Create(BoosterType.Rotate, icon => GameEntry.UI.OpenUIForm(UIFormId.FreeBooster, new FreeBoosterFormData(BoosterData, icon.ToWorld(default)))));
        else
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, StringUtility.NoAdToast);
    }

    /// <summary>Told only when something changes: the round judges the tray anew each time.</summary>
    private void Deselect()
    {
        if (!boosterData.IsClicked)
            return;
        boosterData.IsClicked = false;
        Fire(RotateBoosterUnSelectedEvent.Create());
    }

    /// <summary>The last slot whose group becomes another shape by turning, or -1.</summary>
    private int GetBottomCanRotateIndex() =>
        Array.FindLastIndex(GameData.GetBottomBlocks(), group => group != null && !WeaponUtility.CannotRotateBlock.Contains(group.ShapeId));
}
