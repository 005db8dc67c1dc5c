using System.Globalization;
using System.Reflection;

namespace Lumaret.Studio;

/// <summary>What the search for places judges a board by. All that costs is added up, and the cheapest board wins.</summary>
public sealed record SearchWeights
{
    /// <summary>What an edge of the outline costs on a tidy board; on a rough one it is the end value.</summary>
    public float OutEdgeStartValue { get; init; } = 0.4f;

    public float OutEdgeEndValue { get; init; } = 1.2f;

    /// <summary>The same for a ragged edge within.</summary>
    public float InEdgeStartValue { get; init; } = 1.6f;

    public float InEdgeEndValue { get; init; } = 0.5f;

    /// <summary>The complexity at which edges begin to change their cost, until that of the end.</summary>
    public float EdgeStartChangeWeight { get; init; } = 240;

    public float EdgeEndChangeWeight { get; init; } = 330;

    /// <summary>Complexity costs, too, divided by this on a tidy board and by the end value on a rough one.</summary>
    public float WeightStartValue { get; init; } = 5;

    public float WeightEndValue { get; init; } = 3;

    public float WeightStartChangeWeight { get; init; }

    public float WeightEndChangeWeight { get; init; } = 260;

    /// <summary>What a cleared line is worth.</summary>
    public float ClearLinePer { get; init; } = 3;

    /// <summary>What a cleared cell with something special is worth: more than anything else.</summary>
    public float ClearSpecialLinePer { get; init; } = float.PositiveInfinity;

    /// <summary>What a hole costs that only a single cell can fill.</summary>
    public float DeadNumsPer { get; init; } = 10;

    /// <param name="change">A weight and its new value, such as "ClearLinePer=5".</param>
    /// <exception cref="MistakeException">There is no such weight, or the value is not above 0.</exception>
    public SearchWeights UpdateChangeValue(string change)
    {
        string[] words = change.Split('=');
        const BindingFlags anyCase = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
        if (typeof(SearchWeights).GetProperty(words[0], anyCase) is not { } weight)
        {
            var known = typeof(SearchWeights).GetProperties().Select(static known => known.Name);
            throw new MistakeException($"There is no weight {words[0]}, only {string.Join(", ", known)}.");
        }
        if (words.Length != 2 || !float.TryParse(words[1], CultureInfo.InvariantCulture, out float value) || !(value > 0))
            throw new MistakeException($"{weight.Name} wants a number above 0, as in {weight.Name}=5.");
        var changed = this with { };
        weight.SetValue(changed, value);
        return changed;
    }
}
