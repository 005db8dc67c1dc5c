namespace Lumaret.Generation.Weapons;

/// <summary>What a weapon does to the board or the player.</summary>
public enum WeaponType
{
    Random = 0,
    FillClear = 1,
    SolveGray = 2,
    AddEdge = 3,
    ReduceEdge = 4,
    Death = 5,
    NoClearLine = 6,
    Custom = 7,
    Variability = 8,
    KeepStreak = 9,
}

/// <summary>
/// One way to choose the next three shapes. Every run begins with three shapes drawn by chance; the weapon replaces those
/// it has a better idea for, so there is always an offer.
/// </summary>
/// <param name="entry">Whose pools the weapon draws from and whose other weapons it may use.</param>
/// <param name="strategyName">The name in configurations; empty for a weapon that is only known by its id.</param>
public abstract partial class BaseWeapon(GameStrategyEntry entry, int weaponId, string strategyName, WeaponType type)
{
    protected const int OfferCount = GameConfig.DepthCount;

    private readonly WeaponResultData result = new();
    private readonly bool[] successes = new bool[OfferCount];
    private TimeProvider clock = TimeProvider.System;
    private long deadline;

    public int WeaponId => weaponId;

    public string WeaponStrategyName => strategyName;

    public WeaponType WeaponType => type;

    protected GameStrategyEntry StrategyEntry => entry;

    protected WeaponInputData WeaponData { get; private set; } = new();

    /// <summary>The round's board, for searches.</summary>
    protected WeaponBoard Board { get; private set; }

    /// <summary>The offer being made.</summary>
    protected GenBlockData CacheBlockData => result.GenBlockData;

    /// <summary>Set when the offer as a whole does its job, whatever its single shapes do.</summary>
    protected bool Success { get; set; }

    /// <summary>A search of this run has been cut short.</summary>
    protected bool HasTimedOut { get; private set; }

    public WeaponResultData GetGeneratedWeapon(WeaponInputData data)
    {
        WeaponData = data;
        Board = data.BoardArr;
        result.Logs = "";
        Success = HasTimedOut = false;
        Array.Clear(successes);
        Offer(WeaponTools.RandomGetId(entry.GetBlockWeights(), OfferCount));

        InternalGenBlock();

        result.IsSuccess = Success || !successes.Contains(false);
        result.IsTimeOut = HasTimedOut;
        return result;
    }

    /// <summary>Writes the slots of the offer that this weapon has an idea for.</summary>
    protected abstract void InternalGenBlock();

    /// <summary>Lets another weapon make this offer and takes over its shapes.</summary>
    /// <returns>Whether it has succeeded.</returns>
    protected bool UseWeapon(int otherId)
    {
        var other = entry.WeaponComponent.UseWeapon(otherId, WeaponData);
        CacheBlockData.SetData(other.GenBlockData);
        return other.IsSuccess;
    }

    /// <summary>Notes that a slot does its job. When all three do, the weapon has succeeded.</summary>
    protected void MarkSuccess(int slot) => successes[slot] = true;

    protected bool IsMarked(int slot) => successes[slot];

    protected void Log(string text) => result.Logs += text;

    /// <summary>The shapes of the pool in use, in its order.</summary>
    protected int[] BuildBlockIdArr()
    {
        var pool = entry.GetBlockWeights();
        int[] ids = new int[pool.Count];
        for (int i = 0; i < ids.Length; i++)
            ids[i] = pool[i].BlockId;
        return ids;
    }

    /// <summary>Begins the time that a search may take.</summary>
    protected void StartTime()
    {
        clock = Host.Current.Clock;
        var setting = WeaponSetting.Instance;
        deadline = setting.AllowtTimeout
            ? long.MaxValue
            : clock.GetTimestamp() + (long)(setting.Timeout / 1000 * clock.TimestampFrequency);
    }

    /// <summary>Whether the search has to end now. Cheap enough to be asked at every placement.</summary>
    protected bool IsTimeOut()
    {
        if (clock.GetTimestamp() <= deadline)
            return false;
        return HasTimedOut = true;
    }
}
