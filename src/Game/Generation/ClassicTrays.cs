/*
 * Prepares each classic round, deals its trays and closes it, carrying the round's record between
 * the generator and the managers that hold the rules. RoundBegins sets the target score and
 * perhaps a start board. Each Deal then measures the board, asks the generator for an offer,
 * writes the choice back into the record and colours the shapes. RoundOver counts the finished
 * round for the managers that pick later scripts and weapons.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Generation;

/// <summary>The offers of the classic game, which follow the round's script.</summary>
public sealed class ClassicTrays(GameData game) : ITraySource
{
    private const int BoardTextLength = BoardMask.Size * BoardMask.Size;

    private readonly BlockGeneratorManager blockGenerator = new();

    public void RoundBegins()
    {
        // The score is fetched after AfterRoundOver, with data created anew, and the start board
        // is laid before StartNewGame, which gets the record with both in it.
        DramaScoreManager.Instance.AfterRoundOver(DramaScoreData.Create(game));
        game.DramaData.DramaScore = DramaScoreManager.Instance.GetScore(DramaScoreData.Create(game));
        TakeSpecialBoard();
        blockGenerator.StartNewGame(game);
    }

    public IReadOnlyList<BlockGroupData> Deal()
    {
        // Has to come first: it puts the board's measurements into the record, from which the
        // generator's input and the strategies' conditions are then updated.
        LookAtBoard();
        var input = blockGenerator.UpDataGeneratorData(game);
        GameStrategyManager.Instance.UpDataGeneratorData(game);
        var offer = blockGenerator.OfferNewBlockGroups(input);
        Remember(offer);

        BlockColorManager.Instance.GenNewBlockGroup();
        var groups = new BlockGroupData[GameConfig.DepthCount];
        for (int slot = 0; slot < groups.Length; slot++)
        {
            var block = offer.GenWeaponData.WeaponBlocks[slot];
            groups[slot] = BlockGroupData.Create(slot, block.Id, block.X, block.Y, BlockColorManager.Instance.GetColor(slot));
            ArrayTools.DicAddCounter(game.DramaData.BlockIdCount, groups[slot].ShapeId);
        }
        return groups;
    }

    public void RoundOver()
    {
        var round = new BlockGeneratorData().BuildData(game);
        game.DramaData.SessionCount = SessionManager.Instance.UpdateSessionCount(game.DramaData.SessionCount, round);
        UserLayeringManager.Instance.RoundOver();
        GameStrategyManager.Instance.RoundOver();
    }

    private void LookAtBoard()
    {
        int[,] board = game.GetChessBoard();
        // The copy keeps the board as it stood at this offer, since GetChessBoard hands out the
        // same array that TakeSpecialBoard fills.
        game.BoardData.CurGenBoardArr = (int[,])board.Clone();
        game.BoardData.CurGenComplexity = WeaponHelper.GetWeightValue(board);
        game.DramaData.CurGenEdgeNum = WeaponHelper.GetInEdgeNum(board);
    }

    /// <summary>
    /// Copies the offer at once, because the next one writes over the result object. Use is counted
    /// per pair of weapon and chapter, and per weapon alone.
    /// </summary>
    private void Remember(BlockGeneratorResultData offer)
    {
        var drama = game.DramaData;
        drama.DramaScore = offer.DramaScore;
        drama.DramaId = offer.DramaId;
        ArrayTools.DicAddCounter(drama.WeaponInScoreTotal, DramaData.KeyOf(offer.WeaponId, offer.ChapterId));
        ArrayTools.DicAddCounter(drama.StrategyIdCount, offer.WeaponId);
        drama.ChapterId = offer.ChapterId;
        drama.WeaponId = offer.WeaponId;
        drama.IsUseSpecialWeapon = offer.IsUseSpecialWeapon;
        drama.WeaponSuccess = offer.WeaponSuccess;
        drama.WeaponTimeOut = offer.WeaponTimeOut;
    }

    /// <summary>Some rounds begin on a board of their own, perhaps with a tray. It comes from outside: what is not sound is left out.</summary>
    private void TakeSpecialBoard()
    {
        if (!SpecialBoardManager.Instance.CheckSpecialBoard(new BlockGeneratorData().BuildData(game), out string board, out int[] shapeIds))
            return;
        // An empty list, or one with -1 in it, leaves the tray to be dealt; the board is used all
        // the same.
        bool hasTray = shapeIds.Length == GameConfig.DepthCount && shapeIds.All(static id => id is >= 1 and <= Shapes.Count);
        // A text of another length or with a non-digit leaves the cells as they are. Otherwise
        // character 0 goes to [0, Size - 1] and character Size to [0, Size - 2].
        int[,] cells = game.GetChessBoard();
        if (board.Length == BoardTextLength && board.All(char.IsAsciiDigit))
            for (int i = 0; i < BoardTextLength; i++)
                cells[i % BoardMask.Size, BoardMask.Size - 1 - i / BoardMask.Size] = board[i] - '0'; // the top row comes first
        int[] needed = hasTray ? shapeIds : [2, 3]; // few dealt trays fit where no two cells side by side are free
        // One fitting shape is enough to keep the board. Clearing it does not drop a given tray.
        if (!Array.Exists(needed, id => game.BasicData.Mask.HasRoomFor(Shapes.Get(id))))
            Array.Clear(cells); // the round would end before a drop
        if (hasTray)
            for (int slot = 0; slot < shapeIds.Length; slot++)
                game.BasicData.CurBottomBlocks[slot] = BlockGroupData.Create(slot, shapeIds[slot], -1, -1, BlockColorManager.Instance.GetColor(slot));
    }
}
