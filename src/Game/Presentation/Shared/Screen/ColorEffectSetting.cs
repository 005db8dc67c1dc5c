using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Which effects of the classic screen are on. They are switched from outside the game; on is exactly 1.</summary>
public sealed class ColorEffectSetting : SingletonScript<ColorEffectSetting>
{
    private static readonly Setting<JsonTree>
        Conditions = new(
            new(NavrelTopic.ColorUIStyle, "colorui_trigger_condition", """{"streak_condition": [1, 5, 10, 15, 20]}"""), JsonTree.Parse),
        Effects = new(new(NavrelTopic.ColorUIStyle, "colorui_trigger_component", "{}"), JsonTree.Parse);

    /// <summary>Whether groups in the tray cast a shadow.</summary>
    public bool IsShowBlockGroupShadow { get; set; } = true;

    /// <summary>The streaks at which the levels of the screen begin, for looks that have no such list of their own.</summary>
    public IReadOnlyList<int> StreakCondition => LitJsonTool.GetIntArrayValue(Conditions.Value, "streak_condition");

    /// <summary>Cleared lines burst as the level says.</summary>
    public bool IsClearLineEffectChange => IsOn(Effects, "clearline");

    /// <summary>The board glows at a high streak.</summary>
    public bool IsDissolveOpen => IsOn(Effects, "dissolve");

    /// <summary>The streak's number looks as the level says.</summary>
    public bool IsComboEffectChange => IsOn(Effects, "number");

    /// <summary>The panel behind the score answers the streak.</summary>
    public bool IsScoreBarChange => IsOn(Effects, "scorebar");

    /// <summary>Several lines at once light up the background.</summary>
    public bool IsBlockOpen => IsOn(Effects, "block");

    public bool IsPlanetOpen => IsOn(Effects, "planet");

    /// <summary>The board warns when a group fits nowhere.</summary>
    public bool IsNearDeathOpen => IsOn(Conditions, "neardeath_switch");

    /// <summary>Groups that fit nowhere turn grey.</summary>
    public bool IsGreyBlockOpen => IsOn(Conditions, "greyblock_switch");

    private static bool IsOn(Setting<JsonTree> settings, string name) => settings.Value[name] is { Kind: JsonKind.Int, Text: "1" };
}
