using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Journey.Presentation;

/// <summary>
/// A building of an island, placed by its foot. While it is built it stands grey and still, and its colours rise from below.
/// Done, it comes to life, as it is wherever nobody says otherwise.
/// </summary>
public sealed class BuildingMono : Component
{
    private const float Overhang = 400; // sails and flags may reach beyond the drawing

    private Figure? grey, coloured;
    private Mask? rising;
    private float progress = 1;

    public required FigureDrawing Drawing { get; set; }

    /// <summary>What it does once it is done. Until then it stands as this begins.</summary>
    public required string Clip { get; set; }

    /// <summary>How it sounds then, if it does.</summary>
    public string Sound { get; set; } = "";

    /// <summary>What comes with it, such as people and flowers.</summary>
    public SceneObject[] Company { get; set; } = [];

    public bool IsComplete => progress >= 1 && Object.Active;

    /// <summary>It is not its turn yet.</summary>
    public void Hide()
    {
        Object.Active = false;
        ShowCompany(false);
    }

    /// <param name="progress">From 0 to 1, which is done.</param>
    public void Show(float progress)
    {
        this.progress = progress;
        Object.Active = true;
        ShowCompany(progress >= 1);
        Refresh();
    }

    protected override void OnCreate()
    {
        if (Object.Size == Vector2.Zero)
            Object.Size = Drawing.Size;
        var mask = Object.AddChild("rising");
        (mask.Anchor, mask.Pivot) = (new Vector2(0.5f, 0), new Vector2(0.5f, 0));
        rising = mask.Add<Mask>();
        coloured = AddFigure(mask, Drawing);
        Refresh();
    }

    private void Refresh()
    {
        if (rising == null || coloured == null)
            return; // not seen yet
        bool isComplete = progress >= 1;
        if (!isComplete && grey == null)
        {
            grey = AddFigure(Object, Drawing.Faded);
            grey.Object.Reorder(0);
        }
        if (grey != null)
            grey.Object.Active = !isComplete;
        coloured.Speed = isComplete ? 1 : 0;
        rising.Enabled = !isComplete;
        rising.Object.Size = new Vector2(Object.Size.X + Overhang, Object.Size.Y * progress);
    }

    private Figure AddFigure(SceneObject parent, FigureDrawing drawing)
    {
        var item = new SceneObject(Host, "figure") { Anchor = new Vector2(0.5f, 0), Pivot = new Vector2(0.5f, 0), Size = Object.Size };
        var figure = item.Add<Figure>();
        (figure.Drawing, figure.Autoplay, figure.Speed) = (drawing, Clip, 0);
        item.AttachTo(parent); // only now is it created, with its drawing
        return figure;
    }

    private void ShowCompany(bool isShown)
    {
        foreach (var item in Company)
            item.Active = isShown;
    }
}
