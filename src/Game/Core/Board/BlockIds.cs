namespace Lumaret.Core;

/// <summary>
/// What lies on a cell or in a group is the id of a block. Each kind of game has a table of its own for them; these mean
/// the same in all. Everything above 0 takes its cell.
/// </summary>
public static class BlockIds
{
    public const int Empty = 0;

    /// <summary>Colours begin at 1. What comes after them carries something to collect, or is in the way.</summary>
    public const int LastColour = 9;

    public const int Star = 101;
}
