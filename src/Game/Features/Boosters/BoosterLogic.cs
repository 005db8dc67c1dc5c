using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What a booster does in the classic game. The round calls the hooks of its steps.</summary>
public abstract class BoosterLogic(GameData gameData, BoosterDataBase boosterData)
{
    public BoosterDataBase BoosterData { get; } = boosterData;

    protected GameData GameData { get; } = gameData;

    public virtual bool CanUseBooster() => true;

    public virtual void UseBooster()
    {
        BoosterData.LastUsedPutId = GameData.GetCurPutCount();
        BoosterData.count--;
        BoosterData.SaveData();
        BoosterModuleManager.Instance.BoosterGroupData.UseBooster(BoosterData.boosterType);
        BoosterESDataManager.Instance.UseBooster(BoosterData);
        EventDataManger.Instance.ReportBoosterUseES();
    }

    /// <summary>Explains itself to the player, once and for all.</summary>
    /// <returns>False when there is nothing to show it on. It is tried again later.</returns>
    public virtual bool ShowGuidance()
    {
        BoosterData.GuidanceComplete = true;
        Fire(BoosterGuidanceShowEvent.Create(BoosterData.boosterType));
        return true;
    }

    public virtual void GameStart() { }

    public virtual void BeforePutBlockGroup() { }

    /// <summary>A group lies on the board. Its lines are still there, and nothing is saved yet.</summary>
    public virtual void AfterPutBlockGroup(BaseBlockGroupEntityData group) { }

    /// <summary>A new tray has been dealt, and is on its way to the screen.</summary>
    public virtual void GenBlockGroup() { }

    /// <summary>The tray stands, be it new or not.</summary>
    public virtual void GenBlockGroupEnd() { }

    public virtual void GameOver() { }

    public virtual void AddEvent() { }

    public virtual void RemoveEvent() { }

    protected void Fire(GameEvent happened) => GameEntry.Event.Fire(this, happened);

    protected void FireCount() => Fire(JBoosterCountChangedEvent.Create(BoosterData.boosterType, BoosterData.count));
}
