namespace Lumaret.Generation;

/// <summary>The conditions that every game has. A game derives from it to add its own and to say what its names are worth.</summary>
public class DefaultConditionsHelper
{
    /// <returns>Null for a name that is not known; a rule with such a condition is never chosen.</returns>
    public virtual Condition? CreateCondition(string name, string value) => name == "ts_range" ? new TsRangeCondition(value) : null;

    /// <param name="data">Null before the game has handed over any: nothing has a name then.</param>
    public float GetSpecialValue(SpecialValue value, BaseConditionData? data) =>
        value.Keyword == null ? value.Number : data == null ? 0 : GetKeyWordValue(value.Keyword, data);

    protected virtual float GetKeyWordValue(string keyword, BaseConditionData data)
    {
        Logging.LogError($"No value is known by the name {keyword}.");
        return 0;
    }
}
