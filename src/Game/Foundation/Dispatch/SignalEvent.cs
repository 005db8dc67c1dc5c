namespace Lumaret.Foundation;

/// <summary>An event that says nothing but that it has happened.</summary>
public abstract class SignalEvent<T> : GameEvent where T : SignalEvent<T>, new()
{
    public static T Create() => Host.Current.Pool.Acquire<T>();
}
