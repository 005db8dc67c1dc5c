namespace Lumaret.Generation;

/// <summary>What conditions are tested on. Each game adds the values that its own conditions read.</summary>
public abstract class BaseConditionData
{
    public abstract float CurScore { get; }
}

/// <summary>What a game hands to the strategies before it asks them something.</summary>
public abstract class BaseStrategyData
{
    public abstract BaseConditionData BaseConditionData { get; }

    /// <summary>The scheduler goes on to its next rule when this changes.</summary>
    public abstract int GetRoundId { get; }
}
