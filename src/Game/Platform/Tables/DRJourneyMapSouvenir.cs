/*
 * Holds the sprite index that follows the comment column in a table row.
 */
namespace Lumaret;

public sealed class DRJourneyMapSouvenir : DataRow
{
    public int IconSpriteIndex { get; private set; }

    protected override void Read(DataColumns columns)
    {
        columns.Comment();
        IconSpriteIndex = columns.Int();
    }
}
