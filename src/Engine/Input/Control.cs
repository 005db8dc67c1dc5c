namespace Lumaret.Engine.Input;

/// <summary>Something that the player operates, unless it is switched off for the moment.</summary>
public abstract class Control : PointerTarget
{
    /// <summary>When false it still swallows presses, but does nothing.</summary>
    public bool Interactable { get; set; } = true;

    protected internal override bool Invites => Interactable;
}
