namespace Lumaret.Foundation;

/// <summary>Saved values that exist once in every running game. They can be found while they are being read.</summary>
public abstract class SingletonPrefsData<T> : DataPrefs where T : SingletonPrefsData<T>, new()
{
    public static T Instance => Place.Get(static () => new T(), static made => made.OnSingletonInit());

    private static OnDemand<T> Place => Host.Current.Single<OnDemand<T>>();

    /// <summary>Forgets the instance; the next to ask reads the saved values anew.</summary>
    public static void Dispose() => Place.Forget();

    protected virtual void OnSingletonInit() { }
}
