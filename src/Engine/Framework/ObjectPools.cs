using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Framework;

/// <summary>Pools of scene objects by name. They outlive whoever made them.</summary>
public sealed class ObjectPools
{
    private readonly Dictionary<string, SceneObjectPool> pools = [];

    public SceneObjectPool? Get(string name) => pools.GetValueOrDefault(name);

    public SceneObjectPool Create(string name)
    {
        var pool = new SceneObjectPool();
        pools.Add(name, pool);
        return pool;
    }

    /// <summary>Destroys a pool and its objects, also those that are lent.</summary>
    public void Destroy(string name)
    {
        if (pools.Remove(name, out var pool))
            pool.DestroyAll();
    }
}

/// <summary>Objects that are lent to one user at a time.</summary>
public sealed class SceneObjectPool
{
    private readonly Dictionary<SceneObject, bool> isLent = [];

    public void Register(SceneObject item, bool lent) => isLent.Add(item, lent);

    /// <summary>Lends a free object, or none when all are out.</summary>
    public SceneObject? Take()
    {
        foreach (var (item, lent) in isLent)
            if (!lent && !item.IsDestroyed)
            {
                isLent[item] = true;
                return item;
            }
        return null;
    }

    /// <exception cref="ArgumentException">The object was never registered here.</exception>
    public void GiveBack(SceneObject item)
    {
        if (!isLent.ContainsKey(item))
            throw new ArgumentException($"\"{item.Name}\" does not belong to this pool.");
        isLent[item] = false;
    }

    internal void DestroyAll()
    {
        foreach (var item in isLent.Keys.ToArray())
            item.Destroy();
        isLent.Clear();
    }
}
