using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Slice;

/// <summary>A word of praise that comes and goes as its clip says.</summary>
public sealed class Praise : Component
{
    public required Label Word { get; set; }

    public required Label Points { get; set; }

    public void Show(string points)
    {
        Points.Text = points;
        Object.Get<Animator>().Play("show", onComplete: Object.Destroy);
    }
}
