namespace Lumaret.Foundation;

/// <summary>
/// A manager that exists once in every running game, made when first asked for, from any thread.
/// It can be found while it initialises itself.
/// </summary>
public abstract class SingletonScript<T> where T : SingletonScript<T>, new()
{
    public static T Instance => Host.Current.Single<OnDemand<T>>().Get(static () => new T(), static made => made.OnSingletonInit());

    protected virtual void OnSingletonInit() { }
}
