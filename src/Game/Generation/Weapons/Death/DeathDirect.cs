using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>
/// A puzzle that punishes instinct: three shapes can all be put, but a place that looks better for one of the first two
/// takes away the room for the last.
/// </summary>
public class DeathDirect(GameStrategyEntry entry, int weaponId = 991, string strategyName = "991_death_instinct")
    : DeathPuzzle(entry, weaponId, strategyName)
{
    private readonly List<int[]> easyRescues = [];
    private int[] white = [];
    private int rescueCount;
    private (int First, int Second, int Grey) bestRescue;
    private (bool, bool, int) bestRank;

    protected sealed override void InternalGenBlock()
    {
        easyRescues.Clear();
        rescueCount = 0;
        white = [.. WeaponHelper.AllBlockCanPut(GetBlockCandidateList(), Board, out var grey)];
        if (FindPuzzle(white, grey, white, firstByRows: DefaultRandomHelper.Range(0, 2) == 0, secondByRows: DefaultRandomHelper.Range(0, 2) == 0))
            return;
        if (FindRescueWithoutTrap() is { } rescue)
        {
            ArrayTools.Shuffle(rescue);
            Offer(rescue);
        }
        else if (!HasTimedOut)
        {
            var blocks = GetWeaponFailureBlockStruct();
            ArrayTools.Shuffle(blocks);
            OfferIfComplete(blocks);
        }
    }

    /// <summary>The shapes that puzzles are made of, in the order in which they are tried.</summary>
    protected virtual int[] GetBlockCandidateList() => [.. Enumerable.Range(2, 39), 42];

    /// <summary>What is offered on a board without any rescue.</summary>
    protected virtual List<GenBlockStruct> GetWeaponFailureBlockStruct() => GetAddEdgeFlareBlockStruct();

    protected override void OnTooEasy(int blockId, int greyId) => easyRescues.Add([blockId, greyId, ArrayTools.RandomChoice(white)]);

    protected override bool IsPuzzle(GenBlockStruct first, GenBlockStruct second, int greyId)
    {
        NoteRescue(first.Id, second.Id, greyId);
        return WeaponHelper.HasDirectJudgeDeath(first.Id, first.X, first.Y, second.Id, greyId, Board)
            && WeaponHelper.HasDirectJudgeDeath(second.Id, second.X, second.Y, first.Id, greyId, Board);
    }

    /// <summary>Keeps the best rescue: of shapes that are not tied to one place, then not all tiny, then with many places.</summary>
    private void NoteRescue(int first, int second, int greyId)
    {
        if (rescueCount++ > 0 && bestRescue == (first, second, greyId))
            return; // the same shapes in other places
        int firstPlaces = CountPlaces(first), secondPlaces = CountPlaces(second);
        var rank = (
            firstPlaces != 1 && secondPlaces != 1,
            Math.Max(WeaponHelper.GetBlockSize(first), WeaponHelper.GetBlockSize(second)) >= 3,
            firstPlaces + secondPlaces);
        if (rescueCount == 1)
            easyRescues.Add([first, second, greyId]);
        else if (rank.CompareTo(bestRank) <= 0)
            return;
        (bestRescue, bestRank) = ((first, second, greyId), rank);
    }

    /// <returns>Null when there are too few to choose from.</returns>
    private int[]? FindRescueWithoutTrap()
    {
        if (rescueCount >= 2)
        {
            Success = true;
            return [bestRescue.First, bestRescue.Second, bestRescue.Grey];
        }
        return easyRescues.Count >= 2 ? ArrayTools.RandomChoice(easyRescues) : null;
    }

    private int CountPlaces(int blockId) => new BoardMask(Board.Mask.OriginsFor(Shapes.Get(blockId))).Count;
}

/// <summary>The same of all shapes in any order.</summary>
public class DeathDirectBlockIdSort(GameStrategyEntry entry, int weaponId = 992, string strategyName = "992_death_instinct")
    : DeathDirect(entry, weaponId, strategyName)
{
    protected override int[] GetBlockCandidateList()
    {
        int[] ids = [.. AllShapes];
        ArrayTools.Shuffle(ids);
        return ids;
    }
}

/// <summary>The same of ten simple shapes.</summary>
public sealed class DeathDirectSpecificListOne(GameStrategyEntry entry) : DeathDirect(entry, 993, "993_death_instinct")
{
    protected override int[] GetBlockCandidateList() => [2, 5, 6, 7, 8, 9, 10, 11, 12, 13];
}

/// <summary>The same of different big shapes in any order.</summary>
public sealed class DeathDirectSpecificListTwo(GameStrategyEntry entry) : DeathDirect(entry, 994, "994_death_instinct")
{
    protected override bool IsAllowSameBlock => false;

    protected override int[] GetBlockCandidateList()
    {
        int[] ids = [11, 13, 22, 12, 24, 21, 23, 14, 16, 18, 19];
        ArrayTools.Shuffle(ids);
        return ids;
    }
}

/// <summary>The same of all shapes in any order; without a rescue it roughens the board.</summary>
public sealed class DeathDirectVariantFour(GameStrategyEntry entry) : DeathDirectBlockIdSort(entry, 995, "995_death_instinct")
{
    protected override List<GenBlockStruct> GetWeaponFailureBlockStruct() => GetWeapon102GenBlock();
}
