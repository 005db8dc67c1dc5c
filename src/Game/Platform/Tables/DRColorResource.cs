/*
 * Holds a resource's name and path from one table row, read in that order.
 */
namespace Lumaret;

public sealed class DRColorResource : DataRow
{
    public string ResourceName { get; private set; } = "";

    public string ResourcePath { get; private set; } = "";

    protected override void Read(DataColumns columns)
    {
        ResourceName = columns.Text();
        ResourcePath = columns.Text();
    }
}
