/*
 * Builds one instance of each weapon and hands it out by number or by strategy name.
 * RegisterAllWeapons fills two dictionaries through Register, and the lookups read them, so it has
 * to run once before anything is looked up. UseWeapon finds a weapon by id and runs it on the
 * caller's input. A lookup that misses does not fail but goes through SubstituteFor, which logs a
 * warning and returns the weapon stored under id 0.
 */
namespace Lumaret.Generation.Weapons;

/// <summary>All weapons, each made once, by id and by the name that configurations use.</summary>
public sealed class StrategyWeaponComponent(GameStrategyEntry entry)
{
    /// <summary>
    /// Lookups return the stored instance and not a new one, so whatever a weapon keeps in its
    /// fields carries over from one use to the next and is shared by its callers.
    /// </summary>
    private readonly Dictionary<int, BaseWeapon> weapons = [];
    /// <summary>
    /// Holds the same instances as the dictionary by id. The default comparer applies, so names
    /// must match exactly, upper and lower case included.
    /// </summary>
    private readonly Dictionary<string, BaseWeapon> strategyWeapons = [];

    /// <summary>
    /// A live view, empty until registration. Indexing it with an unknown name throws, as the
    /// substitute comes only from GetWeaponWithStrategyName.
    /// </summary>
    public IReadOnlyDictionary<string, BaseWeapon> StrategyWeaponDict => strategyWeapons;

    public IReadOnlyCollection<BaseWeapon> Weapons => weapons.Values;

    /// <summary>Makes the weapons. Some hold conditions, so the entry has to know those by now.</summary>
    public void RegisterAllWeapons()
    {
        // Order does not matter to the lookups, which go by key, but ids must differ. A new weapon
        // needs a line in this list; without one its id yields the substitute.
        Register(new RandomOfferBlock(entry));
        Register(new AddEdgeMax(entry));
        Register(new AddEdgeBestMax(entry));
        Register(new AddEdgeWorstMax(entry));
        Register(new AddEdgeCopy(entry));
        Register(new AddEdgeRandom1(entry));
        Register(new AddEdgeFlare(entry));
        Register(new AddEdgeFlareCopy(entry));
        Register(new NoClearBlockPro(entry));
        Register(new Unremoveable3(entry));
        Register(new BigGreyRescue(entry));
        Register(new BigGreyRescue2(entry));
        Register(new BigBlockCanPut(entry));
        Register(new Death3(entry));
        Register(new DeathIndirect(entry));
        Register(new Death3VariantOne(entry));
        Register(new ClearReduceEdge(entry));
        Register(new ClearReduceEdgeBlock0To31(entry));
        Register(new ClearReduceEdgeExcludeBlock(entry));
        Register(new ClearReduceEdgeBreakStreak(entry));
        Register(new ClearMostReduceEdge(entry));
        Register(new ReduceMaxEdgeThenClear(entry));
        Register(new ClearMostReduceEdgeLimit1(entry));
        Register(new ClearReduceEdgeMax(entry));
        Register(new ClearReduceEdgeMax2(entry));
        Register(new ClearReduceEdgeClearLine3(entry));
        Register(new ClearReduceEdgeClearLine3LimitRandom(entry));
        Register(new ClearReduceEdgeMaxOneTime(entry));
        Register(new ClearReduceEdgeExcludeSpecialBlock(entry));
        Register(new ClearReduceEdgeCurCanBlockArr(entry));
        Register(new ClearReduceEdgeClearBoard(entry));
        Register(new ClearReduceEdgeTwoPoint(entry));
        Register(new ClearReduceEdgeOneBlock(entry));
        Register(new ClearReduceEdgeTwoBlock(entry));
        Register(new ClearReduceEdgeTwoBlockNoGrey(entry));
        Register(new PromoteComboOldOptWeapon(entry));
        Register(new ClearReduceEdgeExcludeBlockV2(entry));
        Register(new KeepStreak(entry));
        Register(new Variability(entry));
        Register(new Variability2(entry));
        Register(new Variability3(entry));
        Register(new GreyBlockCanPut(entry));
        Register(new GreyBlockCanPutAndRandom(entry));
        Register(new GreyBlockCanPutExclude33(entry));
        Register(new RandomGreyRescue(entry));
        Register(new HiddenGreyCanPutWhite(entry));
        Register(new VariabilityWeapon9341(entry));
        Register(new VariabilityWeapon9342(entry));
        Register(new VariabilityWeapon9343(entry));
        Register(new NoClearAndGreyBlock(entry));
        Register(new HiddenDeath(entry));
        Register(new NoClearBlock(entry));
        Register(new NoClearBlockExcludeSmall(entry));
        Register(new GreyBlock(entry));
        Register(new FakeGrayDeath(entry));
        Register(new RandomManualBlock(entry));
        Register(new GreyRescueHard(entry));
        Register(new DeathDirect(entry));
        Register(new DeathDirectBlockIdSort(entry));
        Register(new DeathDirectSpecificListOne(entry));
        Register(new DeathDirectSpecificListTwo(entry));
        Register(new DeathDirectVariantFour(entry));
        Register(new BigClearBlock(entry));
        Register(new Random33(entry));
        Register(new RandomRescue(entry));
        Register(new RandomRescue1(entry));
        Register(new RandomRescue5(entry));
        Register(new RandomNotSame(entry));
        Register(new RandomNoThreeGrey(entry));
        Register(new RandomRescue3(entry));
        Register(new RandomRescue1NoIrregular(entry));
        Register(new RandomRescue3NoIrregular(entry));
        Register(new RandomRescue5NoIrregular(entry));
        Register(new RandomSameOne(entry));
        Register(new RandomCanPutBig(entry));
        Register(new RandomBig(entry));
        Register(new Random75WeirdBlock(entry));
    }

    /// <summary>
    /// An unknown id still gives a result: weapon 0 then runs on the same input.
    /// </summary>
    public WeaponResultData UseWeapon(int weaponId, WeaponInputData input) => GetWeaponById(weaponId).GetGeneratedWeapon(input);

    /// <summary>The weapon, or the random offer when there is none of this id.</summary>
    public BaseWeapon GetWeaponById(int id) => weapons.TryGetValue(id, out var weapon) ? weapon : SubstituteFor(id);

    public BaseWeapon GetWeaponWithStrategyName(string name) => strategyWeapons.TryGetValue(name, out var weapon) ? weapon : SubstituteFor(name);

    /// <summary>The id of any weapon.</summary>
    public int RandomWeapon() => ArrayTools.RandomChoice([.. weapons.Keys]);

    private void Register(BaseWeapon weapon)
    {
        // Add, unlike the indexer, throws on a duplicate, so a clash of ids stops registration
        // instead of silently replacing a weapon. That also makes a second RegisterAllWeapons
        // throw when ids repeat.
        weapons.Add(weapon.WeaponId, weapon);
        // A weapon that this test keeps out of the names can still be reached by id and can still
        // be drawn by RandomWeapon.
        if (weapon.WeaponStrategyName != "")
            strategyWeapons.Add(weapon.WeaponStrategyName, weapon);
    }

    /// <summary>
    /// Takes an object so that ids and names share one path; the value serves only for the log
    /// text.
    /// </summary>
    private BaseWeapon SubstituteFor(object weapon)
    {
        Logging.LogWarning($"Weapon {weapon} is not registered; the random offer serves.");
        // Key 0, not the first weapon registered. If nothing holds that id, as before
        // registration, this throws KeyNotFoundException after the warning.
        return weapons[0];
    }
}
