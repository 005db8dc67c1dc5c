/*
 * Holds a block's name, its height and width, and two scales, filled from one table row by Read.
 */
namespace Lumaret;

/// <summary>The size of a block in one style.</summary>
public sealed class DRBlockSetting : DataRow
{
    public string BlockName { get; private set; } = "";

    public int BlockHeight { get; private set; }

    public int BlockWidth { get; private set; }

    public float BlockScale { get; private set; }

    public float PickUpBlockScale { get; private set; }

    protected override void Read(DataColumns columns)
    {
        // Each call takes the next column, so these lines must keep the table's order.
        BlockName = columns.Text();
        BlockHeight = columns.Int();
        BlockWidth = columns.Int();
        BlockScale = columns.Float();
        PickUpBlockScale = columns.Float();
    }
}
