using System.Buffers.Binary;
using System.Numerics;

namespace Lumaret.Engine.Sound;

/// <summary>
/// A finished sound in less than half of the memory that its samples take. They have 16 bits, as on the sound card, but of
/// each it keeps only how far it lies from the line through the two before it.
/// </summary>
public sealed class PackedSound
{
    private const int Steps = 1 << 15;

    // So many moments are written with the same number of bits, which the largest of their distances needs.
    private const int Block = 32;

    // Reading can begin at each so many, with what was before it.
    private const int Stretch = Block << 12;

    private readonly byte[] widths;
    private readonly byte[] distances; // left and right in turn
    private readonly ((int, int) Left, (int, int) Right)[] stretches;

    public PackedSound(ReadOnlySpan<float> left, ReadOnlySpan<float> right)
    {
        Length = left.Length;
        widths = new byte[(Length + Block - 1) / Block];
        for (int i = 0; i < Length; i++)
        {
            int width = 32 - BitOperations.LeadingZeroCount((uint)(Distance(left, i) | Distance(right, i)));
            widths[i / Block] = (byte)Math.Max(widths[i / Block], width);
        }
        distances = new byte[widths.Sum(static width => width * 2 * Block / 8) + sizeof(int)]; // the last are read as a whole int, too
        int bit = 0;
        for (int i = 0; i < Length; i++)
        {
            Write(Distance(left, i), widths[i / Block], ref bit);
            Write(Distance(right, i), widths[i / Block], ref bit);
        }
        stretches = new ((int, int), (int, int))[Length / Stretch + 1];
        for (int i = 1; i < stretches.Length; i++)
            stretches[i] = (Before(left, i * Stretch), Before(right, i * Stretch));
    }

    /// <summary>In samples for each ear.</summary>
    public int Length { get; }

    /// <summary>All of it as 16-bit stereo samples, left first, as files take them.</summary>
    public short[] ToSamples()
    {
        short[] samples = new short[Length * 2];
        var reader = new Reader(this);
        for (int i = 0; i < samples.Length; i += 2)
        {
            var (left, right) = reader.Next();
            (samples[i], samples[i + 1]) = ((short)(left * 32767), (short)(right * 32767));
        }
        return samples;
    }

    /// <summary>0, -1, 1, -2, 2 … are written as 0, 1, 2, 3, 4 …: so the small ones need few bits on both sides.</summary>
    private static int Distance(ReadOnlySpan<float> side, int i)
    {
        int distance = Step(side[i]) - (i > 0 ? 2 * Step(side[i - 1]) : 0) + (i > 1 ? Step(side[i - 2]) : 0);
        return (distance << 1) ^ (distance >> 31);
    }

    private static (int, int) Before(ReadOnlySpan<float> side, int i) => (Step(side[i - 1]), Step(side[i - 2]));

    private static int Step(float sample) => (int)MathF.Round(sample * Steps);

    private void Write(int distance, int width, ref int bit)
    {
        var place = distances.AsSpan(bit / 8);
        BinaryPrimitives.WriteInt32LittleEndian(place, BinaryPrimitives.ReadInt32LittleEndian(place) | (distance << (bit % 8)));
        bit += width;
    }

    /// <summary>Gives a sound moment by moment, and after its end from the beginning again.</summary>
    public sealed class Reader
    {
        private readonly PackedSound sound;
        private int at, bit;
        private (int Last, int Before) left, right;

        /// <param name="start">The first sample to give.</param>
        public Reader(PackedSound sound, long start = 0)
        {
            this.sound = sound;
            int first = (int)(start % sound.Length);
            (left, right) = sound.stretches[first / Stretch];
            at = first / Stretch * Stretch;
            foreach (byte width in sound.widths.AsSpan(0, at / Block))
                bit += width * 2 * Block;
            while (at < first)
                Next();
        }

        public bool IsAtStart => at == 0;

        public (float Left, float Right) Next()
        {
            int width = sound.widths[at / Block];
            var next = (Next(ref left, width), Next(ref right, width));
            if (++at == sound.Length)
                (at, bit, left, right) = (0, 0, default, default);
            return next;
        }

        private float Next(ref (int Last, int Before) side, int width)
        {
            int distance = (BinaryPrimitives.ReadInt32LittleEndian(sound.distances.AsSpan(bit / 8)) >> (bit % 8)) & ((1 << width) - 1);
            bit += width;
            side = (2 * side.Last - side.Before + ((distance >> 1) ^ -(distance & 1)), side.Last);
            return side.Last / (float)Steps;
        }
    }
}
