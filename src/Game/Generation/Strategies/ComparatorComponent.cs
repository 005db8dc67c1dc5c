/*
 * Turns the names and values of tables into conditions and tests them on the stored round data.
 * Names are resolved by the current helper at creation, so Init has to come before any table is
 * parsed. Until UpdateData has run, no condition matches.
 */
namespace Lumaret.Generation;

/// <summary>Makes conditions from what tables say and tests them on the data that the game handed over last.</summary>
public sealed class ComparatorComponent
{
    private DefaultConditionsHelper helper = new();
    private BaseConditionData? data;

    public void Init(DefaultConditionsHelper conditionsHelper) => helper = conditionsHelper;

    public void UpdateData(BaseStrategyData strategyData) => data = strategyData.BaseConditionData;

    public bool IsMatch(Condition? condition) => condition != null && data != null && condition.IsMatch(data);

    public bool IsMatch(MultiCondition condition)
    {
        foreach (var part in condition.Conditions)
        {
            if (!IsMatch(part))
                return false;
        }
        // A loop over no parts finds nothing that fails, so without the count an empty rule would
        // hold at every moment.
        return condition.Conditions.Count > 0;
    }

    /// <param name="value">The condition's value as JSON, mostly a list of numbers.</param>
    public Condition? CreateCondition(string name, string value)
    {
        var condition = helper.CreateCondition(name, value);
        if (condition == null)
            Logging.LogError($"There is no condition \"{name}\".");
        return condition;
    }

    /// <summary>
    /// An unknown name stays in the list as null, so the whole rule fails instead of holding on
    /// fewer conditions.
    /// </summary>
    public MultiCondition CreateMultiCondition(JsonTree conditions) =>
        new([.. conditions.Keys.Zip(conditions.Values, (name, value) => CreateCondition(name, value.ToJson()))]);

    public MultiCondition CreateMultiCondition(IReadOnlyDictionary<string, List<float>> conditions) =>
        new([.. conditions.Select(c => CreateCondition(c.Key, RecordJson.Write(c.Value)))]);

    public float GetSpecialValue(SpecialValue value) => helper.GetSpecialValue(value, data);
}
