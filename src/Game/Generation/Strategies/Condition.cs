namespace Lumaret.Generation;

/// <summary>One thing that a table of rules can ask about the running round.</summary>
public abstract class Condition
{
    public abstract bool IsMatch(BaseConditionData data);

    /// <summary>Scales the condition's numbers, for those whose numbers are shares of something.</summary>
    public virtual void SetMultiple(float multiple)
    {
    }
}

/// <summary>A value of the round against numbers written as in <see cref="NumberList"/>. An empty list never matches.</summary>
public abstract class FloatRangeCondition(string numbers) : Condition
{
    protected IReadOnlyList<float> Range { get; init; } = NumberList.Parse(numbers);

    protected bool InRange(float value, float scale = 1) => Range.Count switch
    {
        0 => false,
        1 => value == Range[0] * scale,
        _ => NumberList.IsBetween(value, Range, scale),
    };
}

/// <summary>A value of one kind of game. The data of another never match.</summary>
public sealed class RangeCondition<T>(string numbers, Func<T, float> value) : FloatRangeCondition(numbers) where T : BaseConditionData
{
    public override bool IsMatch(BaseConditionData data) => data is T round && InRange(value(round));
}

/// <summary>The score in percent of the round's target, which <see cref="SetMultiple"/> sets.</summary>
public sealed class TsRangeCondition(string numbers) : FloatRangeCondition(numbers)
{
    private float target;

    public override bool IsMatch(BaseConditionData data) => InRange(100 * data.CurScore, target);

    public override void SetMultiple(float multiple) => target = multiple;
}

/// <summary>How often something was counted; the counts are read at every test.</summary>
public sealed class CounterCondition(int id, IReadOnlyDictionary<int, int> counts, string numbers) : FloatRangeCondition(numbers)
{
    public override bool IsMatch(BaseConditionData data) => InRange(counts.GetValueOrDefault(id));
}

/// <summary>A value of the round that has to be one of the listed ones.</summary>
public abstract class EqualCondition(string numbers) : Condition
{
    private readonly float[] allowed = NumberList.Parse(numbers);

    protected bool IsAllowed(float value) => allowed.Contains(value);
}

/// <summary>A value of the round that has to lie below a share of a number or of something the round knows by name.</summary>
/// <param name="names">Knows what the names are worth.</param>
public abstract class SpecialValueCondition(string value, DefaultConditionsHelper names) : Condition
{
    private readonly SpecialValue limit = SpecialValue.Create(value.Trim('"'));
    private float share;

    public override void SetMultiple(float multiple) => share = multiple;

    protected bool IsBelow(float value, BaseConditionData data) => value < names.GetSpecialValue(limit, data) * share;
}

/// <summary>All of several conditions. An empty one never matches, nor does one with a condition that nobody knows.</summary>
public sealed record MultiCondition(IReadOnlyList<Condition?> Conditions);
