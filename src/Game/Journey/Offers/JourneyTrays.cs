using Lumaret.Core;
using Lumaret.Generation.Weapons;

namespace Lumaret.Journey;

/// <summary>The trays of the journey's levels. As a companion it reports how the weapons of an attempt have done.</summary>
public sealed class JourneyTrays(JGameData game, JourneyOffers offers) : ITraySource, IRoundCompanion
{
    private const int Colours = 5, AttemptsToBegin = 100;

    /// <summary>The hit points of what never goes.</summary>
    private const int Lasting = 999;

    /// <summary>How the last tray came about.</summary>
    public JourneyOffer? LastOffer { get; private set; }

    /// <summary>Whether a level goes on after its first tray, at least now and then: on some boards nothing fits that is ever dealt.</summary>
    public static bool CanBegin(DRLevelData level)
    {
        var game = new JGameData();
        var trays = new JourneyTrays(game, new JourneyOffers(nameof(CanBegin)));
        return Enumerable.Range(0, AttemptsToBegin).Any(_ =>
        {
            game.BeginLevel(level);
            trays.RoundBegins();
            game.TakeTray(trays.Deal());
            return !game.CheckGameOver(out int _);
        });
    }

    public void RoundBegins() => offers.StartNewGame();

    public IReadOnlyList<BlockGroupData> Deal()
    {
        var level = LookAtLevel();
        // Groups are only replaced when nothing fits and the player has saved the level.
        var offer = game.CheckNeedGenBlock() ? offers.Deal(level) : offers.DealAfterRevive(level);
        LastOffer = offer;
        return [.. offer.ShapeIds.Select(static (shape, slot) => BlockGroupData.Create(slot, shape, -1, -1, Host.Current.Random.Next(Colours)))];
    }

    public void RoundOver() { }

    void IRoundCompanion.OnReplay() => ReportWeapons(isWon: false, isReplay: true);

    void IRoundCompanion.OnRoundOver(bool isWon) => ReportWeapons(isWon, isReplay: false);

    internal JourneyConditionData LookAtLevel()
    {
        var level = game.JLevelData;
        return new()
        {
            Board = GetHPBoard(),
            Progress = level.GetCurLevelProcessCount(),
            Goal = level.GetTargetLevelProcessCount(),
            LevelId = level.CurLevel,
            JourneyId = GlobalPlayerData.LTData.CurJourneyLevelParaId,
            LevelCount = JLevelManager.Instance.GetJourneyLevelCount(),
            TotalPass = game.JPlayerData.JourneyLevelTotalPass,
            History = game.JStrategyData,
        };
    }

    private int[,] GetHPBoard()
    {
        int[,] board = (int[,])game.GetChessBoard().Clone();
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                if (board[x, y] > BlockIds.Empty)
                    board[x, y] = JBlockHelper.Instance.GetBlockSettingData(board[x, y]) is { HP: > 0 and var points } ? points : Lasting;
        return board;
    }

    private void ReportWeapons(bool isWon, bool isReplay) =>
        offers.WeaponRecords.ReportRoundOverWeaponData(isWon, isReplay, (int)WeaponHelper.GetWeightValue(game.GetChessBoard()), game);
}
