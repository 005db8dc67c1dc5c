namespace Lumaret.Bench;

/// <summary>Players by their best score, as the scripts sort them.</summary>
internal sealed record Layer(string Name, int LowestBest, int HighestBest)
{
    public static readonly Layer[] All =
    [
        new("up to 1000", 1, 1000),
        new("1000 to 3000", 1001, 3000),
        new("3000 to 5000", 3001, 5000),
        new("above 5000", 5001, 10000),
    ];
}
