namespace Lumaret.Generation;

/// <summary>The segments of a round that choose their weapons by themselves, each a machine of its own.</summary>
public sealed class StrategyStateWeaponComponent
{
    private const int None = -1;

    private readonly Dictionary<int, WeaponStateMachine> machines = [];
    private WeaponStateMachine? current;
    private int currentChapter = None;

    public void Init(ComparatorComponent comparators)
    {
        foreach (var config in WeaponStateConfig.BuiltIn)
        {
            machines[config.ChapterId] = new WeaponStateMachine(config, comparators)
            {
                Entered = machine => GameStrategyManager.Instance.Reporter?.RecodeStateEnter(config.ChapterId, machine.StateId),
                Left = machine => GameStrategyManager.Instance.Reporter?.ReportStateLeave(config.ChapterId, machine.StateId, machine.PickerCount),
            };
        }
    }

    /// <summary>The segment's weapon for the next offer. A segment always begins with its first state.</summary>
    /// <returns>-1 for a segment that is not known. Asked again, the segment before it goes on.</returns>
    public int GetWeaponId(int chapterId)
    {
        if (chapterId != currentChapter)
        {
            currentChapter = chapterId;
            if (!machines.TryGetValue(chapterId, out var machine))
            {
                Logging.LogError($"There is no segment {chapterId}.");
                return None;
            }
            current?.Leave();
            current = machine;
            current.Enter();
        }
        return current == null ? None : current.GetWeaponId() ?? 0;
    }

    public void WeaponSuccess(int chapterId)
    {
        if (chapterId == currentChapter)
            current?.WeaponSuccess();
    }

    public void RoundOver()
    {
        current?.Leave();
        current = null;
        currentChapter = None;
    }
}
