using Lumaret.Analytics;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Platform;
using Lumaret.Tools;

namespace Lumaret.Core;

/// <summary>The classic game: it brings the saved data, the rounds and the view together.</summary>
public sealed class MainGame
{
    private MainGameLoop? loop;
    private bool isGaming;

    public GameData GameData { get; } = new();

    internal MainGameLoop Loop => loop ?? throw new InvalidOperationException("The classic game has not been set up.");

    /// <summary>Reads the saved game. Called once, before the first round.</summary>
    public void Init()
    {
        GameData.Init();
        loop = new MainGameLoop(GameData);
        MainGameManager.Instance.Init(GameData);
        BoosterModuleManager.Instance.Init(GameData);
        NVReporterManager.Instance.cacheGameDataGetter = GameData;
        GameReporter.Instance.InitGame(GameData);
        PlayerOptManager.Instance.gameData = GameData;
    }

    public bool IsGuidanceComplete() => GameData.PlayerData.IsGuidanceComplete();

    /// <summary>The player comes to the classic game. The round goes on as soon as the view is there.</summary>
    public void GameStart()
    {
        BlockColorManager.Instance.Init(StyleManager.Instance.BlockColorCount);
        GameEntry.Event.Subscribe<UILoadEndEvent>(OnInitUIEnd);
        Loop.OnEnterClassic();
        GameEntry.Event.Fire(this, UILoadStartEvent.Create());
    }

    public void Update() => Loop.Update();

    public void Release()
    {
        GameEntry.Event.Unsubscribe<UILoadEndEvent>(OnInitUIEnd);
        Loop.Release();
        isGaming = false;
    }

    private void OnInitUIEnd(object? sender, UILoadEndEvent happened)
    {
        if (isGaming)
            return;
        isGaming = true;
        Loop.FirstStartGame();
    }
}
