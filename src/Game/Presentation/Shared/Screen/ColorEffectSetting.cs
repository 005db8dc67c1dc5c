using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Which effects of the classic screen are on. They are switched from outside the game; on is exactly 1.</summary>
public sealed class ColorEffectSetting : SingletonScript<ColorEffectSetting>
{
    private readonly RemoteSettings<JsonTree> condition = new("colorui_trigger_condition", JsonTree.Parse, "{}");
    private readonly RemoteSettings<JsonTree> component = new("colorui_trigger_component", JsonTree.Parse, "{}");

    /// <summary>Whether groups in the tray cast a shadow.</summary>
    public bool IsShowBlockGroupShadow { get; set; } = true;

    /// <summary>The streaks at which the levels of the screen begin, for looks that have no such list of their own.</summary>
    public IReadOnlyList<int> StreakCondition => LitJsonTool.GetIntArrayValue(condition.Value, "streak_condition");

    /// <summary>Cleared lines burst as the level says.</summary>
    public bool IsClearLineEffectChange => IsOn(component, "clearline");

    /// <summary>The board glows at a high streak.</summary>
    public bool IsDissolveOpen => IsOn(component, "dissolve");

    /// <summary>The streak's number looks as the level says.</summary>
    public bool IsComboEffectChange => IsOn(component, "number");

    /// <summary>The panel behind the score answers the streak.</summary>
    public bool IsScoreBarChange => IsOn(component, "scorebar");

    /// <summary>Several lines at once light up the background.</summary>
    public bool IsBlockOpen => IsOn(component, "block");

    public bool IsPlanetOpen => IsOn(component, "planet");

    /// <summary>The board warns when a group fits nowhere.</summary>
    public bool IsNearDeathOpen => IsOn(condition, "neardeath_switch");

    /// <summary>Groups that fit nowhere turn grey.</summary>
    public bool IsGreyBlockOpen => IsOn(condition, "greyblock_switch");

    /// <summary>Reads the switches anew.</summary>
    public void InitNV()
    {
        condition.Refresh(NVDataManager.Instance.GetColorUITriggerCondition());
        component.Refresh(NVDataManager.Instance.GetColorUITriggerComponent());
    }

    private static bool IsOn(RemoteSettings<JsonTree> settings, string name) => settings.Value[name] is { Kind: JsonKind.Int, Text: "1" };
}
