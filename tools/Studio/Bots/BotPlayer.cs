using Lumaret.Platform;

namespace Lumaret.Studio;

/// <summary>A bot with a game of its own, as one person who comes back for another round.</summary>
public sealed class BotPlayer : IDisposable
{
    // Every script and chapter that this table leaves out has chapter 1.
    private const string RandomShapesOnly = """
        {"difficulty_strategy": [
            {"StrategyId": 1, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]},
            {"StrategyId": 9999, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]}]}
        """;

    private readonly EmulationGame game;
    private readonly Bot bot;
    private readonly Random random;
    private NotedTrays? trays;

    /// <param name="prepare">Sets what is other than for players.</param>
    public BotPlayer(Bot bot, int seed, Action<RemoteConfiguration>? prepare = null)
    {
        this.bot = bot;
        random = new Random(seed);
        game = new EmulationGame(seed, host => prepare?.Invoke(host.Single<RemoteConfiguration>()), data => trays = new NotedTrays(data));
    }

    public int Best
    {
        get => game.Data.ScoreData.BestScore;
        set => game.Data.ScoreData.BestScore = game.Data.ScoreData.HistoryBestScore = value;
    }

    public BotRound Play(int maxTrays = BotRound.MaxTrays) => BotRound.Play(game, trays!, bot, random, maxTrays);

    /// <summary>Every offer is three random shapes.</summary>
    public static void LeaveScriptsAside(RemoteConfiguration settings)
    {
        settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama", """{"difficulty_script": []}""");
        settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment", RandomShapesOnly);
    }

    public void Dispose() => game.Dispose();
}
