namespace Lumaret.Presentation.Shared;

/// <summary>The parts of a group's view.</summary>
public sealed class BlockGroupMono : Component
{
    /// <summary>Holds the blocks.</summary>
    public required SceneObject BlocksTran { get; set; }

    /// <summary>Holds their shadows, beneath all of them.</summary>
    public required SceneObject ShadowTran { get; set; }

    /// <summary>Lets the player turn the group while the booster for it is on.</summary>
    public required BlockRotateUIScript RotateScript { get; set; }
}
