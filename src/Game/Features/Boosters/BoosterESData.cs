/*
 * Tallies boosters gained and used by type in two dictionaries, which ResetData empties for a new
 * round, while the two life totals go through Kept and Keep and are left alone by it.
 */
using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>Counts boosters for reports: those of this round, and two totals of the player's life.</summary>
public sealed class BoosterESData : SingletonPrefsData<BoosterESData>
{
    /// <summary>
    /// Neither is passed to Keep; a type without an entry reads as 0.
    /// </summary>
    private readonly Dictionary<BoosterType, int> gained = [], used = [];

    public int LTBoosterGetCount { get => Kept(0); private set => Keep(value); }

    public int LTBoosterUseCount { get => Kept(0); private set => Keep(value); }

    public int RoundGetNum => gained.Values.Sum();

    public int RoundUseNum => used.Values.Sum();

    public override string GetModuleKey() => "BoosterESData";

    public int GainedInRound(BoosterType type) => gained.GetValueOrDefault(type);

    public int UsedInRound(BoosterType type) => used.GetValueOrDefault(type);

    public void GetBooster(BoosterType type, int amount)
    {
        // Goes up by one per call, whatever the amount: a gain of 3 adds 1 here but 3 to
        // RoundGetNum.
        LTBoosterGetCount++;
        gained[type] = GainedInRound(type) + amount;
    }

    public void UseBooster(BoosterType type)
    {
        LTBoosterUseCount++;
        used[type] = UsedInRound(type) + 1;
    }

    /// <summary>A round begins.</summary>
    public void ResetData()
    {
        gained.Clear();
        used.Clear();
    }
}
