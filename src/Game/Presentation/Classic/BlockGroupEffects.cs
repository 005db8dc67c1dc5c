using System.Numerics;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Classic;

/// <summary>How a group of the tray moves when it comes. Its object has one.</summary>
public class BaseGroupEffect : Component
{
    /// <summary>The group appears in the tray.</summary>
    public virtual void PlayBlockGroupAnimation() { }

    /// <summary>The group appears in a tray of the tutorial.</summary>
    public virtual void PlayGuidanceBlockGroupAnimation() { }

    /// <summary>The group is hidden, and may come back as another.</summary>
    public virtual void Reset() { }
}

/// <summary>The blocks pop up out of nothing.</summary>
public sealed class Color2BlockGroupEffect : BaseGroupEffect
{
    private const float Seconds = 0.15f;

    public required SceneObject Blocks { get; set; }

    public required SceneObject Shadows { get; set; }

    public override void PlayBlockGroupAnimation()
    {
        PopUp(Blocks);
        PopUp(Shadows);
    }

    public override void PlayGuidanceBlockGroupAnimation() => PlayBlockGroupAnimation();

    public override void Reset()
    {
        Blocks.StopTweens();
        Shadows.StopTweens();
        Blocks.Scale = Shadows.Scale = Vector2.One;
    }

    private static void PopUp(SceneObject part)
    {
        part.StopTweens();
        part.Scale = Vector2.Zero;
        part.ScaleTo(1, Seconds).Eased(Ease.OutBack);
    }
}
