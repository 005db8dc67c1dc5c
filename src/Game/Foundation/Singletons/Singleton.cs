namespace Lumaret.Foundation;

/// <summary>
/// A manager that exists once in every running game and is found only when it is ready: its initialisation must not ask
/// for its own instance.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => Place.GetInitialised(static () => new T(), static made => made.OnSingletonInit());

    private static OnDemand<T> Place => Host.Current.Single<OnDemand<T>>();

    /// <summary>Forgets the instance; the next to ask gets a new one.</summary>
    public virtual void OnDispose() => Place.Forget();

    protected virtual void OnSingletonInit() { }
}
