using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>A way to set a round's target score. What it remembers outlives the program.</summary>
internal interface IDramaScoreRule
{
    int GetScore(DramaScoreData data);

    void AfterRoundOver(DramaScoreData data)
    {
    }
}

/// <summary>The player's best, but a little to aim at for those who have none yet.</summary>
[JsonObject(ItemRequired = Required.Always)]
internal sealed record NormalDramaScoreRule(int NewbieProtectionScore) : IDramaScoreRule
{
    public int GetScore(DramaScoreData data) => Math.Max(data.HistoryBestScore, NewbieProtectionScore);
}
