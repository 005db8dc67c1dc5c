/*
 * Draws each slot of a tray at random from the shapes that have a place on the board at that
 * moment.
 */
using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>Deals groups that fit as the board is.</summary>
public sealed class FittingTrays(JGameData data) : ITraySource
{
    private const int Colours = 5;

    public void RoundBegins() { }

    public IReadOnlyList<BlockGroupData> Deal()
    {
        // Each shape is tested by itself, before any group of the tray lies.
        var fitting = Enumerable.Range(1, Shapes.Count).Where(data.BlockGroupCanPlace).ToList();
        return [.. Enumerable.Range(0, GameConfig.DepthCount).Select(slot =>
            BlockGroupData.Create(slot, ArrayTools.RandomChoice(fitting), -1, -1, Host.Current.Random.Next(Colours)))];
    }

    public void RoundOver() { }
}
