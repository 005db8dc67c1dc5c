/*
 * Packs sounds and reads them back, to check that the samples return within a small tolerance,
 * that a reader goes round from the end to the start, and that it can begin at any place.
 */
using Lumaret.Engine.Sound;

namespace Lumaret.Engine.Tests.Sound;

public class PackedSoundTests
{
    // Silence, the loudest jumps and soft tones follow each other, as each needs another number of bits.
    [Theory]
    [InlineData(1)]
    [InlineData(31)]
    [InlineData(32)]
    [InlineData(33)]
    [InlineData(5000)]
    public void A_sound_comes_back_whole_and_begins_anew_without_a_seam(int length)
    {
        float[] left = new float[length], right = new float[length];
        // The kind changes after each 100 samples, so the lengths up to 33 hold only jumps between
        // -1 and 1, with the right side opposite to the left.
        for (int i = 0; i < length; i++)
            (left[i], right[i]) = (i / 100 % 3) switch
            {
                0 => (i % 2 * 2 - 1, 1 - i % 2 * 2),
                1 => (0, 0),
                _ => (MathF.Sin(i * 0.1f) * 0.01f, MathF.Sin(i * 0.3f) * 0.5f),
            };

        var reader = new PackedSound.Reader(new PackedSound(left, right));
        // Three rounds pass the seam twice.
        for (int i = 0; i < 3 * length; i++)
        {
            Assert.Equal(i % length == 0, reader.IsAtStart);
            var heard = reader.Next();
            Assert.Equal(left[i % length], heard.Left, 0.00002f);
            Assert.Equal(right[i % length], heard.Right, 0.00002f);
        }
    }

    [Fact]
    public void Reading_can_begin_anywhere()
    {
        float[] wave = [.. Enumerable.Range(0, 300_000).Select(static i => MathF.Sin(i * i * 1e-6f) * 0.5f)];
        var sound = new PackedSound(wave, wave);
        // A start beyond the end goes round: 300,001 means sample 1.
        foreach (int start in new[] { 0, 1, 131_071, 131_072, 262_200, 299_999, 300_001 })
            Assert.Equal(wave[start % wave.Length], new PackedSound.Reader(sound, start).Next().Right, 0.00002f);
    }
}
