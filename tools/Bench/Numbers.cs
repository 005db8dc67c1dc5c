using System.Globalization;
using System.Numerics;
using Lumaret.Studio;

namespace Lumaret.Bench;

internal static class Numbers
{
    /// <summary>Reads a number that was given on the command line.</summary>
    public static T Read<T>(string word) where T : INumber<T> =>
        T.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number
            : throw new MistakeException($"\"{word}\" is not a number.");

    /// <summary>Reads how many there shall be of something.</summary>
    public static int ReadCount(string word) =>
        Read<int>(word) is > 0 and var count ? count : throw new MistakeException($"It takes at least one, not {word}.");

    public static double Median(IEnumerable<double> values) => Share(values, 0.5);

    /// <summary>The value that a share of all values does not exceed.</summary>
    public static double Share(IEnumerable<double> values, double share)
    {
        double[] sorted = [.. values.Order()];
        return sorted[Math.Min((int)(sorted.Length * share), sorted.Length - 1)];
    }
}
