namespace Lumaret.Generation;

public static class StrategyUtility
{
    /// <summary>The weapon that answers when none can be chosen.</summary>
    public const string DefaultWeaponName = "random";

    /// <summary>The shape that is offered when none can be drawn.</summary>
    public const int DefaultBlockId = 1;

    /// <summary>The journey measures a board's complexity as a share of this.</summary>
    public const int MaxComplexity = 700;
}
