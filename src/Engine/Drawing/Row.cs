using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Drawing;

/// <summary>Keeps what hangs from its object side by side and together in the middle, however wide the texts become.</summary>
public sealed class Row : Component
{
    public float Gap { get; set; }

    protected internal override void OnLateUpdate()
    {
        var items = Object.Children; // foreach would allocate in each frame
        float left = Gap;
        for (int i = 0; i < items.Count; i++)
            left -= WidthOf(items[i]) + Gap;
        left /= 2;
        for (int i = 0; i < items.Count; i++)
        {
            float width = WidthOf(items[i]);
            items[i].Position = items[i].Position with { X = left + width / 2 };
            left += width + Gap;
        }
    }

    /// <summary>A text takes what it needs of its object's width.</summary>
    private static float WidthOf(SceneObject item) => Math.Min(item.TryGet<Label>()?.TextWidth ?? float.MaxValue, item.Size.X);
}
