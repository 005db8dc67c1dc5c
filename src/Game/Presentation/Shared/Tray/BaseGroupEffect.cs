using System.Numerics;

namespace Lumaret.Presentation.Shared;

/// <summary>How a group of the tray moves when it comes. Its object has one.</summary>
public class BaseGroupEffect : Component
{
    /// <summary>The group appears in a slot of the tray.</summary>
    public virtual void PlayBlockGroupAnimation(int slot) { }

    /// <summary>The group appears in a tray of the tutorial.</summary>
    public virtual void PlayGuidanceBlockGroupAnimation() { }

    /// <summary>A pointer has taken the group, which hovers over it at once.</summary>
    /// <param name="from">Where it was, from where it is now.</param>
    /// <param name="scale">How large it was.</param>
    public virtual void OnBlockPickUp(Vector2 from, float scale) { }

    /// <summary>A group of the tutorial is back in the tray.</summary>
    public virtual void OnBlockBackBottom() { }

    /// <summary>The group lies turned already; it shall be seen turning.</summary>
    /// <param name="quarters">Clockwise.</param>
    public virtual void OnBlockRotate(int quarters) { }

    /// <summary>The group lies as it shall lie, whatever motion it was in.</summary>
    public virtual void Settle() { }

    /// <summary>The group is hidden, and may come back as another.</summary>
    public virtual void Reset() => Settle();
}
