using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>The classic game: it brings the saved data, the rounds and the view together.</summary>
public sealed class MainGame
{
    private MainGameLoop? loop;
    private bool isGaming;

    public GameData GameData { get; } = new();

    internal MainGameLoop Loop => loop ?? throw new InvalidOperationException("The classic game has not been set up.");

    /// <summary>Reads the saved game. Called once, before the first round.</summary>
    /// <param name="companions">Who goes along with the rounds, in the order in which they are told.</param>
    public void Init(ITraySource trays, IReadOnlyList<IRoundCompanion> companions)
    {
        GameData.Init();
        loop = new MainGameLoop(GameData, trays, companions);
        MainGameManager.Instance.Init(GameData);
    }

    public bool IsGuidanceComplete() => GameData.PlayerData.IsGuidanceComplete();

    /// <summary>The player comes to the classic game. The round goes on as soon as the view is there.</summary>
    public void GameStart()
    {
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
