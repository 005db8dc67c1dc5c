/*
 * Puts the live style's values where the shared code looks for them. Init sets the shadow switch,
 * then reads the effects by row number, then sets the measures and resource names. Tips and combo
 * effects go to EffectResourceManager, while the stripe and the outlines stay here for the board's
 * components, which must therefore start after Init.
 */
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The live style: its effects, its measures and how it shows numbers and taps.</summary>
public sealed class Color2ResourceManager : SingletonScript<Color2ResourceManager>
{
    /// <summary>The stripe of a cleared line.</summary>
    public EffectInfo NewClearLineEffectInfos { get; private set; } = EffectInfo.None;

    public Dictionary<GameUILevel, EffectInfo> NewBoardOutlineEffectInfos { get; } = [];

    /// <summary>Called at the start, once the tables have been read.</summary>
    public void Init()
    {
        ColorEffectSetting.Instance.IsShowBlockGroupShadow = true;
        CoverColorSetting();
        CoverStyleSetting();
    }

    /// <summary>
    /// Reads no table, so it can be called on its own to set these values again.
    /// </summary>
    public void CoverStyleSetting()
    {
        GameConfig.BlockWidth = GameConfig.BlockHeight = 122;
        GameConfig.BottomWidth = 960;
        var style = StyleManager.Instance;
        style.BlockColorCount = 5;
        style.GameOverForm = UIFormId.Color2GameOverForm;
        style.ScreenTapType = 1;
        style.BlockGroupResource = "Color2/block_group";
        style.BlockResource = "Color2/block";
        style.UseThousandSeparator = true;
    }

    private void CoverColorSetting()
    {
        var shared = EffectResourceManager.Instance;
        shared.TipScore = Read(1);
        shared.TipNewBest = Read(2);
        shared.TipCompliment = Read(3);
        shared.TipUnbelievable = Read(4);
        shared.TipNoPlaceLeft = Read(6);
        shared.ComboEffectInfos[GameUILevel.Level1] = Read(101);
        shared.ComboEffectInfos[GameUILevel.Level2] = Read(102);
        NewClearLineEffectInfos = Read(111);
        // Only the first two levels get an outline; at any other, Color2OutLineEffectMono keeps
        // the light it has. Setting by index lets Init run again, where Add would throw on the
        // second call.
        NewBoardOutlineEffectInfos[GameUILevel.Level1] = Read(181);
        NewBoardOutlineEffectInfos[GameUILevel.Level2] = Read(182);
    }

    /// <summary>
    /// A missing row is logged and gives EffectInfo.None, so one gap in the table does not keep the
    /// other effects from being read.
    /// </summary>
    private static EffectInfo Read(int id)
    {
        if (GameEntry.DataTable.GetDataRow<DRColor2EffectResource>(id) is { } row)
            return new EffectInfo(id, row.EffectPath, row.EffectDuration, row.AssetPriority);
        Logging.LogError($"The table of effects has no row {id}.");
        return EffectInfo.None;
    }
}
