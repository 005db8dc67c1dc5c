namespace Lumaret.Core;

/// <summary>A saved game with a board and a tray, without scores.</summary>
public abstract class BaseGameData : DataPrefs, IBaseGameDataGetter
{
    public BasicData BasicData { get; private set; } = new();

    /// <summary>Whether all of the saved board and tray could be read.</summary>
    protected bool IsBasicDataWhole { get; private set; }

    /// <summary>The weapon that has made the tray, when it has reached what it was made for.</summary>
    public virtual int? SuccessfulWeapon => null;

    /// <summary>The name of the saved board and tray.</summary>
    protected abstract string BasicDataKey { get; }

    public virtual void Init()
    {
        BasicData = GetData(BasicDataKey, new BasicData(), out bool isWhole);
        IsBasicDataWhole = isWhole;
        BasicData.Init(HasBlock);
    }

    public virtual void SaveData() => SaveData(BasicDataKey, BasicData);

    /// <summary>Lets the player turn the groups of the tray, or no longer.</summary>
    public void SetTurning(bool isTurning)
    {
        if (BasicData.IsTurning == isTurning)
            return;
        BasicData.IsTurning = isTurning;
        SaveData(BasicDataKey, BasicData);
    }

    public bool ChessBoardIsEmpty(int x, int y) => BasicData.ChessBoardArr[x, y] == BlockIds.Empty;

    public int[,] GetChessBoard() => BasicData.ChessBoardArr;

    public BlockGroupData?[] GetBottomBlocks() => BasicData.CurBottomBlocks;

    public int[] GetBottomIds() => [.. BasicData.CurBottomBlocks.Select(group => group?.ShapeId ?? 0)];

    public bool BlockGroupCanPlace(int shapeId) => BasicData.Mask.HasRoomFor(Shapes.Get(shapeId));

    /// <summary>Notes before a placement whether the group that will be left fits nowhere; that it fits again later is a feat.</summary>
    public void BeforePutBlockGroup(int groupDataIndex)
    {
        var others = BasicData.CurBottomBlocks.Where((group, slot) => group != null && slot != groupDataIndex).ToList();
        if (others is [{ } last])
            BasicData.IsLastGroupStuck = !BlockGroupCanPlace(last.ShapeId);
    }

    /// <summary>Writes the group onto the board. Whoever drops a group has made sure that it fits.</summary>
    public virtual IReadOnlyList<PutBlock> PutBlockGroup(BlockGroupData groupData, int x, int y)
    {
        var put = new PutBlock[groupData.Blocks.Count];
        for (int i = 0; i < put.Length; i++)
        {
            var block = groupData.Blocks[i];
            var cell = block.PositionData + new ChessPositionData(x, y);
            if (!ChessBoardIsEmpty(cell.X, cell.Y))
                Logging.LogError($"Cell ({cell.X}, {cell.Y}) of the board is taken.");
            BasicData.ChessBoardArr[cell.X, cell.Y] = block.BlockId;
            put[i] = new PutBlock(cell, i);
        }
        return put;
    }

    /// <summary>The full lines through the group that has just been placed, in the order of its shape's lines.</summary>
    public IReadOnlyList<int> GetCanClearLines(BlockGroupPutEvent data)
    {
        var board = BasicData.Mask;
        return [.. data.BlockGroupEntityData.CheckDestroyPosition
            .Select(line => LineId.OnBoard(line, data.PutPosX, data.PutPosY))
            .Where(line => board.IsFull(line))];
    }

    /// <summary>Hits every block of full lines, line by line: one where two of them cross is hit twice.</summary>
    public virtual void ClearLine(IReadOnlyList<int> canClearLines)
    {
        int[,] board = BasicData.ChessBoardArr;
        foreach (int line in canClearLines)
            foreach (var (x, y) in LineId.CellsOf(line))
                if (board[x, y] != BlockIds.Empty)
                    board[x, y] = HitBlock(board[x, y]);
    }

    public void RemoveBottomBlockGroup(BaseBlockGroupEntityData group) => BasicData.RemoveBottomData(group.GroupData.Index);

    public void RemoveAllBottomBlockGroup() => BasicData.RemoveAllBottomData();

    /// <summary>Whether the last placement has made room for the group that is left, which fitted nowhere before.</summary>
    public bool HasLastGroupComeFree()
    {
        if (!BasicData.IsLastGroupStuck || BasicData.CurBottomBlocks.OfType<BlockGroupData>().ToList() is not [var last])
            return false;
        return BasicData.IsLastGroupStuck = BlockGroupCanPlace(last.ShapeId);
    }

    /// <summary>Whether the tray is used up.</summary>
    public bool CheckNeedGenBlock() => BasicData.CurBottomBlocks.All(group => group == null);

    /// <summary>Puts new groups into the tray.</summary>
    public virtual BlockGroupData?[] TakeTray(IReadOnlyList<BlockGroupData> dealt)
    {
        foreach (var group in dealt)
            BasicData.CurBottomBlocks[group.Index] = group;
        return BasicData.CurBottomBlocks;
    }

    /// <summary>Judges the tray, and marks the groups that fit nowhere.</summary>
    /// <param name="cannotPutBlockGroup">How many groups fit nowhere as they are.</param>
    /// <returns>Whether the game is stuck. With an empty tray it is.</returns>
    public virtual bool CheckGameOver(out int cannotPutBlockGroup)
    {
        var groups = Groups().ToList();
        foreach (var group in groups)
            group.IsGrey = !BlockGroupCanPlace(group.ShapeId);
        cannotPutBlockGroup = groups.Count(group => group.IsGrey);
        return cannotPutBlockGroup == groups.Count
            && !(BasicData.IsTurning && groups.Any(group => Shapes.Rotations(group.ShapeId).Any(BlockGroupCanPlace)));
    }

    /// <summary>
    /// Whether the next drop can leave only groups that fit nowhere as they lie, though one of them would fit turned.
    /// </summary>
    public bool CanNextDropNeedTurn()
    {
        var board = BasicData.Mask;
        var (afterOne, afterTwo) = FindLastingBlocks();
        foreach (var group in BasicData.CurBottomBlocks)
        {
            if (group == null)
                continue;
            foreach (var place in Shapes.Get(group.ShapeId).Placements)
            {
                if (!board.Fits(place.Cells))
                    continue;
                var filled = board.With(place.Cells);
                ulong rows = filled.FullRows, columns = filled.FullColumns;
                if (NeedsTurn(filled.Without((rows ^ columns) & ~afterOne | rows & columns & ~afterTwo), group.Index))
                    return true;
            }
        }
        return false;
    }

    /// <summary>The cells that are still taken after a hit, and after two.</summary>
    private (ulong AfterOne, ulong AfterTwo) FindLastingBlocks()
    {
        ulong afterOne = 0, afterTwo = 0;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
            {
                int left = BasicData.ChessBoardArr[x, y] is var block and not BlockIds.Empty ? HitBlock(block) : BlockIds.Empty;
                if (left == BlockIds.Empty)
                    continue;
                afterOne |= BoardMask.Cell(x, y);
                if (HitBlock(left) != BlockIds.Empty)
                    afterTwo |= BoardMask.Cell(x, y);
            }
        return (afterOne, afterTwo);
    }

    /// <summary>Whether, without the group of a slot, the tray fits only turned.</summary>
    private bool NeedsTurn(BoardMask board, int placedSlot)
    {
        foreach (var group in BasicData.CurBottomBlocks)
            if (group != null && group.Index != placedSlot && board.HasRoomFor(Shapes.Get(group.ShapeId)))
                return false;
        foreach (var group in BasicData.CurBottomBlocks)
            if (group != null && group.Index != placedSlot)
                foreach (int turned in Shapes.Rotations(group.ShapeId))
                    if (board.HasRoomFor(Shapes.Get(turned)))
                        return true;
        return false;
    }

    /// <summary>Whether the game's table has a block. A saved board or tray with any other is refused.</summary>
    protected abstract bool HasBlock(int id);

    /// <summary>What a block becomes when a line through it is cleared: another one, itself, or nothing.</summary>
    protected virtual int HitBlock(int id) => BlockIds.Empty;

    protected IEnumerable<BlockGroupData> Groups() => BasicData.CurBottomBlocks.OfType<BlockGroupData>();
}
