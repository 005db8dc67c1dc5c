using System.Buffers.Binary;

namespace Lumaret.Window.Tests;

/// <summary>What a screen shows, as xwd tells it.</summary>
internal sealed class Picture
{
    private readonly byte[] bytes;
    private readonly int firstRow, rowLength, pixelLength;

    public Picture(byte[] xwd)
    {
        // The file begins with numbers of four bytes; the colour map behind them has entries of twelve.
        int Number(int index) => (int)BinaryPrimitives.ReadUInt32BigEndian(xwd.AsSpan(index * 4));
        bytes = xwd;
        (pixelLength, rowLength) = (Number(11) / 8, Number(12));
        firstRow = Number(0) + Number(19) * 12;
    }

    public bool IsBlack => !bytes.AsSpan(firstRow).ContainsAnyExcept((byte)0);

    /// <summary>How many pixels of a square differ clearly, from 0 to 1.</summary>
    public double Difference(Picture other, int middleX, int middleY, int size)
    {
        int changed = 0;
        for (int y = middleY - size / 2; y < middleY + size / 2; y++)
            for (int x = middleX - size / 2; x < middleX + size / 2; x++)
            {
                int at = firstRow + y * rowLength + x * pixelLength;
                if (Math.Abs(bytes[at] - other.bytes[at]) + Math.Abs(bytes[at + 1] - other.bytes[at + 1]) + Math.Abs(bytes[at + 2] - other.bytes[at + 2]) > 60)
                    changed++;
            }
        return changed / (double)(size * size);
    }
}
