using Lumaret.Journey;

namespace Lumaret.Startup;

/// <summary>The journey.</summary>
public sealed class ProcedureRazazorArov : Procedure
{
    private readonly RazazorArov journey = new();

    public override void OnApplicationPause(bool pauseStatus) => journey.GameData.SaveAllData();

    protected override void OnEnter() => journey.Enter();

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => journey.Update();

    protected override void OnLeave(bool isShutdown) => journey.Leave();
}
