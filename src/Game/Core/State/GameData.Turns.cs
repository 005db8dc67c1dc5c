namespace Lumaret.Core;

/// <summary>The steps of a turn: place, clear, judge and deal.</summary>
public partial class GameData
{
    /// <summary>Notes before a placement whether the group that will be left fits nowhere; that it fits again later is a feat.</summary>
    public void BeforePutBlockGroup(int groupDataIndex)
    {
        var others = BasicData.CurBottomBlocks.Where((group, slot) => group != null && slot != groupDataIndex).ToList();
        if (others is [{ } last])
            PlayerData.CurLastTwoBlockHasGrey = !BlockGroupCanPlace(last.ShapeId);
    }

    public override IReadOnlyList<PutBlock> PutBlockGroup(BlockGroupData groupData, int x, int y)
    {
        BoardData.SetCurPutBlock(groupData.ShapeId, x, y);
        if (PlayerData.IsFirstDownBlockGroup)
            PlayerData.RefreshBlockPreference[groupData.Index]++;
        PlayerData.IsFirstDownBlockGroup = false;
        return base.PutBlockGroup(groupData, x, y);
    }

    /// <summary>All full lines of the board: columns first, each kind in its order.</summary>
    public IReadOnlyList<int> GetAllCanClearLines()
    {
        var board = BasicData.Mask;
        var positions = Enumerable.Range(0, BoardMask.Size).ToList();
        return [.. positions.Select(LineId.Column).Concat(positions.Select(LineId.Row)).Where(board.IsFull)];
    }

    /// <summary>Clears lines and counts the placement, which can have cleared none.</summary>
    public void DOClearLine(IReadOnlyList<int> clearLines)
    {
        ClearLine(clearLines);
        AddStreakStep(clearLines.Count > 0);
        CountClearedLines(clearLines.Count, GetStreakNum());
        PlayerData.GuideType = 0;
    }

    /// <param name="streakNum">The streak's number after this placement.</param>
    public void CountClearedLines(int lineCount, int streakNum) => PlayerData.SetClearLine(lineCount, streakNum);

    /// <summary>Whether the tray is used up.</summary>
    public bool CheckNeedGenBlock() => BasicData.CurBottomBlocks.All(group => group == null);

    /// <summary>Puts new groups into the tray. The caller saves them with <see cref="AfterGenBlock"/>.</summary>
    public BlockGroupData?[] TakeTray(IReadOnlyList<BlockGroupData> dealt)
    {
        foreach (var group in dealt)
            BasicData.CurBottomBlocks[group.Index] = group;
        PlayerData.BlockGenCount++;
        return BasicData.CurBottomBlocks;
    }

    /// <summary>Judges the tray, and marks the groups that fit nowhere.</summary>
    /// <param name="cannotPutBlockGroup">How many groups fit nowhere as they are.</param>
    /// <returns>Whether the round is stuck.</returns>
    public bool CheckGameOver(out int cannotPutBlockGroup)
    {
        var groups = GroupsWithShape().ToList();
        cannotPutBlockGroup = 0;
        int newlyGrey = 0;
        foreach (var group in groups)
        {
            bool isGrey = !BlockGroupCanPlace(group.ShapeId);
            cannotPutBlockGroup += isGrey ? 1 : 0;
            newlyGrey += isGrey && !group.IsGrey ? 1 : 0;
            PlayerData.GreyBlockSolvedCount += !isGrey && group.IsGrey ? 1 : 0;
            group.IsGrey = isGrey;
        }
        if (cannotPutBlockGroup < groups.Count)
        {
            PlayerData.GreyBlockCount += newlyGrey;
            return false;
        }
        return !BasicData.IsTurning || !groups.Any(group => Shapes.Rotations(group.ShapeId).Any(BlockGroupCanPlace));
    }

    /// <summary>Whether the last placement has made room for the group that is left, which fitted nowhere before.</summary>
    public bool HasLastGroupComeFree()
    {
        if (!PlayerData.CurLastTwoBlockHasGrey || BasicData.CurBottomBlocks.OfType<BlockGroupData>().ToList() is not [var last])
            return false;
        return PlayerData.CurLastTwoBlockHasGrey = BlockGroupCanPlace(last.ShapeId);
    }
}
