/*
 * Holds the description that Read takes from a table row.
 */
namespace Lumaret;

public sealed class DRBlockTypeSetting : DataRow
{
    public string Description { get; private set; } = "";

    protected override void Read(DataColumns columns) => Description = columns.Text();
}
