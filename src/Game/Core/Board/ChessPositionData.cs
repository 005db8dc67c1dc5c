namespace Lumaret.Core;

/// <summary>A cell of the board, counted from the lower left, or a cell's place within a shape. y points up.</summary>
public readonly record struct ChessPositionData(int X, int Y)
{
    public static ChessPositionData operator +(ChessPositionData a, ChessPositionData b) => new(a.X + b.X, a.Y + b.Y);

    public static ChessPositionData operator -(ChessPositionData a, ChessPositionData b) => new(a.X - b.X, a.Y - b.Y);
}
