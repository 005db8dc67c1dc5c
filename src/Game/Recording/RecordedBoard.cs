using Lumaret.Core;

namespace Lumaret.Recording;

/// <summary>Follows a record: the board and the tray as its steps leave them.</summary>
public sealed class RecordedBoard(PlayerOptReplayData record)
{
    private readonly BlockGroupInformation?[] shown = new BlockGroupInformation?[GameConfig.DepthCount];
    private int[] dealt = new int[GameConfig.DepthCount]; // as a saved game knows them: turning changes only what is shown

    public BoardMask Board { get; private set; } = record.levelData?.ReadBoard() ?? BoardMask.Empty;

    private bool IsTrayEmpty => dealt.All(static shape => shape == 0);

    /// <returns>False for a placement that cannot have happened.</returns>
    public bool Take(PlayerOptReplayStepBase step)
    {
        switch (step)
        {
            case PlayerOptCreateBlocksStep offer:
                dealt = [.. offer.ReadTray(static _ => 0).Select(static group => group?.ShapeId ?? 0)];
                for (int slot = 0; slot < dealt.Length; slot++)
                    shown[slot] = dealt[slot] == 0 ? null : Shapes.Get(dealt[slot]);
                return true;
            case PlayeroptRotateBlock { BlockIndex: var slot }:
                shown[slot] = shown[slot] is { } shape ? Shapes.Turn(shape) : null;
                return true;
            case PlayerOptRecordRelive:
                Array.Clear(dealt);
                Array.Clear(shown);
                return true;
            case PlayerOptPutBlockStep put:
                return Put(put);
            default:
                return true;
        }
    }

    /// <summary>
    /// Cuts off what a saved game has lost, which is written later than the record: all after the last step that leaves this
    /// board and tray, and the turns of groups that lie in the tray as they were dealt.
    /// </summary>
    /// <param name="tray">The shapes, 0 for an empty slot.</param>
    /// <param name="isTrayMissing">Whether the last tray was dealt, but not recorded any more.</param>
    /// <returns>False when the record never comes to this board.</returns>
    public static bool Cut(PlayerOptReplayData record, BoardMask board, IReadOnlyList<int> tray, out bool isTrayMissing)
    {
        var (steps, round) = (record.Steps, new RecordedBoard(record));
        int kept = 0;
        isTrayMissing = false;
        for (int i = 0; i < steps.Count && round.Take(steps[i]); i++)
            // A tray is saved a moment before it is recorded.
            if (round.Board == board && (round.dealt.SequenceEqual(tray) || round.IsTrayEmpty))
                (kept, isTrayMissing) = (i + 1, round.IsTrayEmpty && tray.Any(static shape => shape != 0));
        if (kept == 0)
            return false;
        steps.RemoveRange(kept, steps.Count - kept);
        var placed = new HashSet<int>();
        for (int i = steps.Count - 1; i >= 0 && steps[i] is not PlayerOptCreateBlocksStep; i--)
            if (steps[i] is PlayerOptPutBlockStep put)
                placed.Add(put.BlockIndex);
            else if (steps[i] is PlayeroptRotateBlock turn && !placed.Contains(turn.BlockIndex))
                steps.RemoveAt(i);
        return true;
    }

    private bool Put(PlayerOptPutBlockStep put)
    {
        if (shown[put.BlockIndex] is not { } shape)
            return false;
        var cell = DropPlace.CellUnder(shape, put.GetPlace());
        if (shape.CellsAt(cell.X, cell.Y) is not { } cells || !Board.Fits(cells))
            return false;
        Board = Board.Place(cells, out _);
        (shown[put.BlockIndex], dealt[put.BlockIndex]) = (null, 0);
        return true;
    }
}
