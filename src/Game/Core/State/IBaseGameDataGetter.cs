namespace Lumaret.Core;

public interface IBaseGameDataGetter
{
    bool ChessBoardIsEmpty(int x, int y);

    /// <summary>The board itself as [x, y], not a copy.</summary>
    int[,] GetChessBoard();
}
