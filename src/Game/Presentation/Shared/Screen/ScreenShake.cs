using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Shakes its object when something heavy happens.</summary>
public sealed class ScreenShake : Component
{
    public required TweenAnimation TweenAnimation { get; set; }

    protected override void OnEnable() => GameEntry.Event.Subscribe<ScreenShakeEvent>(OnShake);

    protected override void OnDisable() => GameEntry.Event.Unsubscribe<ScreenShakeEvent>(OnShake);

    private void OnShake(object? sender, ScreenShakeEvent happened) => TweenAnimation.Play();
}
