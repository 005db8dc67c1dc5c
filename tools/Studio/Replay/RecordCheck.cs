using Lumaret.Core;
using Lumaret.Recording;

namespace Lumaret.Studio;

/// <summary>What a record leads to when it is played without a window.</summary>
/// <param name="Fault">What differs first from the recorded round, or null.</param>
public sealed record RecordCheck(BoardMask Board, int Score, string? Fault)
{
    public static RecordCheck Play(PlayerOptReplayData record)
    {
        RecordedRound? round = null; // the game makes it
        using var game = new EmulationGame(seed: 0, deal: game => round = new RecordedRound(record, game));
        game.StartNewGame();
        int[] quarters = new int[GameConfig.DepthCount]; // by which each group is turned
        string? fault = null;
        for (int i = 0; i < record.Steps.Count && fault == null; i++)
        {
            round!.HasNextStep = i + 1 < record.Steps.Count;
            if (Take(record.Steps[i], game, quarters) is { } reason)
                fault = $"step {i}: {reason}";
        }
        game.GiveUp();
        return new RecordCheck(game.Data.BasicData.Mask, game.Data.ScoreData.CurScore, fault ?? CompareEnd(record, game));
    }

    private static string? Take(PlayerOptReplayStepBase step, EmulationGame game, int[] quarters)
    {
        switch (step)
        {
            case PlayerOptCreateBlocksStep:
                Array.Clear(quarters);
                break;
            case PlayeroptRotateBlock turn:
                quarters[turn.BlockIndex]++;
                break;
            case PlayerOptRecordRelive:
                game.Revive();
                break;
            case PlayerOptPutBlockStep put:
                return Put(put, game, quarters[put.BlockIndex]);
        }
        return null;
    }

    private static string? Put(PlayerOptPutBlockStep put, EmulationGame game, int quarters)
    {
        if (game.IsOver)
            return "the round is over";
        if (game.Data.GetBottomBlocks()[put.BlockIndex] is not { } group)
            return $"slot {put.BlockIndex} is empty";
        var shape = Shapes.Get(group.ShapeId);
        for (; quarters % 4 > 0; quarters--)
            shape = Shapes.Turn(shape);
        var cell = DropPlace.CellUnder(shape, put.GetPlace());
        if (shape.CellsAt(cell.X, cell.Y) is not { } cells || !game.Data.BasicData.Mask.Fits(cells))
            return $"shape {shape.Id} does not fit on {cell}";
        game.PutBlock(BlockGroupData.Create(group.Index, shape.Id, group.WeaponX, group.WeaponY, group.TextureId), cell);
        return null;
    }

    /// <summary>A record tells of the end only when the round has come to it, and the score only of what was played in it.</summary>
    private static string? CompareEnd(PlayerOptReplayData record, EmulationGame game) =>
        record.CurrentScore == 0 || record.levelData != null ? null
        : !game.IsOver ? "the end: something still fits"
        : game.Data.ScoreData.CurScore != record.CurrentScore ? $"the end: {game.Data.ScoreData.CurScore} points in place of {record.CurrentScore}"
        : null;
}
