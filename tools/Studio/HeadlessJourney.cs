using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Runs the journey without start-up and views, for bots and tests.</summary>
/// <param name="level">The level to play, or null for those that the player meets.</param>
public sealed class HeadlessJourney(GivenLevel? level) : Procedure
{
    public RazazorArov Journey { get; } = new();

    /// <summary>Starts it in the first frame to come.</summary>
    public static HeadlessJourney StartOn(Host host, GivenLevel? level)
    {
        var journey = new HeadlessJourney(level);
        host.Procedures.Start<HeadlessJourney>(journey, new ProcedureNavrel());
        return journey;
    }

    protected override void OnInit()
    {
        GameEntry.GameMode = GameMode.Journey;
        HammerCoinManager.Instance.Init();
        BoosterModuleManager.Instance.SetGameData(new GameData());
        Journey.Init();
        ProcedureRazazorArov.SetUp(Journey, level);
    }

    protected override void OnEnter() => Journey.Enter();

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => Journey.Update();

    protected override void OnLeave(bool isShutdown) => Journey.Leave();
}
