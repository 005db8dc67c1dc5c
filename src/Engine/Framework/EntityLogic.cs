using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Framework;

/// <summary>What a shown view does. It stays with its view and keeps its fields when both are used again.</summary>
public abstract class EntityLogic : Component
{
    /// <summary>The number it is shown under, or 0 while it is hidden.</summary>
    public int Id { get; internal set; }

    internal EntityGroup Group { get; set; } = null!; // set before any of the hooks below can run

    internal string AssetName { get; set; } = "";

    /// <summary>Called once, before it is shown for the first time.</summary>
    protected internal virtual void OnInit(object? userData) { }

    protected internal virtual void OnShow(object? userData) { }

    /// <summary>The view is no longer seen and lies with the spare ones of its group.</summary>
    protected internal virtual void OnHide() { }

    /// <summary>Called each frame while it is shown.</summary>
    protected internal virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }

    /// <summary>A view can go with the object that it was hung from.</summary>
    protected internal override void OnDestroy()
    {
        if (Id != 0)
            Host.Entities.HideEntity(Id);
    }
}
