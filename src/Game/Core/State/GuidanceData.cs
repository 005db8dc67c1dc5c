namespace Lumaret.Core;

/// <summary>The levels of the tutorial, read from a file by the names of their members.</summary>
public sealed record GuidanceData(List<LevelDataItem> LevelData);

/// <param name="AllData">Cells of the board that are taken: [x, y] or [x, y, what lies there].</param>
/// <param name="TouchBlockData">The groups, in the order in which the player is to place them.</param>
/// <param name="GuideType">2 makes the level's board and tray those of the first round.</param>
/// <param name="GuideFirstText">The first is shown while the player places the level's groups, or while his first round begins.</param>
/// <param name="GuideSecondText">The first is shown once he has placed them.</param>
public sealed record LevelDataItem(
    List<int[]> AllData, List<TouchBlockData> TouchBlockData, int GuideType, List<string>? GuideFirstText = null, List<string>? GuideSecondText = null);

/// <param name="BlockGroupId">The shape.</param>
/// <param name="BlockGroupIndex">The slot of the tray.</param>
/// <param name="BlockGroupPutPos">The cell for the group's origin: [x, y] or [x, y, what its blocks are].</param>
public sealed record TouchBlockData(int BlockGroupId, int BlockGroupIndex, int[] BlockGroupPutPos);
