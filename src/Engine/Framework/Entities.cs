using Lumaret.Engine.Scenes;
using Lumaret.Engine.Templates;

namespace Lumaret.Engine.Framework;

/// <summary>An entity has been shown, and is still.</summary>
public sealed class EntityShownEvent : GameEvent
{
    public int Id { get; internal set; }

    public EntityLogic Logic { get; internal set; } = null!; // set when it is fired

    protected internal override bool IsOutdated => Logic.Id != Id;
}

/// <summary>An entity cannot be shown, as its view is missing.</summary>
public sealed class EntityFailedEvent : GameEvent
{
    public int Id { get; internal set; }
}

/// <summary>Views of one kind, with the object that holds those not in use.</summary>
internal sealed class EntityGroup(SceneObject helper)
{
    public SceneObject Helper { get; } = helper;

    public List<EntityLogic> Spare { get; } = [];
}

/// <summary>Shows views under numbers that the game chooses, and uses hidden ones again.</summary>
public sealed class Entities(Host host)
{
    private readonly Dictionary<string, EntityGroup> groups = [];
    private readonly Dictionary<int, EntityLogic> shown = [];
    private readonly List<EntityLogic> updating = [];

    /// <summary>Shows a view and gives back its logic, whose show hook has run. An event follows.</summary>
    /// <param name="id">Anything but 0, and never one that is shown.</param>
    /// <returns>Null when there is no such view.</returns>
    public EntityLogic? ShowEntity(int id, Type logicType, string assetName, string groupName, object? userData = null)
    {
        if (!host.Resources.Has(assetName))
        {
            var failed = host.Pool.Acquire<EntityFailedEvent>();
            failed.Id = id;
            host.Warn($"There is no view {assetName}.");
            host.Events.Fire(this, failed);
            return null;
        }
        if (!groups.TryGetValue(groupName, out var group))
            groups[groupName] = group = new EntityGroup(host.Root.AddChild(groupName));

        var logic = group.Spare.FindLast(l => l.AssetName == assetName && l.GetType() == logicType);
        bool isNew = logic == null;
        logic ??= (EntityLogic)host.Resources.Get<Template>(assetName).Place(group.Helper).Add(logicType);
        group.Spare.Remove(logic);
        shown.Add(id, logic);
        (logic.Id, logic.Group, logic.AssetName) = (id, group, assetName);
        if (isNew)
            host.Try(static c => c.logic.OnInit(c.userData), (logic, userData));
        logic.Object.Active = true;
        host.Try(static c => c.logic.OnShow(c.userData), (logic, userData));

        var happened = host.Pool.Acquire<EntityShownEvent>();
        (happened.Id, happened.Logic) = (id, logic);
        host.Events.Fire(this, happened);
        return logic;
    }

    /// <summary>The entity shown under a number, or null.</summary>
    public EntityLogic? GetEntity(int id) => shown.GetValueOrDefault(id);

    /// <summary>Does nothing for a number under which nothing is shown.</summary>
    public void HideEntity(int id)
    {
        if (!shown.Remove(id, out var logic))
            return;
        logic.Id = 0;
        if (!logic.IsDestroyed)
        {
            logic.Object.AttachTo(logic.Group.Helper);
            logic.Object.Active = false;
            logic.Group.Spare.Add(logic);
        }
        host.Try(static l => l.OnHide(), logic);
    }

    public void HideEntity(EntityLogic logic) => HideEntity(logic.Id);

    public void HideAll()
    {
        foreach (int id in shown.Keys.ToArray())
            HideEntity(id);
    }

    /// <summary>Destroys the hidden views, which nobody wants to see again.</summary>
    public void DestroySpare()
    {
        foreach (var group in groups.Values)
        {
            foreach (var logic in group.Spare)
                logic.Object.Destroy();
            group.Spare.Clear();
        }
    }

    internal void Update()
    {
        updating.AddRange(shown.Values); // they may show and hide each other
        foreach (var logic in updating)
            if (logic.Id != 0)
                host.Try(static l => l.OnUpdate(l.Time.Delta, l.Time.RealDelta), logic);
        updating.Clear();
    }
}
