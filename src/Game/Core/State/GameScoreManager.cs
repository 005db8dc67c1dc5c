using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>Keeps the running streak, saved after each step.</summary>
public sealed class GameScoreManager : DataPrefs
{
    private const string RuleKey = "StreakScoreRuleKey";

    private StreakScoreRule rule = new();

    // Both modes have a streak of their own.
    public override string GetModuleKey() => GameEntry.GameMode == GameMode.Journey ? "GameScoreManagerJourney" : "GameScoreManagerCommon";

    public void Init() => rule = GetData(RuleKey, new StreakScoreRule());

    public StreakScoreRule GetStreakData() => rule;

    public void AddStep(bool isClearLine)
    {
        rule.AddOneStep(isClearLine);
        SaveData(RuleKey, rule);
    }

    public void Reset()
    {
        rule.Reset();
        SaveData(RuleKey, rule);
    }
}
