namespace Lumaret.Foundation;

/// <summary>Where a host keeps the one instance of a class that is made when first asked for.</summary>
internal sealed class OnDemand<T> where T : class
{
    private readonly Lock gate = new();
    private volatile T? instance;

    /// <param name="init">Runs once the instance can be found, so that it may ask for itself.</param>
    public T Get(Func<T> make, Action<T> init)
    {
        if (instance is { } ready)
            return ready;
        lock (gate)
        {
            if (instance is { } made)
                return made;
            instance = made = make();
            init(made);
            return made;
        }
    }

    /// <summary>As <see cref="Get"/>, but nobody sees the instance before it is initialised.</summary>
    public T GetInitialised(Func<T> make, Action<T> init)
    {
        if (instance is { } ready)
            return ready;
        lock (gate)
        {
            if (instance is { } made)
                return made;
            made = make();
            init(made);
            instance = made;
            return made;
        }
    }

    public void Forget() => instance = null;
}
