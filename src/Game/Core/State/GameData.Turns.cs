namespace Lumaret.Core;

/// <summary>The steps of a turn: place, clear, judge and deal.</summary>
public partial class GameData
{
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

    /// <summary>Notes how the placement has left the board and the score.</summary>
    public void AfterPutBlock()
    {
        PlayerData.RoundComplexityList.Add(GetComplexity());
        PlayerData.RoundScoreList.Add(GetRealTimeScore());
    }

    public override BlockGroupData?[] TakeTray(IReadOnlyList<BlockGroupData> dealt)
    {
        PlayerData.BlockGenCount++;
        return base.TakeTray(dealt);
    }

    /// <summary>Judges the tray, and counts the groups that have turned grey and those that fit again.</summary>
    public override bool CheckGameOver(out int cannotPutBlockGroup)
    {
        var wereGrey = Groups().Where(group => group.IsGrey).ToList();
        bool isStuck = base.CheckGameOver(out cannotPutBlockGroup);
        int stillGrey = wereGrey.Count(group => group.IsGrey);
        PlayerData.GreyBlockSolvedCount += wereGrey.Count - stillGrey;
        if (cannotPutBlockGroup < Groups().Count())
            PlayerData.GreyBlockCount += cannotPutBlockGroup - stillGrey;
        return isStuck;
    }
}
