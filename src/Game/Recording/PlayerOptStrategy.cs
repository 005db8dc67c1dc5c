using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Recording;

/// <summary>Which rounds the makers want to see. Empty lists let every value pass; a range that cannot be read lets none.</summary>
public sealed class PlayerOptStrategy
{
    private const string Key = "Application.PMSampleEvent.UserDataUploadStrategy.";

    private readonly List<string> modes = GetList("play_mode"), campaigns = GetList("campaign"), countries = GetList("country_code");
    private readonly int[] days = GetRange("user_day", "[0,100]"), blocks = GetRange("blocks", "[0,999]");
    private readonly int[] bestScores = GetRange("classic_best_score", "[0,9999]"), rounds = GetRange("sum_classic_round", "[0,999]");
    private readonly float ratio = PlatformBridge.getConfigFloat(Key + "Ratio", 0.5f);

    /// <summary>Whether rounds are recorded at all.</summary>
    public bool Enabled { get; } = PlatformBridge.getConfigBoolean(Key + "Enabled", false);

    /// <summary>Decides about the round that has just ended. Chance has a say, too.</summary>
    public bool IsCanUpLoad(GameData game, string campaign, string country) =>
        Enabled
        && (countries.Count == 0 || countries.Contains(country, StringComparer.OrdinalIgnoreCase))
        && (modes.Count == 0 || modes.Contains("classic"))
        && (campaigns.Count == 0 || campaigns.Contains(campaign))
        && IsWithin(days, game.PlayerData.ActiveDay)
        && IsWithin(blocks, game.PlayerData.PutBlockCount)
        && IsWithin(bestScores, game.ScoreData.BestScore)
        && IsWithin(rounds, game.PlayerData.RoundCount)
        && Host.Current.EffectRandom.NextDouble() < ratio;

    private static bool IsWithin(int[] range, int value) => range is [var least, var most, ..] && least <= value && value <= most;

    private static int[] GetRange(string name, string fallback) => ArrayTools.SplitStringToIntArray(PlatformBridge.getConfigString(Key + name, fallback).Trim('[', ']'), ',');

    private static List<string> GetList(string name) =>
        PlatformBridge.getConfigList(Key + name) is { Length: > 0 } text && RemoteText.TryParse(name, text, RecordJson.ReadSome<List<string>>, out var list) ? list : [];
}
