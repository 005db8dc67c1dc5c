using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>What the experiments say about the journey.</summary>
public sealed class JourneyNVManager : SingletonScript<JourneyNVManager>
{
    private const int Never = -1;

    private static readonly Setting<UnlockStrategy> Unlock =
        new(new(NavrelTopic.BLOCK_JOURNEY_STRATEGY, "unlock_strategy", """{"unlock_condition": {"round": 0, "best_score": 0}}"""), RecordJson.ReadSome<UnlockStrategy>);

    public bool JourneySwitch { get; private set; }

    public void RefreshNv() => JourneySwitch = NVDataManager.Instance.JourneySwitch();

    /// <summary>Whether the journey opens to a player who has played so many rounds.</summary>
    public bool IsJourneyUnlock(int rounds, int bestScore) =>
        JourneySwitch && Unlock.Value.Condition is var condition && rounds >= condition.Rounds && bestScore >= condition.BestScore;

    /// <summary>Whether it opens right after the tutorial.</summary>
    public bool IsJourneyUnlockOnGudianceComplete() => JourneySwitch && Unlock.Value.Condition.Rounds == Never;

    private sealed record UnlockStrategy
    {
        [JsonProperty("unlock_condition")]
        public UnlockCondition Condition { get; init; } = new();
    }

    /// <summary>-1 asks for nothing.</summary>
    private sealed record UnlockCondition([property: JsonProperty("round")] int Rounds = Never, [property: JsonProperty("best_score")] int BestScore = Never);
}
