using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Recording;

namespace Lumaret.Studio;

/// <summary>
/// Makes an ordinary round repeat a recorded one: it begins on the recorded board, its trays are those of the record, and it
/// does not end while steps are left.
/// </summary>
public sealed class RecordedRound(PlayerOptReplayData record, GameData game) : ITraySource, IRoundCompanion
{
    private const int Blue = 1; // a record does not tell colours

    private readonly Queue<PlayerOptCreateBlocksStep> offers = [];

    /// <summary>Whether something is still to come of the record.</summary>
    public bool HasNextStep { get; set; }

    public void RoundBegins()
    {
        offers.Clear();
        foreach (var offer in record.Steps.OfType<PlayerOptCreateBlocksStep>())
            offers.Enqueue(offer);
        HasNextStep = true;
        game.ScoreData.BestScore = game.ScoreData.HistoryBestScore = record.HistoryBestScoreBeforePlay;
        var board = record.levelData?.ReadBoard() ?? BoardMask.Empty;
        int[,] cells = game.GetChessBoard();
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                cells[x, y] = board[x, y] ? Blue : BlockIds.Empty;
    }

    /// <returns>Nothing when the record ends before the tray was dealt.</returns>
    public IReadOnlyList<BlockGroupData> Deal()
    {
        if (!offers.TryDequeue(out var offer))
            return [];
        (game.DramaData.WeaponId, game.DramaData.WeaponSuccess, game.DramaData.ChapterId) = (offer.WeaponID, offer.Success, offer.SegmentID);
        var colors = BlockColorManager.Instance;
        colors.GenNewBlockGroup();
        return [.. offer.ReadTray(colors.GetColor).OfType<BlockGroupData>()];
    }

    void ITraySource.RoundOver() { }

    bool IRoundCompanion.KeepsAlive(GameRound round) => HasNextStep;
}
