/*
 * Prints a table of length, peak and loudness for the sounds of a bank. Print goes through the
 * names in ordinal order and skips a sound that yields no samples. Samples are 16 bit with two
 * sides interleaved; Loudness filters each side through two Biquads and looks for the loudest
 * window of length Moment.
 */
using System.Globalization;
using Lumaret.Engine.Sound;

namespace Lumaret.Preview;

/// <summary>Measures all sounds, for those who cannot hear them side by side.</summary>
internal static class SoundTable
{
    /// <summary>So long a time the ear takes together.</summary>
    private const int Moment = SoundWave.Rate * 2 / 5;

    public static async Task Print(SoundBank bank)
    {
        Console.WriteLine($"{"",-36}seconds  peak dB  loudness LUFS");
        foreach (string name in bank.Names.Order(StringComparer.Ordinal))
            if ((await bank.Get(name))?.ToSamples() is { } samples)
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                    $"{name,-36}{samples.Length / 2f / SoundWave.Rate,7:0.00}  {Decibel(samples.Max(s => Math.Abs(s / 32768.0))),7:0.0}  {Loudness(samples),13:0.0}"));
    }

    /// <summary>
    /// The floor of 1e-6 keeps silence at -120 dB instead of minus infinity.
    /// </summary>
    private static double Decibel(double level) => 20 * Math.Log10(Math.Max(level, 1e-6));

    /// <summary>The loudest moment as the ear weighs it (ITU-R BS.1770).</summary>
    private static double Loudness(short[] samples)
    {
        // Running sums over both sides, so the energy of a window is one subtraction. The extra
        // entry at the start stays 0.
        double[] energy = new double[samples.Length / 2 + 1]; // from the beginning to each sample
        for (int side = 0; side < 2; side++)
        {
            // Filters carry state from sample to sample, so each side needs new ones.
            var head = new Biquad(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
            var low = new Biquad(1, -2, 1, -1.99004745483398, 0.99007225036621);
            double sum = 0;
            for (int i = 0; i < samples.Length / 2; i++)
            {
                double heard = low.Next(head.Next(samples[2 * i + side] / 32768.0));
                energy[i + 1] += sum += heard * heard;
            }
        }
        double loudest = 0;
        for (int end = 1; end < energy.Length; end++)
            loudest = Math.Max(loudest, energy[end] - energy[Math.Max(end - Moment, 0)]);
        // A sound shorter than Moment is still divided by the full length, so it reads quieter.
        // Silence ends at about -100.7.
        return -0.691 + 10 * Math.Log10(Math.Max(loudest / Moment, 1e-10));
    }

    private sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        private double first, second;

        public double Next(double value)
        {
            // The order matters: first must take in the old second before that is replaced.
            double result = b0 * value + first;
            first = b1 * value - a1 * result + second;
            second = b2 * value - a2 * result;
            return result;
        }
    }
}
