using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Runs the classic game without start-up and views, for bots and tests.</summary>
public sealed class HeadlessClassic : Procedure
{
    public MainGame Game { get; } = new();

    /// <summary>Starts it in the first frame to come. The tutorial counts as done.</summary>
    public static HeadlessClassic StartOn(Host host)
    {
        var classic = new HeadlessClassic();
        host.Procedures.Start<HeadlessClassic>(classic, new ProcedureNavrel());
        return classic;
    }

    protected override void OnInit()
    {
        GameEntry.GameMode = GameMode.Common;
        StyleManager.Instance.Use(Look.Live);
        ProcedureGameMain.SetUp(Game);
        Game.GameData.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
    }

    protected override void OnEnter() => Game.GameStart();

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => Game.Update();

    protected override void OnLeave(bool isShutdown) => Game.Release();
}
