using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>The journey.</summary>
public sealed class ProcedureRazazorArov : Procedure
{
    private readonly RazazorArov journey = new();

    public void OnApplicationPause() => journey.GameData.SaveData();

    protected override void OnInit()
    {
        journey.Init();
        JourneyManager.Instance.InitJourneyData(journey, journey.GameData);
        JLevelManager.Instance.Init();
    }

    /// <summary>Brings the journey together with all who go along with its levels, at the first visit.</summary>
    public static void SetUp(RazazorArov journey)
    {
        JLevelManager.Instance.FirstLoadLevel();
        var offers = new JourneyOffers();
        Host.Current.Single<SettingRefresh>().WithVariations(offers.RefreshNv);
        var trays = new JourneyTrays(journey.GameData, offers);
        journey.SetUp(trays, Companions(trays));
    }

    protected override void OnEnter()
    {
        if (!journey.IsSetUp)
            SetUp(journey);
        journey.Enter();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => journey.Update();

    protected override void OnLeave(bool isShutdown) => journey.Leave();

    /// <summary>Who goes along with the levels. At each point of a turn they are told in this order.</summary>
    private static IReadOnlyList<IRoundCompanion> Companions(JourneyTrays trays) =>
    [
        VibratorManager.Instance,                            // knows how the player's hand likes to be told
        trays,                                               // reports how its weapons have done
        GameEntry.Procedure.GetProcedure<ProcedureNavrel>(), // reads the settings for the next level
    ];
}
