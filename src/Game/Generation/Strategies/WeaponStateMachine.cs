using System.Globalization;

namespace Lumaret.Generation;

/// <summary>
/// Chooses weapons in waves: each state has its own, picked by the board, and passes on to another state when the board
/// has changed or its weapons have succeeded often enough.
/// </summary>
public sealed class WeaponStateMachine
{
    private const string SuccessKey = "PickerSuccess_";

    private readonly ComparatorComponent comparators;
    private readonly List<State> states;
    private readonly Dictionary<int, int> offers = [], successes = []; // by picker, since the state began
    private State current;
    private int currentPicker;

    public WeaponStateMachine(WeaponStateConfig config, ComparatorComponent comparators)
    {
        this.comparators = comparators;
        states = [.. config.WeaponSetting.Select(Build)];
        current = states[0];
    }

    private sealed record State(int Id, List<(MultiCondition When, int Next)> Transitions, List<(MultiCondition When, IReadOnlyList<WeaponChoice> Weapons)> Pickers);

    public int StateId => current.Id;

    /// <summary>How often each picker, counted from 1, has chosen since the state began.</summary>
    public IReadOnlyDictionary<int, int> PickerCount => offers;

    /// <summary>Told before the counts of a state are forgotten, and when another state has begun.</summary>
    public Action<WeaponStateMachine>? Left { get; init; }

    public Action<WeaponStateMachine>? Entered { get; init; }

    /// <summary>Begins with the first state.</summary>
    public void Enter() => Enter(states[0]);

    public void Leave()
    {
        Left?.Invoke(this);
        offers.Clear();
        successes.Clear();
    }

    /// <summary>Changes the state when it is time, then chooses.</summary>
    /// <returns>Null when the state has no weapon for this board.</returns>
    public int? GetWeaponId()
    {
        foreach (var (when, next) in current.Transitions)
        {
            if (!comparators.IsMatch(when))
                continue;
            Leave();
            Enter(states.Find(s => s.Id == next) ?? current);
            break;
        }
        int picker = current.Pickers.FindIndex(p => comparators.IsMatch(p.When));
        if (picker < 0)
            return null;
        currentPicker = picker + 1;
        offers[currentPicker] = offers.GetValueOrDefault(currentPicker) + 1;
        var weapons = current.Pickers[picker].Weapons;
        return ArrayTools.RandomChoice(weapons, i => weapons[i].Weight, null)?.WeaponId;
    }

    /// <summary>Notes that the weapon chosen last has done its job.</summary>
    public void WeaponSuccess() => successes[currentPicker] = successes.GetValueOrDefault(currentPicker) + 1;

    private void Enter(State state)
    {
        current = state;
        Entered?.Invoke(this);
    }

    private State Build(WeaponStateSetting setting) => new(
        setting.StateId,
        [.. setting.StateTransition.Select(t => (BuildTransition(t.When), t.NextState))],
        [.. setting.WeaponPicker.Select(p => (comparators.CreateMultiCondition(p.When), p.Weapons))]);

    private MultiCondition BuildTransition(Dictionary<string, List<float>> when) => new([.. when.Select(c =>
        c.Key.StartsWith(SuccessKey, StringComparison.Ordinal)
            ? new CounterCondition(int.Parse(c.Key[SuccessKey.Length..], CultureInfo.InvariantCulture), successes, RecordJson.Write(c.Value))
            : comparators.CreateCondition(c.Key, RecordJson.Write(c.Value)))]);
}
