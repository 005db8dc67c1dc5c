namespace Lumaret.Bench;

internal static class Numbers
{
    public static double Median(IEnumerable<double> values) => Share(values, 0.5);

    /// <summary>The value that a share of all values does not exceed.</summary>
    public static double Share(IEnumerable<double> values, double share)
    {
        double[] sorted = [.. values.Order()];
        return sorted[Math.Min((int)(sorted.Length * share), sorted.Length - 1)];
    }
}
