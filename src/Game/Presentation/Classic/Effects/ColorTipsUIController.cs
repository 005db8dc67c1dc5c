using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>The tips of the live style.</summary>
public sealed class ColorTipsUIController : TipsUIController
{
    private ColorComboLoader? combos;

    public required SceneObject ComboParent { get; set; }

    public required SceneObject ScoreParent { get; set; }

    public required SceneObject ComplimentParent { get; set; }

    /// <summary>At the score, where no hand is needed. Null on a screen that shows none.</summary>
    public SceneObject? NewBestParent { get; set; }

    /// <summary>Over the tray, none of whose groups fits any more.</summary>
    public required SceneObject NoPlaceParent { get; set; }

    protected override void Init() => Listen<GameUILevelChangeEvent>((_, now) => combos?.ChangeUILevel(now.Level));

    protected override void OnStart()
    {
        var rows = EffectResourceManager.Instance;
        TipCombo = combos = new ColorComboLoader(ComboParent);
        TipAddScore = new SingleEffectAutoInstance<AutoInstanceEffectBase>(ScoreParent, rows.TipScore);
        TipNewBest = NewBestParent == null ? null : new SingleEffectPrefabLoader<ColorNewBestTip>(NewBestParent, rows.TipNewBest);
        TipUnbelievable = new SingleEffectPrefabLoader<ColorUnbelievableTip>(Object, rows.TipUnbelievable);
        TipCompliment = new SingleEffectAutoInstance<FlareComplimentTip>(ComplimentParent, rows.TipCompliment);
        TipNoPlaceLeft = new SingleEffectPrefabLoader<ColorNoPlaceTip>(NoPlaceParent, rows.TipNoPlaceLeft);
    }
}
