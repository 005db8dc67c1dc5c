using Lumaret.Journey;

namespace Lumaret.Startup;

/// <summary>The journey.</summary>
public sealed class ProcedureRazazorArov : Procedure
{
    private readonly RazazorArov journey = new();
    private bool hasLevels;

    public void OnApplicationPause() => journey.GameData.SaveData();

    protected override void OnInit()
    {
        journey.Init();
        JourneyManager.Instance.InitJourneyData(journey, journey.GameData);
        JLevelManager.Instance.Init();
    }

    protected override void OnEnter()
    {
        if (!hasLevels)
        {
            JLevelManager.Instance.FirstLoadLevel();
            hasLevels = true;
        }
        journey.Enter();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => journey.Update();

    protected override void OnLeave(bool isShutdown) => journey.Leave();
}
