namespace Lumaret.Studio;

/// <summary>What a weapon has done on boards of a range of complexities.</summary>
/// <param name="Low">It belongs to the range, as <paramref name="High"/> does: a board on a bound counts in both ranges.</param>
public sealed record SingleWeaponTestData(int Low, int High)
{
    /// <summary>How many rounds in a row may bring nothing. Some weapons never leave boards of some ranges.</summary>
    private const int Patience = 200;

    private int roundsWithoutTry, triesBefore;

    public int TryCount { get; private set; }

    public int EffectiveCount { get; private set; }

    public int TimeOutCount { get; private set; }

    /// <summary>Rounds that have ended with the tray dealt here.</summary>
    public int DeadCount { get; private set; }

    public bool IsNeedTest { get; private set; } = true;

    /// <returns>Whether the board belongs here.</returns>
    public bool Add(float complexity, bool hasWorked, bool hasTimedOut)
    {
        if (complexity < Low || complexity > High)
            return false;
        TryCount++;
        EffectiveCount += hasWorked ? 1 : 0;
        TimeOutCount += hasTimedOut ? 1 : 0;
        return true;
    }

    /// <param name="isLast">Whether the round's last tray was counted here.</param>
    /// <param name="hasEnoughElsewhere">Whether all other ranges of the weapon have their tries.</param>
    public void OnGameOver(int needTryCount, bool isLast, bool hasEnoughElsewhere)
    {
        DeadCount += isLast ? 1 : 0;
        roundsWithoutTry = TryCount > triesBefore ? 0 : roundsWithoutTry + 1;
        triesBefore = TryCount;
        if (TryCount > needTryCount || (EffectiveCount == 0 && hasEnoughElsewhere) || roundsWithoutTry >= Patience)
            IsNeedTest = false;
    }
}
