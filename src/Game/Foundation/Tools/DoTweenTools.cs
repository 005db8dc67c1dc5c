namespace Lumaret.Foundation;

/// <summary>Starts what templates have prepared as <see cref="TweenAnimation"/>.</summary>
public static class DoTweenTools
{
    /// <summary>Plays the animations on an object and its active descendants.</summary>
    /// <param name="id">Only those with this id; without one, all.</param>
    /// <param name="callBack">Called when the last has ended; not when one is stopped before.</param>
    public static void PlayTween(SceneObject go, string id = "", Action? callBack = null)
    {
        var animations = new List<TweenAnimation>();
        Collect(go, id, animations);
        if (animations.Count == 0)
            Logging.LogError($"There is no tween animation \"{id}\" on {go.Name}");
        int left = animations.Count;
        foreach (var animation in animations)
            animation.Play(() =>
            {
                if (--left == 0)
                    callBack?.Invoke();
            });
    }

    private static void Collect(SceneObject go, string id, List<TweenAnimation> found)
    {
        found.AddRange(go.Components.OfType<TweenAnimation>().Where(a => id == "" || a.Id == id));
        foreach (var child in go.Children)
            if (child.Active)
                Collect(child, id, found);
    }
}
