/*
 * Runs the classic game on a recorded round. OnEnter loads the scene and hands it Begin, which
 * places the replay panel and starts the main game. panel also marks that Begin has run: while it
 * is null there is nothing to update or release.
 */
using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Engine.Templates;
using Lumaret.Generation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Recording;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>The classic game, in which a record plays itself. Start it in a host that forgets its data.</summary>
public sealed class ProcedurePlayerOptRecordGameMain(PlayerOptReplayData record) : Procedure
{
    private readonly MainGame mainGame = new();
    private SceneObject? panel;

    public GameData GameData => mainGame.GameData;

    protected override void OnEnter()
    {
        GameEntry.GameMode = GameMode.Common;
        GameUILevelManager.Instance.Init();
        StyleManager.Instance.Use(Look.Live);
        GameEntry.Scene.Load(nameof(Scenes.Color2Scene), Begin);
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        if (panel != null)
            mainGame.Update();
    }

    protected override void OnLeave(bool isShutdown)
    {
        if (panel == null)
            return;
        mainGame.Release();
        GameUILevelManager.Instance.Release();
        panel.Destroy();
        // The replay played on the GameData of its own MainGame, which has just been released, so
        // the manager is given that of ProcedureGameMain.
        MainGameManager.Instance.Init(GameEntry.Procedure.GetProcedure<ProcedureGameMain>().GetGameData());
    }

    private void Begin()
    {
        var round = new RecordedRound(record, GameData);
        panel = Host.Assets.Get<Template>("replay").Place(GameUIController.Required.Object);
        panel.Find("quit")!.Get<Button>().Clicked += ChangeState<ProcedureHomePage>;
        // One RecordedRound serves as tray source and as companion, and PlayerOptReplay sets
        // HasNextStep on it. With separate objects the round would not learn that steps are left.
        mainGame.Init(round, [BlockColorManager.Instance, round, new PlayerOptReplay(record, round, panel)]);
        GameData.PlayerData.GuideLevel = PlayerData.MaxGuideLevel; // who has not done the tutorial gets nothing for an emptied board
        mainGame.GameStart();
    }
}
