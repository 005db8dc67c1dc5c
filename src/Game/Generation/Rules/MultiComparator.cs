namespace Lumaret.Generation;

/// <summary>
/// One number of the round against those of a rule. Unlike the strategies' conditions it compares a single number as it
/// stands, and takes an empty list for "-1 to 0".
/// </summary>
internal sealed record Comparator(RoundValue Value, IReadOnlyList<float> Numbers)
{
    public bool IsMatch(BlockGeneratorData data) => Numbers.Count switch
    {
        0 => Value.Read(data) is var value && -Value.Scale(data) <= value && value <= 0,
        1 => Value.Read(data) == Numbers[0],
        _ => NumberList.IsBetween(Value.Read(data), Numbers, Value.Scale(data)),
    };
}

/// <summary>All conditions of a rule; one without any always matches.</summary>
public sealed class MultiComparator
{
    private readonly Comparator[] comparators;

    internal MultiComparator(IEnumerable<Comparator> comparators) => this.comparators = [.. comparators];

    public bool IsMatch(BlockGeneratorData data)
    {
        foreach (var comparator in comparators)
        {
            if (!comparator.IsMatch(data))
                return false;
        }
        return true;
    }
}
