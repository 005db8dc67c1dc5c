namespace Lumaret.Core;

/// <summary>The board view shall show this board from scratch.</summary>
public sealed class ChessBlockInitEvent : GameEvent
{
    /// <summary>The round's own board, not a copy.</summary>
    public int[,] ChessBoardArr { get; private set; } = new int[0, 0];

    public static ChessBlockInitEvent Create(BasicData gameData)
    {
        var happened = Host.Current.Pool.Acquire<ChessBlockInitEvent>();
        happened.ChessBoardArr = gameData.ChessBoardArr;
        return happened;
    }
}

/// <summary>The board has become empty without being cleared.</summary>
public sealed class ChessBlockResetEvent : SignalEvent<ChessBlockResetEvent>;

/// <summary>A booster has filled lines: the round clears all that are full.</summary>
public sealed class ClearChessBoardEvent : SignalEvent<ClearChessBoardEvent>;
