using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>The journey.</summary>
/// <param name="trays">Who deals, or null for the game itself.</param>
public sealed class ProcedureRazazorArov(TrayChoice? trays) : Procedure
{
    private readonly RazazorArov journey = new();

    public JGameData GetGameData() => journey.GameData;

    public void OnApplicationPause() => journey.GameData.SaveData();

    protected override void OnInit() => Host.Try(
        journey.Init,
        () => JourneyManager.Instance.InitJourneyData(journey),
        static () => JLevelManager.Instance.Init());

    /// <summary>Brings the journey together with all who go along with its levels, at the first visit.</summary>
    /// <param name="levels">What is played there; the player's own levels when nothing is said.</param>
    public static void SetUp(RazazorArov journey, ILevelSource? levels = null, TrayChoice? choice = null)
    {
        if (levels == null)
            JLevelManager.Instance.FirstLoadLevel();
        var data = journey.GameData;
        var offers = new JourneyOffers();
        Host.Current.Single<SettingRefresh>().WithVariations(offers.RefreshNv);
        var trays = new JourneyTrays(data, offers);
        journey.SetUp(levels ?? journey.Levels, choice?.Invoke(data, trays) ?? trays, Companions(data, trays));
        JourneyInterstitialStrategyManager.Instance.Init(data);
    }

    protected override void OnEnter()
    {
        if (!journey.IsSetUp)
            SetUp(journey, choice: trays);
        journey.Enter();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => journey.Update();

    protected override void OnLeave(bool isShutdown) => journey.Leave();

    /// <summary>Who goes along with the levels. At each point of a turn they are told in this order.</summary>
    private static IReadOnlyList<IRoundCompanion> Companions(JGameData data, JourneyTrays trays) =>
    [
        VibratorManager.Instance,                            // knows how the player's hand likes to be told
        trays,                                               // reports how its weapons have done
        new JourneyReports(data, trays),                     // and this one all else
        new JourneyStars(data),                              // come with new trays and go with their lines
        new ManNvManager(data, GameMode.Journey),            // laughs at what has gone well
        RateManager.Instance,                                // asks for a rating after some levels
        new JRotateBoosterLogic(data, BoosterModuleManager.Instance.Rotate), // a turned group is paid as it lands
        BoosterModuleManager.Instance,
        new JourneyRevive(data),                             // may save a stuck level
        GameEntry.Procedure.GetProcedure<ProcedureNavrel>(), // reads the settings for the next level
        JourneyInterstitialStrategyManager.Instance,
    ];
}
