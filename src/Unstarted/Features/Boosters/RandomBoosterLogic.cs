using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>Deals another tray in place of the present one.</summary>
public sealed class RandomBoosterLogic(GameData gameData, RandomBoosterData boosterData) : BoosterLogic(gameData, boosterData)
{
    public override bool CanUseBooster() => BoosterData.cd <= 0 || BoosterData.LastUsedPutId + BoosterData.cd < GameData.GetCurPutCount();

    public override void UseBooster()
    {
        Fire(GameReGenBlockEvent.Create());
        base.UseBooster();
    }
}
