using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Classic;

/// <summary>A beam of light along a cleared line, in the colour of the group that has filled it.</summary>
public sealed class Color2ClearLineEffect : BaseClearLineEffect
{
    public required Animator Animator { get; set; }

    public required Image Beam { get; set; }

    protected override void Play(int textureId)
    {
        Beam.Sprite = BeamOf(textureId);
        Animator.Play("eli");
    }

    protected override void OnCreate()
    {
        for (int colour = 0; colour < Look.Current.BlockColorCount; colour++)
            BeamOf(colour); // asked for now, it is there when a line bursts
    }

    private Sprite BeamOf(int textureId) => Host.Assets.Get<Sprite>($"effects/beam:{BlockManager.ColourOf(textureId)}");
}
