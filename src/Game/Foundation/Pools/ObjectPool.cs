namespace Lumaret.Foundation;

/// <summary>Scene objects that are used again, in pools by name.</summary>
public static class ObjectPool
{
    private const string CloneEnding = "(Clone)";

    private static ObjectPools Pools => Host.Current.ObjectPools;

    private static Names Known => Host.Current.Single<Names>();

    /// <summary>Puts an object that is in use into a pool, which is made when it is not there.</summary>
    public static void RegisterObject(string name, SceneObject obj)
    {
        (Pools.Get(name) ?? Pools.Create(name)).Register(obj, lent: true);
        Known.Pools.Add(name);
        Known.PoolOf[obj] = name;
    }

    /// <summary>A free object of the pool, or else a copy of the given one.</summary>
    public static SceneObject? getObj(string name, SceneObject? defaultObj)
    {
        var item = Pools.Get(name)?.Take();
        if (item == null && defaultObj is { IsDestroyed: false })
        {
            item = defaultObj.Clone();
            RegisterObject(name, item);
        }
        item?.Active = true;
        return item;
    }

    /// <summary>Gives an object back. Where nobody has registered it, its name tells the pool.</summary>
    public static void recycleObj(SceneObject obj)
    {
        string name = Known.PoolOf.GetValueOrDefault(obj) ?? (obj.Name.EndsWith(CloneEnding, StringComparison.Ordinal) ? obj.Name[..^CloneEnding.Length] : obj.Name);
        if (Pools.Get(name) is not { } pool)
        {
            Logging.LogError($"There is no pool \"{name}\".");
            return;
        }
        obj.Active = false;
        try
        {
            pool.GiveBack(obj);
        }
        catch (ArgumentException e)
        {
            Logging.LogError(e.Message);
        }
    }

    /// <summary>Destroys all pools with their objects.</summary>
    public static void ClearPoolObject()
    {
        foreach (string name in Known.Pools)
            Pools.Destroy(name);
        Known.Pools.Clear();
        Known.PoolOf.Clear();
    }

    private sealed class Names
    {
        public HashSet<string> Pools { get; } = [];

        public Dictionary<SceneObject, string> PoolOf { get; } = [];
    }
}
