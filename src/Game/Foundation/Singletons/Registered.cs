namespace Lumaret.Foundation;

/// <summary>Where a host keeps the one component of a class.</summary>
internal sealed class Registered<T> where T : Component
{
    private T? component;

    /// <summary>The component, or null when there is none or it has been destroyed.</summary>
    public T? Living
    {
        get => component is { IsDestroyed: false } ? component : null;
        set => component = value;
    }

    public void Forget(T gone)
    {
        if (component == gone)
            component = null;
    }
}
