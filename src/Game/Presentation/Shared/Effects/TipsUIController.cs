using System.Numerics;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows what praises, counts and warns above the board. What a caller has to wait for tells its seconds.</summary>
public abstract class TipsUIController : SceneSingleton<TipsUIController>
{
    /// <summary>The pause in the place of a combo tip.</summary>
    private const float PauseSeconds = 0.55f;

    private static readonly Vector2 LeastComboPlace = new(-230, -361), MostComboPlace = new(250, 361);

    protected BaseEffectLoader? TipCombo { get; set; }

    protected BaseEffectLoader? TipNewBest { get; set; }

    protected BaseEffectLoader? TipUnbelievable { get; set; }

    protected BaseEffectLoader? TipCompliment { get; set; }

    protected BaseEffectLoader? TipNoPlaceLeft { get; set; }

    protected BaseEffectLoader? TipAddScore { get; set; }

    /// <summary>Shows the streak's number when lines were cleared in one.</summary>
    /// <returns>The seconds until the points may follow.</returns>
    public float TryShowComboEffect(int clearLineCount, int curStreakNum, Vector2 putCenter)
    {
        if (clearLineCount <= 0 || curStreakNum <= 0)
            return PauseSeconds;
        ManNvManager.Instance.OnStreakChance(GameMode.Common, curStreakNum);
        if (TipCombo?.GetCurStatePrefab() is not { } tip)
            return PauseSeconds;
        var level = ColorEffectSetting.Instance.IsComboEffectChange && GameUIController.Instance is { } screen
            ? screen.CurUILevel
            : GameUILevel.Level1;
        EffectManager.ShowEffect(tip, new ComboEffectData(curStreakNum, Vector2.Clamp(putCenter, LeastComboPlace, MostComboPlace), level));
        GameEntry.Event.Fire(this, Color2ComboEffectEvent.Create(curStreakNum));
        return tip.CurEffectInfo.Duration;
    }

    public void ShowScore(int clearLineCount, int score, Vector2 scorePos, float delay)
    {
        if (score > 0)
            Show(TipAddScore, new ScoreEffectData(score, clearLineCount, delay, scorePos));
    }

    /// <summary>Praises two lines and more.</summary>
    public float ShowCompliment(int lineCount, Vector2 complimentPos, float delay, int clearColorId, bool isPlaySound) => lineCount < 2
        ? 0
        : Show(TipCompliment, new ComplimentEffectData(lineCount, clearColorId, isPlaySound, delay, complimentPos));

    /// <summary>The board has been cleared to the last block.</summary>
    public float ShowUnbelievable(float delay) => Show(TipUnbelievable, new EffectDataBase(delay));

    public void ShowNewBast(float delay) => Show(TipNewBest, new EffectDataBase(delay));

    /// <summary>A new round begins: nothing that the last one has earned is shown over it.</summary>
    public void HideAll()
    {
        foreach (var tip in Object.AllBelow<EffectBase>(includeInactive: true))
            tip.HideEffect();
    }

    public void ShowNoPlaceLeft() => Show(TipNoPlaceLeft);

    public void HideTipNoPlaceLeft() => (TipNoPlaceLeft?.GetCurStatePrefab() as ColorNoPlaceTip)?.FadeAway();

    private static float Show(BaseEffectLoader? loader, EffectDataBase? data = null)
    {
        if (loader == null)
            return 0; // this style has no such tip
        var tip = loader.GetCurStatePrefab();
        EffectManager.ShowEffect(tip, data);
        return tip?.CurEffectInfo.Duration ?? 0;
    }
}
