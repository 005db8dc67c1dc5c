/*
 * Shows the score, the best score and the state of the streak. The top UI passes the steps left
 * and the streak's number to the combo bar, which remembers its last level and animates only when
 * that changes. The panel behind the score comes from a loader that follows the UI level; it is
 * made in OnStart, so the calls to it allow for null. A setting decides whether streaks animate
 * the panel, while the bar is updated either way.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;
using SkiaSharp;

namespace Lumaret.Presentation.Color;

/// <summary>The score on a panel in the colour of the level, and a bar with the placements that the streak survives.</summary>
public sealed class ColorTopUIMono : BaseTopUIMono
{
    private MultiLevelEffectPrefabLoader<TopScoreStateMono>? panels;

    public required SceneObject TopScoreParent { get; set; }

    public required Animator Crown { get; set; }

    public required TopComboMono ComboEffect { get; set; }

    public override void InitScore(int curUIScore, int bestScore, bool isNewHigh)
    {
        ScoreText.ChangeScore(curUIScore);
        BestScoreText.ChangeScore(bestScore);
        Crown.Play(isNewHigh ? "color_crown_idle" : "normal");
    }

    /// <summary>
    /// Sets the bar alone, so the panel does not jump when a state is merely taken over.
    /// </summary>
    public override void InitTopComboState(int leftStreakStep, int curStreakNum) => ComboEffect.SetComboState(leftStreakStep, curStreakNum);

    public override void SetTopStreakState(int leftStreakStep, int curStreakNum)
    {
        ComboEffect.SetComboState(leftStreakStep, curStreakNum);
        if (!ColorEffectSetting.Instance.IsScoreBarChange || panels?.GetCurStatePrefab() is not { } panel)
            return;
        // With one or two steps left the panel is not touched: it jumps at a full count and goes
        // static at zero.
        if (leftStreakStep == TopComboMono.MostSteps)
            panel.ShowEffect(null);
        else if (leftStreakStep <= 0)
            panel.OnNoStreakState();
    }

    public override void HideStreakEffect()
    {
        if (ColorEffectSetting.Instance.IsScoreBarChange)
            panels?.GetCurStatePrefab()?.OnNoStreakState();
        // Zero steps empty the bar, and a zero streak leaves the label without a number.
        ComboEffect.SetComboState(0, 0);
    }

    public override void ShowCrownCollected() => Crown.Play("crown_collect", onComplete: () => Crown.Play("color_crown_idle"));

    protected override void OnCreate() => Listen<GameUILevelChangeEvent>((_, now) => panels?.ChangeUILevel(now.Level));

    protected override void OnStart() => panels = new(TopScoreParent, EffectRow.TopScore);
}

/// <summary>What lies behind the score at one level. It jumps with each cleared line of a streak.</summary>
public sealed class TopScoreStateMono : EffectBase
{
    public required Animator ClearLineAni { get; set; }

    public required CanvasGroup CanvasGroup { get; set; }

    public override void FadeShow()
    {
        (Object.Active, CanvasGroup.Alpha) = (true, 0);
        CanvasGroup.FadeTo(1, 0.3f);
    }

    public override void ShowEffect(EffectDataBase? data) => ClearLineAni.Play("clear");

    public void OnNoStreakState() => ClearLineAni.Play("color_score_streak_stage1_static");
}

/// <summary>A bar in thirds, with a fire for each placement that is left, and an alarm on the last.</summary>
public sealed class TopComboMono : Component
{
    public const int MostSteps = 3;

    private const float Seconds = 0.2f;

    // By steps left.
    private static readonly SKColor[] TopComboSliderColor = [new(0xFFF2261F), new(0xFFFA990A), new(0xFF00E5FF)];

    /// <summary>
    /// Starts at 0 to match the empty bar and dark fires of OnCreate, so a first call with no steps
    /// has nothing to animate.
    /// </summary>
    private int curComboLevel;

    public required Image ComboSlider { get; set; }

    public required Label ComboText { get; set; }

    /// <summary>The fires of one, two and three steps.</summary>
    public required CanvasGroup[] Fires { get; set; }

    public required SceneObject WarningEffect { get; set; }

    public void SetComboState(int leftStreakStep, int curStreakNum)
    {
        int left = Math.Clamp(leftStreakStep, 0, MostSteps);
        // Written before the early return, because the number can grow while the steps stay at
        // three.
        ComboText.Text = curStreakNum <= 0 ? "COMBO" : $"COMBO X{curStreakNum}";
        if (left == curComboLevel)
            return;
        ComboSlider.Object.StopTweens(); // a fast hand places while the last change is still seen
        ComboSlider.FillTo((float)left / MostSteps, Seconds).Eased(Ease.Linear);
        // With two steps left the bar fills to 2/3, takes colour 1 and lights Fires[1]. Zero steps
        // would give index -1, so they share the colour of one step.
        ComboSlider.TintTo(TopComboSliderColor[Math.Max(left - 1, 0)], Seconds).Eased(Ease.Linear);
        for (int steps = 1; steps <= MostSteps; steps++)
            Burn(Fires[steps - 1], steps == left);
        WarningEffect.Active = left == 1;
        curComboLevel = left;
    }

    protected override void OnCreate()
    {
        ComboSlider.FillAmount = 0;
        foreach (var fire in Fires)
            (fire.Alpha, fire.Object.Active) = (0, false);
    }

    private static void Burn(CanvasGroup fire, bool burns)
    {
        // A fire that is already out is skipped, or it would be switched on just to fade from
        // nothing to nothing.
        if (!burns && !fire.Object.Active)
            return;
        // Stops an unfinished fade-out, whose end would switch off a fire that has just been lit
        // again.
        fire.Object.StopTweens();
        fire.Object.Active = true;
        fire.FadeTo(burns ? 1 : 0, Seconds).Eased(Ease.InCubic).OnComplete(() => fire.Object.Active = burns);
    }
}
