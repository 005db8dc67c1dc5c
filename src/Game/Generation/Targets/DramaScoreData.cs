using Lumaret.Core;

namespace Lumaret.Generation;

/// <summary>What the rules for a round's target score know of the player.</summary>
/// <param name="DramaScore">The target so far: that of the round before when a round begins, below 1 when there is none.</param>
public readonly record struct DramaScoreData(
    int HistoryBestScore,
    int DramaScore = -1,
    int RoundCount = 0,
    int TodayBestScoreChangeCount = 0,
    int BestScoreChangeCount = 0,
    int ColdStartCount = 0,
    int ActiveDay = 0)
{
    public static DramaScoreData Create(GameData game) => new(
        game.ScoreData.HistoryBestScore,
        game.DramaData.DramaScore,
        game.PlayerData.RoundCount,
        game.ScoreData.TodayBestScoreChangeCount,
        game.ScoreData.BestScoreChangeCount,
        GlobalGameData.Instance.ColdStartCount,
        game.PlayerData.ActiveDay);
}
