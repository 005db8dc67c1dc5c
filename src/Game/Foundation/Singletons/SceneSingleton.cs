namespace Lumaret.Foundation;

/// <summary>A component of which a scene has one. It is there as long as its scene.</summary>
public abstract class SceneSingleton<T> : Component where T : SceneSingleton<T>
{
    /// <summary>The living component, or null while no scene has one.</summary>
    public static T? Instance => Place.Living;

    /// <summary>The same for those who make no sense without it.</summary>
    public static T Required => Instance ?? throw new InvalidOperationException($"No scene that is open has a {typeof(T).Name}.");

    private static Registered<T> Place => Host.Current.Single<Registered<T>>();

    /// <summary>Called once, in the place of OnCreate.</summary>
    protected virtual void Init() { }

    protected sealed override void OnCreate()
    {
        var place = Place;
        if (place.Living is { } other && other != this)
            throw new InvalidOperationException("An instance of this singleton already exists.");
        place.Living = (T)this;
        Init();
    }
}
