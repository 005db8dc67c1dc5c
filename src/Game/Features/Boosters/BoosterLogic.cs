using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What a booster does in the classic game.</summary>
public abstract class BoosterLogic(GameData gameData, BoosterDataBase boosterData) : IRoundCompanion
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
        BoosterESDataManager.Instance.ReportBoosterUseES();
    }

    /// <summary>Explains itself to the player, once and for all.</summary>
    /// <returns>False when there is nothing to show it on. It is tried again later.</returns>
    public virtual bool ShowGuidance()
    {
        BoosterData.GuidanceComplete = true;
        Fire(BoosterGuidanceShowEvent.Create(BoosterData.boosterType));
        return true;
    }

    protected void Fire(GameEvent happened) => GameEntry.Event.Fire(this, happened);

    protected void FireCount() => Fire(JBoosterCountChangedEvent.Create(BoosterData.boosterType, BoosterData.count));
}
