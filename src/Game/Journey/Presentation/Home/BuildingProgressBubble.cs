/*
 * Hangs a percentage above a building, moving under the building's parent first so that both
 * positions are measured alike.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;

namespace Lumaret.Journey.Presentation;

/// <summary>Says above a building how far it is.</summary>
public sealed class BuildingProgressBubble : Component
{
    private const float Gap = 12;

    /// <summary>
    /// No percentage equals -1, so the first Show writes the text.
    /// </summary>
    private int shown = -1;

    public required Label Process { get; set; }

    public void Show(BuildingMono building, float progress)
    {
        var item = building.Object;
        if (Object.Parent != item.Parent)
            Object.AttachTo(item.Parent);
        Object.Active = true;
        Object.Position = item.Position + new Vector2(0, item.Size.Y + Gap);
        // Cut, not rounded: 0.996 still reads 99%.
        int percent = (int)(progress * 100);
        if (percent != shown)
            Process.Text = $"{shown = percent}%";
    }
}
