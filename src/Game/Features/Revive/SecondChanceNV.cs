using Lumaret.Generation;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Features;

/// <summary>Where revives are offered: 1 is on.</summary>
public sealed record ReviveSwitchBean(int ClassicSwitch, int JourneySwitch);

/// <param name="CountDownTime">Reported only; the form has a countdown of its own.</param>
/// <param name="ContinueChance">The most offers in a round.</param>
public sealed record PopupStrategyBean(int CountDownTime, int ContinueChance);

/// <summary>The chapters that deal after a revive.</summary>
/// <param name="StrategyUse">Deals first.</param>
/// <param name="StrategyOwr">Deals some times more.</param>
/// <param name="RefreshCount">How often, from the first number up to the one before the second. Null when the settings leave it out.</param>
public sealed record ReviveRewardBean(int StrategyUse, int StrategyOwr, List<int>? RefreshCount);

public sealed record JourneyReviveStrategyBean(float ReviveLevelProgress, int ReviveLevelPlaceBlock, int CountdownDuration, int ReviveTimesPerRound);

/// <summary>When a stuck round may go on and with what, as set from outside. A text that cannot be read changes nothing.</summary>
public static class SecondChanceNV
{
    private static readonly Setting<ReviveSwitchBean> Switch =
        new(new(NavrelTopic.GameReviveTopic, "revive_switch"), RecordJson.ReadSome<ReviveSwitchBean>);
    private static readonly Setting<PopupStrategyBean> Popup =
        new(new(NavrelTopic.GameReviveTopic, "popup_strategy"), RecordJson.ReadSome<PopupStrategyBean>);
    private static readonly Setting<ClassicRule> Classic =
        new(new(NavrelTopic.GameReviveTopic, "classic_revive_strategy"), ReadClassic);
    private static readonly Setting<JourneyReviveStrategyBean> Journey =
        new(new(NavrelTopic.GameReviveTopic, "journey_revive_strategy"), ReadJourney);

    public static ReviveSwitchBean ReviveSwitch => Switch.Value;

    public static PopupStrategyBean PopupStrategy => Popup.Value;

    /// <summary>Whether a classic round is worth a revive.</summary>
    public static MultiComparator CommonGameCondition => Classic.Value.Condition;

    public static ReviveRewardBean CommonGameReviveReward => Classic.Value.Reward;

    public static JourneyReviveStrategyBean JourneyReviveStrategy => Journey.Value;

    private static ClassicRule ReadClassic(string text)
    {
        var strategy = RecordJson.ReadSome<ClassicReviveStrategyBean>(text);
        return new ClassicRule(DramaComparatorFactory.CreateMultiComparator(0, strategy.When), strategy.ReviveReward);
    }

    private static JourneyReviveStrategyBean ReadJourney(string text)
    {
        var tree = LitJsonTool.ToObject(text);
        var condition = LitJsonTool.GetJsonDataValue(tree, "show_condition");
        return new JourneyReviveStrategyBean(
            LitJsonTool.GetFloatValue(condition, "level_progress", 0.5f), LitJsonTool.GetIntValue(condition, "level_place_block", 3),
            LitJsonTool.GetIntValue(tree, "countdown_duration", 5), LitJsonTool.GetIntValue(tree, "revive_times_per_round", 1));
    }

    [JsonObject(ItemRequired = Required.Always)]
    private sealed record ClassicReviveStrategyBean(Dictionary<string, List<float>> When, ReviveRewardBean ReviveReward);

    private sealed record ClassicRule(MultiComparator Condition, ReviveRewardBean Reward);
}
