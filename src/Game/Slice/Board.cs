using System.Numerics;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>Shows the grid: its blocks, the ghost of a shape held above it, and lines that burst.</summary>
public sealed class Board : Component
{
    public const float CellSize = 115;

    private readonly Grid grid = new();
    private readonly Dictionary<Cell, Block> blocks = [];
    private (Shape Shape, Cell At)? preview;

    public required SceneObject Cells { get; set; }

    public required SceneObject Ghosts { get; set; }

    public required SceneObject Effects { get; set; }

    public required Template Block { get; set; }

    public required Template Burst { get; set; }

    public static Vector2 PlaceOf(Cell cell) => new Vector2(cell.X - (Grid.Size - 1) / 2f, cell.Y - (Grid.Size - 1) / 2f) * CellSize;

    /// <summary>The cell whose middle is nearest to a place on the screen.</summary>
    public Cell CellAt(Vector2 place)
    {
        var cells = Cells.FromWorld(place) / CellSize + new Vector2((Grid.Size - 1) / 2f);
        return new Cell((int)MathF.Round(cells.X), (int)MathF.Round(cells.Y));
    }

    public bool Fits(Shape shape, Cell at) => grid.Fits(shape, at);

    public IEnumerable<Cell> PlacesFor(Shape shape) => grid.PlacesFor(shape);

    /// <summary>Shows where a shape would lie and which lines it would clear, or nothing where it does not fit.</summary>
    public void Preview(Shape shape, Cell at)
    {
        if (preview == (shape, at))
            return;
        EndPreview();
        if (!Fits(shape, at))
            return;
        preview = (shape, at);
        foreach (var part in shape.Cells)
            AddBlock(Ghosts, part + at, shape.Colour);
        foreach (var cell in grid.LinesFilledBy(shape, at))
            if (blocks.TryGetValue(cell, out var block))
                block.Show(shape.Colour, lit: true);
    }

    public void EndPreview()
    {
        if (preview == null)
            return;
        preview = null;
        while (Ghosts.Children.Count > 0)
            Ghosts.Children[0].Destroy();
        foreach (var block in blocks.Values)
            block.Paint(block.Colour);
    }

    /// <summary>Lays a shape down and clears the lines that it fills.</summary>
    /// <returns>How many cells were cleared.</returns>
    public int Place(Shape shape, Cell at)
    {
        EndPreview();
        var cleared = grid.LinesFilledBy(shape, at);
        foreach (var part in shape.Cells)
        {
            grid[part + at] = true;
            blocks[part + at] = AddBlock(Cells, part + at, shape.Colour);
        }
        foreach (var cell in cleared)
            Clear(cell, shape.Colour, delay: Vector2.Distance(PlaceOf(cell), PlaceOf(at)) / 5000);
        return cleared.Count;
    }

    private void Clear(Cell cell, string colour, float delay)
    {
        grid[cell] = false;
        blocks.Remove(cell, out var block);
        var item = block!.Object;
        Host.Tweens.Sequence(item).Wait(delay).Call(() =>
        {
            var burst = Burst.Place(Effects).Get<Particles>();
            burst.Object.Position = item.Position;
            burst.Colour = colour;
            burst.Play();
            item.Destroy();
        });
    }

    private Block AddBlock(SceneObject parent, Cell cell, string colour)
    {
        var item = Block.Place(parent);
        item.Position = PlaceOf(cell);
        var block = item.Get<Block>();
        block.Paint(colour);
        return block;
    }
}
