using Lumaret.Startup;

namespace Lumaret.Generation;

/// <summary>Sets the score that a round aims at. Its script measures the round's progress by it.</summary>
public sealed class DramaScoreManager : SingletonScript<DramaScoreManager>
{
    private static readonly string[] RuleNames = ["rule1", "rule2", "rule3", "rule4", "rule5"];
    private IDramaScoreRule? rule;

    /// <summary>Makes the chosen rule. One that cannot be read leaves none, and the best score is the target.</summary>
    public void Init(DramaScoreData data)
    {
        if (!RemoteText.TryParse("drama_score", EventDataManger.Instance.GetDramaScore(), JsonTree.Parse, out var rules))
            return;
        string chosen = $"rule{LitJsonTool.GetStringValue(rules, "selectRuleId", "")}";
        if (Array.IndexOf(RuleNames, chosen) is var id && id < 0)
            return;
        rule = RemoteText.TryParse($"drama_score {chosen}", rules[chosen]?.ToJson(), text => Create(id, text, data), out var made) ? made : null;
    }

    public int GetScore(DramaScoreData data) => Math.Max(1, rule?.GetScore(data) ?? data.HistoryBestScore);

    public void AfterRoundOver(DramaScoreData data) => rule?.AfterRoundOver(data);

    private static IDramaScoreRule? Create(int id, string text, DramaScoreData data) => id switch
    {
        0 => RecordJson.Read<NormalDramaScoreRule>(text),
        1 when RecordJson.Read<LimitNormalScoreRule.Settings>(text) is { } settings => new LimitNormalScoreRule(settings, data),
        2 when RecordJson.Read<PlannedScoreRule.Settings>(text) is { } settings => new PlannedScoreRule(settings, data),
        3 when RecordJson.Read<NewLimitNormalScoreRule.Settings>(text) is { } settings => new NewLimitNormalScoreRule(settings, data),
        4 when RecordJson.Read<NewPlannedScoreRule.Settings>(text) is { } settings => new NewPlannedScoreRule(settings),
        _ => null,
    };
}
