using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The root of the classic screen: holds its parts, and tells the game when they are ready.</summary>
public sealed class GameUIController : SceneSingleton<GameUIController>, IBlockGroupScreen
{
    private bool isUIReady, isDataReady;
    private GameTimer? clearing;

    public required TopController TopUIController { get; set; }

    public required BottomUIController BottomUIController { get; set; }

    public required ChessBoardUIController ChessBoardController { get; set; }

    /// <summary>Null for a look whose background only lies there.</summary>
    public BaseBgUIMono? Background { get; set; }

    /// <summary>Where the collectibles' panel is placed.</summary>
    public required SceneObject CollectPanel { get; set; }

    /// <summary>Whether a finger holds a group of the tray. A second one finds nothing to take.</summary>
    public bool IsDownTarget { get; set; }

    /// <summary>The level announced last.</summary>
    public GameUILevel CurUILevel { get; private set; } = GameUILevel.Level1;

    public bool IsGreyBlockOpen => ColorEffectSetting.Instance.IsGreyBlockOpen;

    public SceneObject Board => ChessBoardController.Object;

    public ChessBoardBlocks Blocks => ChessBoardController.ChessBoardMono.ChessBoardBlocks;

    public BoardMask BoardMask => GameDataGetter?.GetBasicData().Mask ?? BoardMask.Full;

    private static IGameDataGetter? GameDataGetter => MainGameManager.Instance.MainGameDataGetter;

    /// <summary>The top bar is there, and with it all the others.</summary>
    public void SetUILoadingFinish()
    {
        isUIReady = true;
        GameEntry.Event.Fire(this, HideLoadingUIEvent.Create(0.3f));
        PostUILoadEndEvent();
    }

    public void GetComboState(out int streakNum, out int streakLeft) =>
        (streakNum, streakLeft) = GameDataGetter is { } data ? (data.GetStreakNum(), data.GetStreakLeft()) : (0, 0);

    protected override void Init()
    {
        Listen<UILoadStartEvent>(InitUIStart);
        Listen<GameOverFormShowEvent>(OnGameOverFormShowed);
        Listen<StartNewGameEvent>(OnNextRound);
        Listen<GameReplayEvent>(OnNextRound);
        Listen<GameStartAnimatorStartEvent>(OnNextRound);
        Listen<GameStartEvent>(OnNextRound);
        Listen<GameUILevelChangeEvent>((_, now) => CurUILevel = now.Level);
    }

    protected override void OnStart() => ChessBoardController.InitBoard();

    private void InitUIStart(object? sender, UILoadStartEvent happened)
    {
        isDataReady = true;
        PostUILoadEndEvent();
    }

    private void PostUILoadEndEvent()
    {
        if (isUIReady && isDataReady)
            GameEntry.Event.Fire(this, UILoadEndEvent.Create());
    }

    /// <summary>The finished round stays behind the form until that has covered it.</summary>
    private void OnGameOverFormShowed(object? sender, GameOverFormShowEvent happened)
    {
        clearing?.Cancel();
        clearing = this.AttachTimer(1, ClearRound);
    }

    /// <summary>
    /// A quick player starts the next round before the last one is gone. It goes now, or it would take the new tray along.
    /// </summary>
    private void OnNextRound(object? sender, GameEvent happened)
    {
        if (clearing is { IsDone: false })
            ClearRound();
    }

    private void ClearRound()
    {
        clearing?.Cancel();
        BottomUIController.BottomBlockGroupMono.RemoveAllBlockGroup();
        ChessBoardController.ChessBoardMono.ResetAllChessBlock();
        TopUIController.ResetTopUI(GameDataGetter?.GetHisBestScore() ?? 0);
        GameEntry.Event.Fire(this, Color2ComboEffectInitEvent.Create(comboNum: 0, comboLeftStep: 0));
    }
}
