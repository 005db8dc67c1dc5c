namespace Lumaret.Generation.Weapons;

/// <summary>A puzzle against instinct: both rescuing places look worse than others. Without one it offers any fitting shapes.</summary>
public sealed class DeathIndirect(GameStrategyEntry entry) : DeathPuzzle(entry, 301, "301_death_anti_death_instinct")
{
    protected override void InternalGenBlock()
    {
        int[] white = [.. WeaponHelper.AllBlockCanPut([.. AllShapes], Board, out var grey)];
        if (FindPuzzle(white, grey, AllShapes) || white.Length <= OfferCount)
            return;
        ArrayTools.Shuffle(white);
        Offer(white.AsSpan(0, OfferCount));
    }

    protected override bool IsPuzzle(GenBlockStruct first, GenBlockStruct second, int greyId) =>
        WeaponHelper.HasMoreReduceEdge(first.Id, first.X, first.Y, Board) && WeaponHelper.HasMoreReduceEdge(second.Id, second.X, second.Y, Board);
}
