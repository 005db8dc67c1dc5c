/*
 * Adds a particle effect to the inherited pop-up, if a remote parameter allows it, and removes it
 * on pick-up.
 */
using System.Numerics;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Classic;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Old;

/// <summary>The varnish of a new group glitters in its colour.</summary>
public sealed class OldBlockGroupEffect : Color2BlockGroupEffect
{
    private static readonly Parameter Switch = new(NavrelTopic.UIStyleTopic, "refresh_block_effect", """{"refresh_block_effect": 0}""");

    public required Particles Glitter { get; set; }

    public override void PlayBlockGroupAnimation(int slot)
    {
        base.PlayBlockGroupAnimation(slot);
        if (!Switch.IsOn("refresh_block_effect"))
            return;
        // Read anew for each animation, so the particles match the texture the group has now.
        Glitter.Colour = BlockManager.ColourOf(Object.Get<BlockGroupEntity>().EntityData.TextureId);
        Glitter.Play();
    }

    public override void OnBlockPickUp(Vector2 from, float scale)
    {
        base.OnBlockPickUp(from, scale);
        // Runs whatever the switch says; clearing takes away glitter that would otherwise linger
        // while the group is moved.
        Glitter.Clear();
    }
}
