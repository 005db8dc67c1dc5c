using Lumaret.Core;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>Turns groups of the tray.</summary>
public sealed class RotateBoosterData : BoosterDataBase
{
    public override BoosterType boosterType => BoosterType.Rotate;

    /// <summary>Whether the player may turn groups just now.</summary>
    [JsonIgnore]
    public bool IsClicked { get; set; }

    protected override void InitBoosterData(BoosterNvBase settings)
    {
        base.InitBoosterData(settings);
        GuidanceComplete = false;
    }
}

/// <summary>Deals another tray.</summary>
public sealed class RandomBoosterData : BoosterDataBase
{
    private ChapterBoosterNv chapters = new();

    public override BoosterType boosterType => BoosterType.Random;

    public override int GetRefreshCount() => AnyFrom(chapters.RefreshCount);

    public override int GetChapterId(int putBlockId) => putBlockId == LastUsedPutId ? chapters.StrategyUse : chapters.StrategyOwr;

    protected override void InitBoosterData(BoosterNvBase settings)
    {
        base.InitBoosterData(settings);
        GuidanceComplete = false;
    }

    protected override void UpdateBoosterNV(BoosterNvBase settings) => chapters = settings as ChapterBoosterNv ?? chapters;
}

/// <summary>Takes the last placement back.</summary>
public sealed class UndoBoosterData : BoosterDataBase
{
    public override BoosterType boosterType => BoosterType.Undo;

    /// <summary>Whether score and streak go back, too.</summary>
    public bool ScoreDeduction { get; set; }
}

/// <summary>Lets the blocks of the board fall down.</summary>
public sealed class MagnetBoosterData : BoosterDataBase
{
    private int chapter = -1;

    public override BoosterType boosterType => BoosterType.Magnet;

    public override int GetRefreshCount() => AnyFrom(ConfigDataManager.Instance.GetMagnetBoosterRefreshCount());

    public override int GetChapterId(int putBlockId) => chapter;

    protected override void UpdateBoosterNV(BoosterNvBase settings) => chapter = (settings as ChapterBoosterNv)?.StrategyOwr ?? chapter;
}
