using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Old;

/// <summary>A slip of paper that tells a player once what keeps a streak alive. A tap takes it away.</summary>
public sealed class ComboToast : Component
{
    private const float ComesAfter = 2, StaysSeconds = 8;

    private static readonly Parameter Guidance =
        new(NavrelTopic.NOVICE_GUIDANCE_TOPIC_ID, "streak_guidance", """{"nonForcedGuidanceSwitch": 0}""");

    public required Animator Animator { get; set; }

    public required Button Button { get; set; }

    public void ShowOnce()
    {
        if (Host.Tweens.IsMoving(this) || !ComboToastData.Instance.IsFirst || !Guidance.IsOn("nonForcedGuidanceSwitch"))
            return;
        if (MainGameManager.Instance.MainGameDataGetter?.IsGuidanceComplete() == false)
            return; // the tutorial has its own words there
        Host.Tweens.Sequence(this)
            .Wait(ComesAfter)
            .Call(() =>
            {
                ComboToastData.Instance.IsFirst = false;
                Object.Active = true;
                Animator.Play("ShowComboTip");
            })
            .Wait(StaysSeconds)
            .Call(Fall);
    }

    /// <summary>It has been read, or there is no streak any more. Who has not seen it yet sees it in the next one.</summary>
    public void Fall()
    {
        Host.Tweens.Stop(this);
        if (Object.Active && Animator.Playing != "hide")
            Animator.Play("hide", onComplete: () => Object.Active = false);
    }

    protected override void OnCreate() => Button.Clicked += Fall;
}

/// <summary>Whether the player has yet to read it.</summary>
public sealed class ComboToastData : SingletonPrefsData<ComboToastData>
{
    public bool IsFirst { get => Kept(true, "ifFirstShowComboToast"); set => Keep(value, "ifFirstShowComboToast"); }

    public override string GetModuleKey() => "TopComboEffect_4_1";
}
