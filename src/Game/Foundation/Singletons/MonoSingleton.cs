namespace Lumaret.Foundation;

/// <summary>
/// A component that exists once in every running game. Whoever asks first gets the one that a template has placed, or a new
/// object that no change of scenes removes.
/// </summary>
public abstract class MonoSingleton<T> : Component where T : MonoSingleton<T>, new()
{
    public static T Instance
    {
        get
        {
            var place = Place;
            if (place.Living is { } living)
                return living;
            var root = Host.Current.Root;
            return place.Living = root.AllBelow<T>().FirstOrDefault() ?? root.AddChild(typeof(T).Name).Add<T>();
        }
    }

    private static Registered<T> Place => Host.Current.Single<Registered<T>>();

    protected virtual void OnSingletonInit() { }

    protected virtual void Dispose() { }

    protected sealed override void OnCreate()
    {
        var place = Place;
        place.Living ??= (T)this;
        OnSingletonInit();
    }

    protected sealed override void OnDestroy()
    {
        Dispose();
        Place.Forget((T)this);
        Object.Destroy();
    }
}
