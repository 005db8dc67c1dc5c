using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

/// <summary>Plays the animations of jointed figures.</summary>
public static class SpineHelper
{
    /// <param name="skeletonGraphic">Without a figure the animation is over at once, so that nobody waits for it.</param>
    /// <param name="callBack">Called at the end, and for a loop at the end of each round. Also called, at once, when the loop runs already.</param>
    /// <param name="clearOld">Whether the other tracks stop.</param>
    public static void PlayAnimation(Figure? skeletonGraphic, string animName, Action? callBack = null, int trackIndex = 0, bool loop = false, bool clearOld = false)
    {
        if (skeletonGraphic == null || (loop && skeletonGraphic.IsLooping(trackIndex) && skeletonGraphic.PlayingOn(trackIndex) == animName))
        {
            callBack?.Invoke();
            return;
        }
        if (clearOld)
            skeletonGraphic.ClearTracks();
        skeletonGraphic.Play(animName, onComplete: callBack, track: trackIndex, loop: loop);
    }
}
