using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Generation;
using Lumaret.Startup;

namespace Lumaret.Bench.Bots;

/// <summary>A bot that plays some rounds as one person, who never becomes better than when the measurement began.</summary>
internal static class BotPlayer
{
    // Every script and chapter that this table leaves out has chapter 1.
    private const string RandomShapesOnly = """
        {"difficulty_strategy": [
            {"StrategyId": 1, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]},
            {"StrategyId": 9999, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]}]}
        """;

    /// <param name="isRandom">Leaves the scripts aside: every offer is three random shapes.</param>
    public static List<BotRound> Play(Bot bot, Layer layer, int seed, int rounds, bool isRandom)
    {
        using var host = new HeadlessHost(new HostSetup { Seed = seed });
        GameEntry.GameMode = GameMode.Editor; // nobody is told of these rounds
        if (isRandom)
            LeaveScriptsAside(host);

        var random = new Random(seed);
        var game = new GameData();
        game.Init();
        game.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        game.PlayerData.RoundCount = 10;
        int best = random.Next(layer.LowestBest, layer.HighestBest + 1);
        var played = new List<BotRound>();
        while (played.Count < rounds)
        {
            game.ScoreData.BestScore = game.ScoreData.HistoryBestScore = best;
            played.Add(BotRound.Play(game, bot, random));
        }
        return played;
    }

    private static void LeaveScriptsAside(Host host)
    {
        var settings = host.Single<RemoteConfiguration>();
        settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama", """{"difficulty_script": []}""");
        settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment", RandomShapesOnly);
        NVOfferNewBlockHelper11101.Instance.Init();
        ChapterManager.Instance.Init();
    }
}
