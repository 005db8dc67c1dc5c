namespace Lumaret.Core;

/// <summary>The board and the tray, saved by the names of their members.</summary>
public sealed class BasicData
{
    /// <summary>The three slots; null is a group that has been placed.</summary>
    public BlockGroupData?[] CurBottomBlocks { get; set; } = new BlockGroupData?[GameConfig.DepthCount];

    /// <summary>The id of a block on each cell, as [x, y]; see <see cref="BlockIds"/>.</summary>
    public int[,] ChessBoardArr { get; set; } = new int[BoardMask.Size, BoardMask.Size];

    /// <summary>Whether the player may turn the groups of the tray. A round can go on by that alone, so it is saved with it.</summary>
    public bool IsTurning { get; set; }

    /// <summary>Whether the last group of the tray fitted nowhere while there was another one.</summary>
    public bool IsLastGroupStuck { get; set; }

    /// <summary>The board as bits, for everything that searches.</summary>
    public BoardMask Mask => BoardMask.Of(ChessBoardArr);

    /// <summary>A copy of the board that only tells which cells are taken, by a 1.</summary>
    public int[,] GetHPBoardArr()
    {
        int[,] taken = new int[BoardMask.Size, BoardMask.Size];
        var mask = Mask;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                taken[x, y] = mask[x, y] ? 1 : 0;
        return taken;
    }

    public bool ChessIsEmpty() => Mask == BoardMask.Empty;

    public void RemoveBottomData(int index) => CurBottomBlocks[index] = null;

    public void RemoveAllBottomData() => Array.Clear(CurBottomBlocks);

    public void ResetData()
    {
        RemoveAllBottomData();
        Array.Clear(ChessBoardArr);
        IsTurning = IsLastGroupStuck = false;
    }

    /// <summary>
    /// Completes what was loaded. A save that no round can have written, perhaps damaged or edited, gives an empty board
    /// and tray: anything else would break the round later.
    /// </summary>
    /// <param name="hasBlock">Whether the game's table has a block.</param>
    public void Init(Func<int, bool> hasBlock)
    {
        if (CurBottomBlocks is { } tray)
            for (int slot = 0; slot < tray.Length; slot++)
                if (tray[slot] is { ShapeId: <= 0 })
                    tray[slot] = null; // a weapon that found nothing: early versions saved it so
        if (IsBoardSound(hasBlock) && IsTraySound(hasBlock))
            return;
        CurBottomBlocks = new BlockGroupData?[GameConfig.DepthCount];
        ChessBoardArr = new int[BoardMask.Size, BoardMask.Size];
    }

    private bool IsBoardSound(Func<int, bool> hasBlock) =>
        ChessBoardArr is { } board && board.GetLength(0) == BoardMask.Size && board.GetLength(1) == BoardMask.Size
        && board.Cast<int>().All(value => value == BlockIds.Empty || hasBlock(value));

    private bool IsTraySound(Func<int, bool> hasBlock)
    {
        if (CurBottomBlocks is not { Length: GameConfig.DepthCount })
            return false;
        for (int slot = 0; slot < CurBottomBlocks.Length; slot++)
            if (CurBottomBlocks[slot] is { } group && (group.Index != slot || !group.Init(hasBlock)))
                return false;
        return true;
    }
}
