using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>The board has been cleared to the last block.</summary>
public sealed class ColorUnbelievableTip : EffectBase
{
    private const float Seconds = 2;

    public required Animator Animator { get; set; }

    public override void ShowEffect(EffectDataBase? data)
    {
        HideEffect(); // the last one may still be seen
        Host.Tweens.Sequence(this)
            .Wait(data?.Delay ?? 0)
            .Call(() =>
            {
                ChessBoardUIController.Instance?.ShowUnbelievableDissolve();
                Object.Active = true;
                Animator.Play("show");
            })
            .Wait(Seconds)
            .Call(() => Object.Active = false);
    }
}
