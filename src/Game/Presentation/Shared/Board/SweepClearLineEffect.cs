using Lumaret.Core;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Something that sweeps along a cleared line, whose blocks go at once.</summary>
public class SweepClearLineEffect : BaseClearLineEffect
{
    public required Animator Animator { get; set; }

    public required Particles[] Sparks { get; set; }

    protected override void Play(int line, int textureId, Func<int, int, bool> destroyChessBlock)
    {
        DestroyLine(line, destroyChessBlock);
        Object.Rotation = LineId.IsRow(line) ? 0 : 90;
        foreach (var sparks in Sparks)
            sparks.Play();
        Animator.Play("sweep");
    }
}
