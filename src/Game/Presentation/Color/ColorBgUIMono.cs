using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Color;

/// <summary>Meteors fall when a streak goes on, and several lines at once light up all that lies behind the board.</summary>
public sealed class ColorBgUIMono : BaseBgUIMono
{
    private const int LeastLinesOfFlash = 2;

    private SingleEffectAutoInstance<BgEffectMono>[] meteors = []; // by level; a fast hand clears again while they still fall
    private SingleEffectPrefabLoader<BgEffectMono>? flash;

    public required SceneObject MeteorParent { get; set; }

    public required SceneObject FlashParent { get; set; }

    public override void OnGameUIEffectShow(int clearLineCount, int curStreakNum, int streakLeftStep)
    {
        if (clearLineCount > 0 && curStreakNum > 0)
            meteors[Math.Min((int)GameUIController.Required.CurUILevel, meteors.Length - 1)].GetCurStatePrefab()?.ShowEffect(null);
        if (clearLineCount >= LeastLinesOfFlash && ColorEffectSetting.Instance.IsBlockOpen)
            flash?.GetCurStatePrefab()?.ShowEffect(null);
    }

    protected override void OnStart()
    {
        var effects = EffectResourceManager.Instance;
        meteors = [.. effects.GetLevels(EffectRow.StreakMeteor).Select(info => new SingleEffectAutoInstance<BgEffectMono>(MeteorParent, info))];
        flash = new(FlashParent, effects.Get(EffectRow.BackgroundFlash));
    }
}

/// <summary>An effect behind the board. While it plays it does not begin anew.</summary>
public sealed class BgEffectMono : AutoInstanceEffectBase
{
    public required Animator Animator { get; set; }

    public required string AnimatorName { get; set; }

    /// <summary>Plays along.</summary>
    public string? SideAnimatorName { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        if (IsPlaying)
            return;
        Object.Active = true;
        Animator.Play(AnimatorName);
        if (SideAnimatorName != null)
            Animator.Play(SideAnimatorName, track: 1);
        Host.Tweens.Sequence(this).Wait(CurEffectInfo.Duration);
    }
}
