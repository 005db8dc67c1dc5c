using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>What the held group would do where it is.</summary>
public partial class BlockGroupEntity
{
    private readonly List<ChessPositionData> ghosts = [], litCells = [];
    private IReadOnlyList<int> lines = [];

    /// <summary>Finds the cell under the group's origin and shows what a drop there would do.</summary>
    public void CheckCanPlace()
    {
        var under = CellUnderOrigin();
        if (under == cell)
            return;
        cell = under;
        isCanPlace = Shape.CellsAt(cell.X, cell.Y) is { } cells && Screen.BoardMask.Fits(cells);
        if (isCanPlace)
        {
            MovingChangeSprite();
            return;
        }
        ResetBlockStatus();
        lines = [];
        LightOwnBlocks();
    }

    /// <summary>Takes the preview off the board.</summary>
    public void ResetBlockStatus()
    {
        foreach (var lit in litCells)
            Screen.Blocks.ChangeBlockState(lit.X, lit.Y, BlockVisualState.Normal);
        foreach (var ghost in ghosts)
            Screen.Blocks.HideBlockShadow(ghost.X, ghost.Y);
        litCells.Clear();
        ghosts.Clear();
    }

    /// <summary>Shows where the group would land and which blocks it would clear.</summary>
    protected virtual void MovingChangeSprite()
    {
        var before = lines;
        ShowOnBoard();
        LightOwnBlocks();
        if (lines.Count > 0 && !lines.Order().SequenceEqual(before.Order()))
            GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.PrePareEliminate));
    }

    /// <summary>The drop is final: the ghosts go, and what it clears stays lit until it bursts.</summary>
    private void EndPreview()
    {
        if (lines.Count > 0)
            litCells.Clear();
        ResetBlockStatus();
        LightOwnBlocks();
    }

    /// <summary>Lights those of the group's blocks that would be cleared, and only those.</summary>
    private void LightOwnBlocks()
    {
        ulong cleared = lines.Aggregate(0UL, (all, line) => all | LineId.Cells(line));
        foreach (var (i, block) in blocks)
        {
            var own = cell + EntityData.BlocksPosition[i];
            bool isLit = cleared != 0 && (cleared & BoardMask.Cell(own.X, own.Y)) != 0;
            block.SetLightBlockId(EntityData.TextureId);
            block.ChangeBlockState(isLit ? BlockVisualState.Light : BlockVisualState.Normal);
        }
    }

    private protected bool IsOver(ChessPositionData wanted) => cell == wanted;

    private protected void ShowOnBoard()
    {
        ResetBlockStatus();
        ulong covered = Shape.CellsAt(cell.X, cell.Y) ?? 0;
        var filled = Screen.BoardMask.With(covered);
        lines = [.. Shape.CheckDestroyRowCols.Select(line => LineId.OnBoard(line, cell.X, cell.Y)).Where(filled.IsFull)];
        foreach (var place in EntityData.BlocksPosition)
        {
            var ghost = cell + place;
            ghosts.Add(ghost);
            Screen.Blocks.ShowBlockShadow(ghost.X, ghost.Y, EntityData.TextureId);
        }
        litCells.AddRange(lines.SelectMany(LineId.CellsOf).Distinct().Except(ghosts));
        foreach (var lit in litCells)
            Screen.Blocks.LightBlockEntity(EntityData.TextureId, lit);
    }

    /// <summary>Anything outside the board is no cell.</summary>
    private ChessPositionData CellUnderOrigin()
    {
        var place = Screen.Board.FromWorld(Object.ToWorld(PlaceOf(default)));
        var found = new ChessPositionData(
            (int)MathF.Floor(place.X / Look.Current.BlockSize + GameConfig.chessRank / 2f),
            (int)MathF.Floor(place.Y / Look.Current.BlockSize + GameConfig.chessRank / 2f));
        return found is { X: >= 0 and < GameConfig.chessRank, Y: >= 0 and < GameConfig.chessRank } ? found : NoCell;
    }
}
