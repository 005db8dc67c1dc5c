using Lumaret.Core;
using Lumaret.Engine.Motion;

namespace Lumaret.Features;

/// <summary>The button of the booster that turns groups. It is lit while they can be turned, and calls when that will be needed.</summary>
public sealed class JRotateBoosterMono : JBaseBoosterMono
{
    private Routine? calling;

    public override BoosterType BoosterType => BoosterType.Rotate;

    /// <summary>Takes the icon's place while groups can be turned.</summary>
    public required SceneObject ClickedImage { get; set; }

    /// <summary>Takes the icon's place while the button calls.</summary>
    public required Animator Effect { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen<RotateBoosterSelectedEvent>((_, _) => Show(isClicked: true));
        Listen<RotateBoosterUnSelectedEvent>((_, _) => Show(isClicked: false));
        Listen<RotateBoosterNeededEvent>(OnNeeded);
    }

    protected override void OnDisable() => Show(isClicked: false);

    private void OnNeeded(object? sender, RotateBoosterNeededEvent happened)
    {
        if (happened.IsNeeded)
            calling ??= Run(Call());
        else
            HideEffect();
    }

    /// <summary>Calls loudly once, as soon as that can be seen, and then waits with a sign of life now and then.</summary>
    private IEnumerator<Wait> Call()
    {
        const float secondsOfFading = 0.3f;
        if (!Host.Pointers.CanReach(Object))
        {
            yield return Wait.Until(() => Host.Pointers.CanReach(Object));
            yield return Wait.Seconds(secondsOfFading); // what lay over it is still seen
        }
        (Effect.Object.Active, IconImage.Active) = (true, false);
        Effect.Play("call", onComplete: () => Effect.Play("wait"));
    }

    private void HideEffect()
    {
        calling?.Stop();
        calling = null;
        Effect.Object.Active = false;
        IconImage.Active = !ClickedImage.Active;
    }

    private void Show(bool isClicked)
    {
        ClickedImage.Active = isClicked;
        HideEffect();
    }
}
