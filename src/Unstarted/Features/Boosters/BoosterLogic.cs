using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What a booster of the classic game does that is used up with the click on it.</summary>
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
        BoosterReports.Instance.UseBooster(BoosterData);
        BoosterReports.Instance.ReportBoosterUseES();
    }

    protected void Fire(GameEvent happened) => GameEntry.Event.Fire(this, happened);
}
