namespace Lumaret.Foundation;

/// <summary>Values that are read from the store and written to it at every access, once in every running game.</summary>
public abstract class SingletonRealTimeData<T> : DataRealTimeSaveBase where T : SingletonRealTimeData<T>, new()
{
    public static T Instance => Host.Current.Single<OnDemand<T>>().Get(static () => new T(), static made => made.OnSingletonInit());

    protected virtual void OnSingletonInit() { }
}
