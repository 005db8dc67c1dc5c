using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

public static class AnimatorHelper
{
    /// <summary>Plays a state, but leaves it alone when it is the present one.</summary>
    public static void PlayIfNotSame(ClipPlayer animator, string stateName) => animator.PlayIfNotSame(stateName);
}
