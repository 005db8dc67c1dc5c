namespace Lumaret.Foundation.Runtime;

/// <summary>Keeps a limited number of spare objects.</summary>
public sealed class ObjectPool<T>(int capacity, Func<T> create, Action<T> destroy)
{
    private readonly Stack<T> spare = new();

    /// <summary>The object released last, or a new one.</summary>
    public T Create() => spare.TryPop(out var item) ? item : create();

    public void Release(T obj)
    {
        if (spare.Count < capacity)
            spare.Push(obj);
        else
            destroy(obj);
    }
}
