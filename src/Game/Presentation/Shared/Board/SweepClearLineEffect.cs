/*
 * Adds a sweep and sparks to the base class's clear effect, which calls Play once the cells'
 * bursts are set up.
 */
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Something that sweeps along a cleared line.</summary>
public class SweepClearLineEffect : BaseClearLineEffect
{
    public required Animator Animator { get; set; }

    public required Particles[] Sparks { get; set; }

    protected override void Play(int textureId)
    {
        foreach (var sparks in Sparks)
            sparks.Play();
        Animator.Play("sweep");
    }
}
