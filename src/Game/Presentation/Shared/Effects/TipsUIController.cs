using System.Numerics;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows what praises, counts and warns above the board. What a caller has to wait for tells its seconds.</summary>
public class TipsUIController : SceneSingleton<TipsUIController>
{
    /// <summary>The pause in the place of a combo tip.</summary>
    private const float PauseSeconds = 0.55f;

    private MultiLevelEffectPrefabLoader<EffectBase>? combos;
    private BaseEffectLoader? newBest, unbelievable, compliment, noPlaceLeft, addScore;

    public required SceneObject ComboParent { get; set; }

    public required SceneObject ScoreParent { get; set; }

    public required SceneObject ComplimentParent { get; set; }

    /// <summary>At the score, where no hand is needed. Null on a screen that shows none.</summary>
    public SceneObject? NewBestParent { get; set; }

    /// <summary>Over the tray, none of whose groups fits any more.</summary>
    public required SceneObject NoPlaceParent { get; set; }

    /// <summary>Shows the streak's number when lines were cleared in one.</summary>
    /// <returns>The seconds until the points may follow.</returns>
    public float TryShowComboEffect(int clearLineCount, int curStreakNum, Vector2 putCenter)
    {
        if (clearLineCount <= 0 || curStreakNum <= 0)
            return PauseSeconds;
        ManNvManager.OnStreakChance(GameMode.Common, curStreakNum);
        if (combos?.GetCurStatePrefab() is not { } tip)
            return PauseSeconds;
        var level = ColorEffectSetting.Instance.IsComboEffectChange && GameUIController.Instance is { } screen
            ? screen.CurUILevel
            : GameUILevel.Level1;
        EffectManager.ShowEffect(tip, new ComboEffectData(curStreakNum, PlaceCombo(putCenter, curStreakNum), level));
        GameEntry.Event.Fire(this, Color2ComboEffectEvent.Create(curStreakNum));
        return tip.CurEffectInfo.Duration;
    }

    public void ShowScore(int clearLineCount, int score, Vector2 scorePos, float delay, int curStreakNum = 0)
    {
        if (score > 0)
            Show(addScore, new ScoreEffectData(score, clearLineCount, curStreakNum, delay, scorePos));
    }

    /// <summary>Praises two lines and more.</summary>
    public float ShowCompliment(int lineCount, Vector2 complimentPos, float delay, int clearColorId, bool isPlaySound) => lineCount < 2
        ? 0
        : Show(compliment, new ComplimentEffectData(lineCount, clearColorId, isPlaySound, delay, complimentPos));

    /// <summary>The board has been cleared to the last block.</summary>
    public float ShowUnbelievable(float delay) => Show(unbelievable, new EffectDataBase(delay));

    public void ShowNewBast(float delay) => Show(newBest, new EffectDataBase(delay));

    /// <summary>A new round begins: nothing that the last one has earned is shown over it.</summary>
    public void HideAll()
    {
        foreach (var tip in Object.AllBelow<EffectBase>(includeInactive: true))
            tip.HideEffect();
    }

    /// <summary>Nothing can be touched from now on, even while the words are still to come.</summary>
    public void ShowNoPlaceLeft(float delay = 0) => Show(noPlaceLeft, new EffectDataBase(delay));

    public void HideTipNoPlaceLeft() => (noPlaceLeft?.GetCurStatePrefab() as ColorNoPlaceTip)?.FadeAway();

    protected override void Init() => Listen<GameUILevelChangeEvent>((_, now) => combos?.ChangeUILevel(now.Level));

    protected override void OnStart()
    {
        var effects = EffectResourceManager.Instance;
        combos = new(ComboParent, EffectRow.Combo);
        addScore = new SingleEffectAutoInstance<AutoInstanceEffectBase>(ScoreParent, effects.Get(EffectRow.TipScore));
        newBest = NewBestParent == null ? null : new SingleEffectPrefabLoader<EffectBase>(NewBestParent, effects.Get(EffectRow.TipNewBest));
        unbelievable = new SingleEffectPrefabLoader<EffectBase>(Object, effects.Get(EffectRow.TipUnbelievable));
        compliment = new SingleEffectAutoInstance<AutoInstanceEffectBase>(ComplimentParent, effects.Get(EffectRow.TipCompliment));
        noPlaceLeft = new SingleEffectPrefabLoader<ColorNoPlaceTip>(NoPlaceParent, effects.Get(EffectRow.TipNoPlaceLeft));
    }

    /// <summary>Keeps the streak's number within the room that the look has for it.</summary>
    protected virtual Vector2 PlaceCombo(Vector2 centre, int curStreakNum) => Vector2.Clamp(centre, new(-230, -361), new(250, 361));

    private static float Show(BaseEffectLoader? loader, EffectDataBase data)
    {
        if (loader == null)
            return 0; // this style has no such tip
        var tip = loader.GetCurStatePrefab();
        EffectManager.ShowEffect(tip, data);
        return tip?.CurEffectInfo.Duration ?? 0;
    }
}
