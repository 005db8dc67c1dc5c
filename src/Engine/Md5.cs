using System.Buffers.Binary;
using System.Numerics;

namespace Lumaret.Engine;

/// <summary>
/// The checksum that names a bundle. That of .NET would load the system's cryptography, which takes the start longer than
/// all bundles together, and ends the program on a system without it.
/// </summary>
public static class Md5
{
    private const int BlockSize = 64;

    private static readonly int[] Turns = [7, 12, 17, 22, 5, 9, 14, 20, 4, 11, 16, 23, 6, 10, 15, 21];
    private static readonly uint[] Sines = [.. Enumerable.Range(1, BlockSize).Select(static i => (uint)(Math.Abs(Math.Sin(i)) * (1L << 32)))];

    /// <returns>32 small hexadecimal digits.</returns>
    public static string Of(ReadOnlySpan<byte> data)
    {
        Span<uint> sum = [0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476];
        int whole = data.Length / BlockSize * BlockSize;
        for (int i = 0; i < whole; i += BlockSize)
            Add(sum, data.Slice(i, BlockSize));

        // The rest, a single bit, and the length in bits at the end of the last block.
        var rest = data[whole..];
        Span<byte> last = stackalloc byte[rest.Length + 9 <= BlockSize ? BlockSize : 2 * BlockSize];
        last.Clear();
        rest.CopyTo(last);
        last[rest.Length] = 0x80;
        BinaryPrimitives.WriteInt64LittleEndian(last[^8..], 8L * data.Length);
        for (int i = 0; i < last.Length; i += BlockSize)
            Add(sum, last.Slice(i, BlockSize));

        Span<byte> bytes = stackalloc byte[16];
        for (int i = 0; i < sum.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(bytes[(4 * i)..], sum[i]);
        return Convert.ToHexStringLower(bytes);
    }

    private static void Add(Span<uint> sum, ReadOnlySpan<byte> block)
    {
        var (a, b, c, d) = (sum[0], sum[1], sum[2], sum[3]);
        for (int i = 0; i < BlockSize; i++)
        {
            var (mixed, word) = (i / 16) switch
            {
                0 => ((b & c) | (~b & d), i),
                1 => ((d & b) | (~d & c), 5 * i + 1),
                2 => (b ^ c ^ d, 3 * i + 5),
                _ => (c ^ (b | ~d), 7 * i),
            };
            mixed += a + Sines[i] + BinaryPrimitives.ReadUInt32LittleEndian(block[(word % 16 * 4)..]);
            (a, b, c, d) = (d, b + BitOperations.RotateLeft(mixed, Turns[i / 16 * 4 + i % 4]), b, c);
        }
        (sum[0], sum[1], sum[2], sum[3]) = (sum[0] + a, sum[1] + b, sum[2] + c, sum[3] + d);
    }
}
