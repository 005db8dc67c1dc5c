/*
 * Keeps one combined delegate for each text, so that callers and listeners need not know each
 * other. Adding goes through Add, which compares exact delegate types, and invoking goes through
 * Find. A call that finds no fitting delegate does nothing.
 */
namespace Lumaret.Foundation.Runtime;

/// <summary>
/// Calls listeners by the text they listen to. The first listener of a text decides which arguments it has; others are not
/// taken. The game's own events have classes, see <see cref="EventBus"/>.
/// </summary>
public sealed class Message
{
    /// <summary>
    /// An entry goes with its last listener; after that the text may take other arguments.
    /// </summary>
    private readonly Dictionary<string, Delegate> listeners = [];

    /// <summary>The one of the whole game.</summary>
    public static Message Global => Host.Current.Single<Message>();

    public void AddListener(string key, Action listener) => Add(key, listener);

    public void AddListener<T1>(string key, Action<T1> listener) => Add(key, listener);

    public void AddListener<T1, T2>(string key, Action<T1, T2> listener) => Add(key, listener);

    public void AddListener<T1, T2, T3>(string key, Action<T1, T2, T3> listener) => Add(key, listener);

    public void AddListener<T1, T2, T3, T4>(string key, Action<T1, T2, T3, T4> listener) => Add(key, listener);

    public void RemoveListener(string key, Delegate listener)
    {
        if (!listeners.TryGetValue(key, out var present) || present.GetType() != listener.GetType())
            return;
        // Takes off one occurrence, so a listener added twice must be removed twice.
        if (Delegate.Remove(present, listener) is { } left)
            listeners[key] = left;
        else
            listeners.Remove(key);
    }

    /// <summary>
    /// Delegates are immutable: a listener that adds or removes some meanwhile changes only later
    /// calls.
    /// </summary>
    public void Invoke(string key) => Find<Action>(key)?.Invoke();

    /// <summary>
    /// The argument's static type counts: Invoke(key, 1) looks for Action&lt;int&gt; and misses an
    /// Action&lt;long&gt;.
    /// </summary>
    public void Invoke<T1>(string key, T1 first) => Find<Action<T1>>(key)?.Invoke(first);

    public void Invoke<T1, T2>(string key, T1 first, T2 second) => Find<Action<T1, T2>>(key)?.Invoke(first, second);

    public void Invoke<T1, T2, T3>(string key, T1 first, T2 second, T3 third) => Find<Action<T1, T2, T3>>(key)?.Invoke(first, second, third);

    public void Invoke<T1, T2, T3, T4>(string key, T1 first, T2 second, T3 third, T4 fourth) =>
        Find<Action<T1, T2, T3, T4>>(key)?.Invoke(first, second, third, fourth);

    private void Add(string key, Delegate listener)
    {
        // Types are compared first because Delegate.Combine throws when they differ.
        if (!listeners.TryGetValue(key, out var present))
            listeners[key] = listener;
        else if (present.GetType() == listener.GetType())
            listeners[key] = Delegate.Combine(present, listener);
    }

    /// <summary>
    /// The cast follows contravariance, so a search for Action&lt;string&gt; also finds an
    /// Action&lt;object&gt;.
    /// </summary>
    private T? Find<T>(string key) where T : Delegate => listeners.GetValueOrDefault(key) as T;
}
