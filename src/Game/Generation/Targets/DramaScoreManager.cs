/*
 * Picks one of five target-score rules by the id in a parameter's text and hands the round's
 * questions on to it. Init has to make the rule first; until then GetScore answers from the
 * player's best. AfterRoundOver passes on the end of a round, which only rule4 acts on. Progress
 * is stored by the rules themselves, not here.
 */
using Lumaret.Platform;

namespace Lumaret.Generation;

/// <summary>Sets the score that a round aims at. Its script measures the round's progress by it.</summary>
public sealed class DramaScoreManager : SingletonScript<DramaScoreManager>
{
    private static readonly Parameter Source = new(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "drama_score");

    private static readonly Dictionary<string, Func<string, DramaScoreData, IDramaScoreRule>> Rules = new()
    {
        ["rule1"] = static (text, _) => RecordJson.ReadSome<NormalDramaScoreRule>(text),
        ["rule2"] = static (text, data) => new LimitNormalScoreRule(RecordJson.ReadSome<LimitNormalScoreRule.Settings>(text), data),
        ["rule3"] = static (text, data) => new PlannedScoreRule(RecordJson.ReadSome<PlannedScoreRule.Settings>(text), data),
        ["rule4"] = static (text, data) => new NewLimitNormalScoreRule(RecordJson.ReadSome<NewLimitNormalScoreRule.Settings>(text), data),
        ["rule5"] = static (text, _) => new NewPlannedScoreRule(RecordJson.ReadSome<NewPlannedScoreRule.Settings>(text)),
    };

    private IDramaScoreRule? rule;

    /// <summary>Makes the chosen rule. One that cannot be read leaves none, and the best score is the target.</summary>
    public void Init(DramaScoreData data)
    {
        if (!RemoteText.TryParse(Source.Variation, Source.Text, JsonTree.Parse, out var rules))
            return;
        // An id of "2" looks up "rule2". A missing id gives plain "rule", which is no key of the
        // table, so Init stops there.
        string chosen = $"rule{LitJsonTool.GetStringValue(rules, "selectRuleId", "")}";
        if (!Rules.TryGetValue(chosen, out var create))
            return;
        // Making rule2 or rule4 can already renew and store their baseline, so this step changes
        // more than the field.
        rule = RemoteText.TryParse($"drama_score {chosen}", rules[chosen]?.ToJson(), text => create(text, data), out var made) ? made : null;
    }

    /// <summary>
    /// A best of 0 without a rule becomes a target of 1.
    /// </summary>
    public int GetScore(DramaScoreData data) => Math.Max(1, rule?.GetScore(data) ?? data.HistoryBestScore);

    public void AfterRoundOver(DramaScoreData data) => rule?.AfterRoundOver(data);
}
