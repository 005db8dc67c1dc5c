/*
 * Using the magnet moves the blocks of each column towards y = 0 until no gap is left between
 * them, saves the game and announces how far each block fell. The board is compacted before
 * ChessBlockFallDownEvent goes out, while ClearChessBoardEvent waits until a
 * ChessBlockFallDownEndEvent arrives. That answer is heard only between OnEnterGame and
 * OnLeaveGame. MagnetBoosterData supplies the number of deals and the chapter for them.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Lets the blocks of every column fall down, which can fill lines.</summary>
public sealed class MagnetBoosterLogic(GameData gameData, MagnetBoosterData boosterData) : BoosterLogic(gameData, boosterData), IRoundCompanion
{
    /// <summary>Whether some block has a gap beneath it.</summary>
    public override bool CanUseBooster()
    {
        var board = GameData.GetBasicData().Mask;
        // Row 0 is the ground, so the search for a gap starts at y = 1.
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 1; y < BoardMask.Size; y++)
                if (board[x, y] && !board[x, y - 1])
                    return true;
        return false;
    }

    public override void UseBooster()
    {
        base.UseBooster();
        // Changes the array from GetChessBoard in place, so it has to come before SaveData.
        int[,] distances = BlockFallDown(GameData.GetChessBoard());
        GameData.SaveData();
        Fire(ChessBlockFallDownEvent.Create(distances));
    }

    public void OnEnterGame() => GameEntry.Event.Subscribe<ChessBlockFallDownEndEvent>(OnFallen);

    public void OnLeaveGame() => GameEntry.Event.Unsubscribe<ChessBlockFallDownEndEvent>(OnFallen);

    /// <returns>For each cell that held a block, how far it has fallen.</returns>
    private static int[,] BlockFallDown(int[,] board)
    {
        int[,] distances = new int[BoardMask.Size, BoardMask.Size];
        for (int x = 0; x < BoardMask.Size; x++)
        {
            int ground = 0;
            for (int y = 0; y < BoardMask.Size; y++)
            {
                if (board[x, y] == BlockIds.Empty)
                    continue;
                // Blocks at y = 0, 2 and 5 get the distances 0, 1 and 3 and land at 0, 1 and 2.
                // The assignment below empties the old cell before it fills the new one; the other
                // way round would erase a block that stays where it is.
                distances[x, y] = y - ground;
                (board[x, y], board[x, ground]) = (BlockIds.Empty, board[x, y]);
                ground++;
            }
        }
        return distances;
    }

    private void OnFallen(object? sender, ChessBlockFallDownEndEvent happened) => Fire(ClearChessBoardEvent.Create());
}

/// <summary>What the player has of it.</summary>
public sealed class MagnetBoosterData : BoosterDataBase
{
    public static readonly Setting<ChapterBoosterNv> Settings = new(new(NavrelTopic.BlockBooster, "magnet_booster",
        """{"switch": 1, "use_interval": 1, "initial_quantity": 1, "rv_reward": 30, "strategy_owr": 999, "refresh_count": [3, 5]}"""), RecordJson.ReadSome<ChapterBoosterNv>);

    private static readonly Parameter Deals = new(NavrelTopic.BlockBooster, "magnet_booster", """{"refresh_count": []}"""); // none without a variation

    private int chapter = -1;

    public override BoosterType boosterType => BoosterType.Magnet;

    /// <summary>
    /// An empty list gives 0, while [3, 5] would give 3 or 4.
    /// </summary>
    public override int GetRefreshCount() => ChapterBoosterNv.AnyFrom(Deals.Ints("refresh_count"));

    public override int GetChapterId(int putBlockId) => chapter;

    /// <summary>
    /// Settings of another type leave the chapter as it was, which is -1 at first.
    /// </summary>
    protected override void UpdateBoosterNV(BoosterNvBase settings) => chapter = (settings as ChapterBoosterNv)?.StrategyOwr ?? chapter;
}

/// <summary>Blocks fall: for each cell, how far.</summary>
public sealed class ChessBlockFallDownEvent : GameEvent
{
    public int[,] FallDownCounts { get; private set; } = new int[0, 0];

    public static ChessBlockFallDownEvent Create(int[,] fallDownCounts)
    {
        var happened = Host.Current.Pool.Acquire<ChessBlockFallDownEvent>();
        happened.FallDownCounts = fallDownCounts;
        return happened;
    }
}

public sealed class ChessBlockFallDownEndEvent : SignalEvent<ChessBlockFallDownEndEvent>;
