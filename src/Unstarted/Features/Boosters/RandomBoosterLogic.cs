/*
 * Using this booster asks for another tray through GameReGenBlockEvent and then books the use.
 * RandomBoosterData keeps the settings that tell which chapter deals and for how many deals. Its
 * choice of chapter depends on the LastUsedPutId that the booking records.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Deals another tray in place of the present one.</summary>
public sealed class RandomBoosterLogic(GameData gameData, RandomBoosterData boosterData) : BoosterLogic(gameData, boosterData)
{
    /// <summary>
    /// With cd = 1 and a last use at count 4, count 5 is still too early and 6 is allowed.
    /// </summary>
    public override bool CanUseBooster() => BoosterData.cd <= 0 || BoosterData.LastUsedPutId + BoosterData.cd < GameData.GetCurPutCount();

    public override void UseBooster()
    {
        // Fired while count and LastUsedPutId still hold their values from before this use.
        Fire(GameReGenBlockEvent.Create());
        base.UseBooster();
    }
}

/// <summary>What the player has of it.</summary>
public sealed class RandomBoosterData : BoosterDataBase
{
    public static readonly Setting<ChapterBoosterNv> Settings = new(new(NavrelTopic.BlockBooster, "random_booster",
        """{"switch": 1, "use_interval": 1, "initial_quantity": 1, "rv_reward": 30, "strategy_use": 9001, "strategy_owr": 9002, "refresh_count": [1, 3]}"""), RecordJson.ReadSome<ChapterBoosterNv>);

    private ChapterBoosterNv chapters = new();

    public override BoosterType boosterType => BoosterType.Random;

    public override int GetRefreshCount() => ChapterBoosterNv.AnyFrom(chapters.RefreshCount);

    /// <summary>
    /// After a use at count 12, 12 gives StrategyUse and 13 gives StrategyOwr.
    /// </summary>
    public override int GetChapterId(int putBlockId) => putBlockId == LastUsedPutId ? chapters.StrategyUse : chapters.StrategyOwr;

    protected override void InitBoosterData(BoosterNvBase settings)
    {
        base.InitBoosterData(settings);
        GuidanceComplete = false;
    }

    protected override void UpdateBoosterNV(BoosterNvBase settings) => chapters = settings as ChapterBoosterNv ?? chapters;
}
