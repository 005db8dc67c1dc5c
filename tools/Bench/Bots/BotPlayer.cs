using Lumaret.Core;
using Lumaret.Engine;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Bench.Bots;

/// <summary>A bot with a game of its own, as one person who comes back for another round.</summary>
internal sealed class BotPlayer : IDisposable
{
    // Every script and chapter that this table leaves out has chapter 1.
    private const string RandomShapesOnly = """
        {"difficulty_strategy": [
            {"StrategyId": 1, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]},
            {"StrategyId": 9999, "WhenAction": [{"When": {}, "Action": {"Weapon": [0], "Probability": [1], "Limitation": [-1]}}]}]}
        """;

    private readonly HeadlessHost host;
    private readonly GameData game;
    private readonly Bot bot;
    private readonly Random random;

    /// <param name="isRandom">Leaves the scripts aside: every offer is three random shapes.</param>
    public BotPlayer(Bot bot, int seed, bool isRandom = false)
    {
        this.bot = bot;
        random = new Random(seed);
        host = new HeadlessHost(new HostSetup { Seed = seed });
        GameEntry.GameMode = GameMode.Editor; // nobody is told of these rounds
        WeaponSetting.Instance.AllowtTimeout = true; // or a busy machine would play other rounds
        if (isRandom)
            LeaveScriptsAside();
        SessionManager.Instance.Init(); // what follows weak rounds is set from outside
        game = new GameData();
        game.Init();
        game.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        DramaScoreManager.Instance.Init(DramaScoreData.Create(game));
    }

    public int Best
    {
        get => game.ScoreData.BestScore;
        set => game.ScoreData.BestScore = game.ScoreData.HistoryBestScore = value;
    }

    public BotRound Play() => BotRound.Play(game, bot, random);

    public void Dispose() => host.Dispose();

    private RemoteConfiguration Settings => host.Single<RemoteConfiguration>();

    private void LeaveScriptsAside()
    {
        Settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama", """{"difficulty_script": []}""");
        Settings.Set(NavrelTopic.DIFFICULTY_DRAMA_TOPIC_ID, "difficulty_drama_segment", RandomShapesOnly);
        NVOfferNewBlockHelper11101.Instance.Init();
        ChapterManager.Instance.Init();
    }
}
