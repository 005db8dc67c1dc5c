using Lumaret.Presentation.Classic;
using Lumaret.Startup;

namespace Lumaret.Presentation.Shared;

/// <summary>Which template an effect is made of, and how long the next step waits for it.</summary>
/// <param name="Duration">Seconds.</param>
public sealed record EffectInfo(int Id, string AssetsPath, float Duration, int Priority)
{
    public static readonly EffectInfo None = new(0, "", 0, 0);
}

/// <summary>The effects that both game modes show, as the table of the style in use lists them.</summary>
public sealed class EffectResourceManager : SingletonScript<EffectResourceManager>
{
    public EffectInfo TipScore { get; private set; } = EffectInfo.None;

    public EffectInfo TipNewBest { get; private set; } = EffectInfo.None;

    public EffectInfo TipCompliment { get; private set; } = EffectInfo.None;

    public EffectInfo TipUnbelievable { get; private set; } = EffectInfo.None;

    public EffectInfo TipNoPlaceLeft { get; private set; } = EffectInfo.None;

    /// <summary>Only the first two levels have one; so too below.</summary>
    public IReadOnlyDictionary<GameUILevel, EffectInfo> ComboEffectInfos { get; private set; } = new Dictionary<GameUILevel, EffectInfo>();

    public EffectInfo NewClearLineEffectInfos { get; private set; } = EffectInfo.None;

    public IReadOnlyDictionary<GameUILevel, EffectInfo> NewBoardOutlineEffectInfos { get; private set; } = new Dictionary<GameUILevel, EffectInfo>();

    /// <summary>Reads the table, and puts the measures of this style in the place of the general ones.</summary>
    public void Init()
    {
        TipScore = Row(1);
        TipNewBest = Row(2);
        TipCompliment = Row(3);
        TipUnbelievable = Row(4);
        TipNoPlaceLeft = Row(6);
        ComboEffectInfos = Levels(101, 102);
        NewClearLineEffectInfos = Row(111);
        NewBoardOutlineEffectInfos = Levels(181, 182);
        CoverStyleSetting();
    }

    private static void CoverStyleSetting()
    {
        GameConfig.BlockWidth = GameConfig.BlockHeight = 122;
        GameConfig.BottomWidth = 960;
        var style = StyleManager.Instance;
        style.BlockColorCount = 5;
        style.ScreenTapType = 1;
        style.UseThousandSeparator = true;
    }

    private static Dictionary<GameUILevel, EffectInfo> Levels(int calm, int hot) => new() { [GameUILevel.Level1] = Row(calm), [GameUILevel.Level2] = Row(hot) };

    private static EffectInfo Row(int id) =>
        GameEntry.DataTable.GetDataRow<DRColor2EffectResource>(id) is { } row ? new(id, row.EffectPath, row.EffectDuration, row.AssetPriority) : EffectInfo.None;
}
