namespace Lumaret.Foundation;

/// <summary>Starts what templates have prepared as <see cref="TweenAnimation"/>.</summary>
public static class DoTweenTools
{
    /// <summary>Plays the animations on an object and its active descendants.</summary>
    /// <param name="id">Only those with this id; without one, all.</param>
    public static void PlayTween(SceneObject go, string id)
    {
        var animations = AnimationsOf(go).Where(animation => id == "" || animation.Id == id).ToList();
        if (animations.Count == 0)
            Logging.LogError($"There is no tween animation \"{id}\" on {go.Name}");
        foreach (var animation in animations)
            animation.Play();
    }

    private static IEnumerable<TweenAnimation> AnimationsOf(SceneObject go) =>
        go.Components.OfType<TweenAnimation>().Concat(go.Children.Where(static child => child.Active).SelectMany(AnimationsOf));
}
