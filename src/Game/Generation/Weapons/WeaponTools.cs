using System.Globalization;
using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

public static class WeaponTools
{
    /// <summary>
    /// Draws shapes by weight. A pool with fewer entries than shapes wanted is offered as it stands, then its first entry.
    /// </summary>
    public static int[] RandomGetId(IReadOnlyList<BlockWeight> pool, int offerCount)
    {
        int[] ids = new int[offerCount];
        if (pool.Count == 0)
        {
            Array.Fill(ids, StrategyUtility.DefaultBlockId);
            return ids;
        }
        if (pool.Count < offerCount)
        {
            for (int i = 0; i < offerCount; i++)
                ids[i] = pool[i < pool.Count ? i : 0].BlockId;
            return ids;
        }

        for (int i = 0; i < offerCount; i++)
            ids[i] = DefaultBlockWeightHelper.GetBlockId(pool);

        // Against three of a kind. The new one may be the same again, and the last place and the last entry never serve.
        if (!ids.AsSpan().ContainsAnyExcept(ids[0]))
            ids[DefaultRandomHelper.Range(0, offerCount - 1)] = pool[DefaultRandomHelper.Range(0, pool.Count - 1)].BlockId;
        return ids;
    }

    /// <summary>
    /// The board as 16 hexadecimal digits at most, a bit for each cell: column by column from the left, each from below.
    /// </summary>
    public static string GetCurBoard(int[,] board)
    {
        ulong bits = 0;
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                bits = bits << 1 | (board[x, y] > 0 ? 1UL : 0);
        return bits.ToString("X", CultureInfo.InvariantCulture);
    }

    /// <summary>The board that <see cref="GetCurBoard"/> has written; an empty text is an empty board.</summary>
    public static int[,] ParseBoard(string text)
    {
        int[,] board = new int[BoardMask.Size, BoardMask.Size];
        ulong bits = text == "" ? 0 : ulong.Parse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        for (int x = BoardMask.Size - 1; x >= 0; x--)
        {
            for (int y = BoardMask.Size - 1; y >= 0; y--)
            {
                board[x, y] = (int)(bits & 1);
                bits >>= 1;
            }
        }
        return board;
    }
}
