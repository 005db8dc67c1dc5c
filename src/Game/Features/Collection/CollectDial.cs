namespace Lumaret.Features;

/// <summary>Seven slots that multiply a gift. They are the same from both ends.</summary>
public sealed class CollectDial
{
    private const int Different = 4, Slots = 2 * Different - 1;

    private IReadOnlyList<int> multiples = [1, 2, 1, 3];

    /// <param name="multiples">From an end to the middle. Too few are ignored.</param>
    public void Set(IReadOnlyList<int> multiples)
    {
        if (multiples.Count >= Different)
            this.multiples = multiples;
    }

    public int MultipleOf(int slot) => multiples[Math.Min(slot, Slots - 1 - slot)];

    /// <param name="place">The pointer's, from 0 to 1.</param>
    /// <returns>Null at the very end, where it points beside the slots.</returns>
    public int? SlotAt(float place) => (int)(place * Slots) is >= 0 and < Slots and var slot ? slot : null;

    /// <summary>Beside the slots nothing is multiplied.</summary>
    public int MultipleAt(float place) => SlotAt(place) is { } slot ? MultipleOf(slot) : 1;
}
