/*
 * Plays the assigned tween animation for each ScreenShakeEvent from its creation on, without
 * looking at what the event carries.
 */
using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>Shakes its object when something heavy happens.</summary>
public sealed class ScreenShake : Component
{
    public required TweenAnimation TweenAnimation { get; set; }

    protected override void OnCreate() => Listen<ScreenShakeEvent>(OnShake);

    private void OnShake(object? sender, ScreenShakeEvent happened) => TweenAnimation.Play();
}
