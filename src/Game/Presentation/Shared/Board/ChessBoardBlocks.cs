using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The views on the board's cells: a block where one lies, and a ghost where the held group would land.</summary>
public sealed class ChessBoardBlocks : Component
{
    private static readonly Vector2 MiddleCell = new((GameConfig.chessRank - 1) / 2f);

    private readonly BaseBlockEntity?[,] blockEntities = new BaseBlockEntity?[GameConfig.chessRank, GameConfig.chessRank];
    private readonly int[,] blockGhostIds = new int[GameConfig.chessRank, GameConfig.chessRank]; // 0: none

    public required SceneObject BlockParent { get; set; }

    public required SceneObject BlockGhostParent { get; set; }

    /// <summary>Where a cell's middle lies, from the board's.</summary>
    public static Vector2 BlockPosition(int x, int y) => BlockPosition(new Vector2(x, y));

    /// <param name="cell">May lie between the middles of cells.</param>
    public static Vector2 BlockPosition(Vector2 cell) => (cell - MiddleCell) * Look.Current.BlockSize;

    /// <summary>The middle of the cell in which a place lies.</summary>
    public static Vector2 NearestBlockPosition(Vector2 place)
    {
        var cell = place / Look.Current.BlockSize + MiddleCell;
        return BlockPosition(new Vector2(MathF.Round(cell.X), MathF.Round(cell.Y)));
    }

    /// <summary>The view of the block on a cell, or null.</summary>
    public BaseBlockMono? BlockAt(int x, int y) => blockEntities[x, y]?.BlockMono;

    /// <summary>Shows a board from scratch. Its blocks pop up as those of a new tray do.</summary>
    public void ReloadChessData(int[,] board)
    {
        const float popSeconds = 0.2f;
        for (int x = 0; x < board.GetLength(0); x++)
            for (int y = 0; y < board.GetLength(1); y++)
            {
                if (ShowBlockEntity(x, y, board[x, y]) is not { } block)
                    continue;
                block.Object.Scale = default;
                block.Object.ScaleTo(1, popSeconds).Eased(Ease.OutBack);
            }
    }

    /// <summary>Takes over the blocks of a placed group.</summary>
    /// <param name="blocks">By their index in the group. A player can be faster than their views.</param>
    public void TakeBlocks(IReadOnlyList<PutBlock> places, IReadOnlyDictionary<int, BaseBlockEntity> blocks)
    {
        foreach (var (cell, index) in places)
            if (blocks.TryGetValue(index, out var block))
                PutBlockEntityToChess(cell, block);
    }

    /// <summary>Lays a block of a placed group onto a cell, with a little knock.</summary>
    private void PutBlockEntityToChess(ChessPositionData cell, BaseBlockEntity block)
    {
        const float landSeconds = 0.06f, knockSeconds = 0.14f;
        HideBlockEntity(cell.X, cell.Y); // one of a line that has yet to burst
        var (view, place) = (block.Object, BlockPosition(cell.X, cell.Y));
        var above = BlockParent.FromWorld(view.ToWorld(default));
        block.ChangeParent(BlockParent, place);
        (view.Position, view.Scale) = (above, new Vector2(1.1f));
        view.MoveTo(place, landSeconds);
        view.ScaleTo(1, knockSeconds).Eased(Ease.OutBack);
        block.ChangeBlockState(BlockLocationState.OnChess);
        block.BlockMono.Land();
        blockEntities[cell.X, cell.Y] = block;
    }

    /// <summary>Shows a block on a cell, in the place of what was there.</summary>
    /// <returns>Null when there is nothing to show.</returns>
    public BaseBlockMono? ShowBlockEntity(int x, int y, int id)
    {
        HideBlockEntity(x, y);
        if (id != BlockIds.Empty)
            blockEntities[x, y] = IBlockGroupScreen.Of(Object).ShowBlock(BlockEntityData.Create(id, BlockParent, BlockPosition(x, y), BlockLocationState.OnChess));
        return BlockAt(x, y);
    }

    /// <summary>Lets a block go in its own way. The cell is free at once.</summary>
    public void ClearBlockEntity(int x, int y)
    {
        if (blockEntities[x, y] is not { } block)
            return;
        blockEntities[x, y] = null;
        block.BlockMono.Clear(() => GameEntry.Entity.HideEntity(block));
    }

    public void HideBlockEntity(int x, int y)
    {
        if (blockEntities[x, y] is not { } block)
            return;
        blockEntities[x, y] = null;
        GameEntry.Entity.HideEntity(block);
    }

    /// <summary>Lets all blocks shrink out of sight, row by row from the top. They still have to be hidden.</summary>
    public void ShrinkAll()
    {
        const float secondsBetweenRows = 0.05f, shrinkSeconds = 0.22f;
        for (int x = 0; x < GameConfig.chessRank; x++)
            for (int y = 0; y < GameConfig.chessRank; y++)
                blockEntities[x, y]?.Object.ScaleTo(0, shrinkSeconds).Eased(Ease.InBack).Delayed((GameConfig.chessRank - 1 - y) * secondsBetweenRows);
    }

    /// <summary>Empties the board.</summary>
    public void HideAll()
    {
        for (int x = 0; x < GameConfig.chessRank; x++)
            for (int y = 0; y < GameConfig.chessRank; y++)
            {
                HideBlockEntity(x, y);
                HideBlockShadow(x, y);
            }
    }

    public void ShowBlockShadow(int x, int y, int textureId)
    {
        HideBlockShadow(x, y);
        blockGhostIds[x, y] = ShowGhost(x, y, textureId, BlockGhostType.Ghost, default);
    }

    /// <summary>Shows a ghost that fades in and out and hides itself.</summary>
    public void ShowGhostBlockFade(int x, int y, int textureId, GhostFadeSetting fade) => ShowGhost(x, y, textureId, BlockGhostType.Fade, fade);

    public void HideBlockShadow(int x, int y)
    {
        if (blockGhostIds[x, y] == 0)
            return;
        GameEntry.Entity.HideEntity(blockGhostIds[x, y]);
        blockGhostIds[x, y] = 0;
    }

    /// <summary>Shows a block in the colour of the held group, which would clear it.</summary>
    public void LightBlockEntity(int textureId, ChessPositionData cell)
    {
        if (blockEntities[cell.X, cell.Y] is not { } block)
            return;
        block.SetLightBlockId(textureId);
        block.ChangeBlockState(BlockVisualState.Light);
    }

    public void ChangeBlockState(int x, int y, BlockVisualState state) => blockEntities[x, y]?.ChangeBlockState(state);

    private int ShowGhost(int x, int y, int textureId, BlockGhostType type, GhostFadeSetting fade)
    {
        var data = new BlockGhostEntityData { TextureId = textureId, Parent = BlockGhostParent, LocalPosition = BlockPosition(x, y), CurType = type, Fade = fade };
        GameEntry.Entity.Show<BlockGhostEntity>(data, Look.Current.GhostResource, "BlockGhost");
        return data.Id;
    }
}
