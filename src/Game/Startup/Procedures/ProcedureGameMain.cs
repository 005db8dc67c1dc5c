using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Recording;

namespace Lumaret.Startup;

/// <summary>The classic game, after the tutorial.</summary>
/// <param name="trays">Who deals, or null for the game itself.</param>
public sealed class ProcedureGameMain(TrayChoice? trays) : Procedure
{
    private readonly MainGame mainGame = new();

    public GameData GetGameData() => mainGame.GameData;

    public bool IsGuidanceComplete() => mainGame.IsGuidanceComplete();

    public void OnApplicationPause() => GetGameData().SaveData();

    protected override void OnInit() =>
        Host.Try(static () => GameStrategyManager.Instance.Init(), () => SetUp(mainGame, trays), InitDramaScore);

    /// <summary>Brings the game together with all who go along with its rounds.</summary>
    public static void SetUp(MainGame mainGame, TrayChoice? choice = null)
    {
        var data = mainGame.GameData;
        BoosterModuleManager.Instance.SetGameData(data);
        var own = new ClassicTrays(data);
        mainGame.Init(choice?.Invoke(data, own) ?? own, Companions(data));
        EsCustomBaseDataManager.Instance.SetRoundCount(data.PlayerData.RoundCount);
        CollectionManager.Instance.Init();
        CollectionManager.Instance.SetGameData(data);
        SecondChanceManager.Instance.SetGameData(data);
        JourneyManager.Instance.SetGameData(data);
        ExperimentReports.Instance.SetGameData(data);
        ProgressReports.Instance.SetGameData(data);
        GameStrategyManager.Instance.Reporter = WeaponReports.Instance;
    }

    protected override void OnEnter()
    {
        if (!IsGuidanceComplete())
        {
            ChangeState<ProcedureGuidanceGame>();
            return;
        }
        GameEntry.Event.Subscribe<NavrelRefreshEvent>(OnRefresh);
        GameUILevelManager.Instance.Init();
        InitDramaScore();
        mainGame.GameStart();
        AppLovinMediationAdapter.Instance.ReShowBanner();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds)
    {
        mainGame.Update();
        ProgressReports.Instance.ReportGameTime(GetGameData().PlayerData.AllTime);
    }

    protected override void OnLeave(bool isShutdown)
    {
        GameEntry.Event.Unsubscribe<NavrelRefreshEvent>(OnRefresh);
        mainGame.Release();
        GameUILevelManager.Instance.Release();
    }

    /// <summary>Who goes along with the rounds. At each point of a turn they are told in this order.</summary>
    private static IReadOnlyList<IRoundCompanion> Companions(GameData data) =>
    [
        BlockColorManager.Instance,              // has the colours of the look in use
        VibratorManager.Instance,                // knows how the player's hand likes to be told
        new RotateBoosterLogic(data, BoosterModuleManager.Instance.Rotate), // a turned group is paid as it lands
        BoosterModuleManager.Instance,           // names the chapter that a booster has asked for
        CollectionManager.Instance,              // stars go with their lines and come with new trays
        new ManNvManager(data, GameMode.Common), // laughs at what has gone well
        SecondChanceManager.Instance,            // may save a stuck round
        HammerCoinManager.Instance,              // the round's stars become hammers
        GameEntry.Procedure.GetProcedure<ProcedureNavrel>(), // reads the settings for the next round
        JourneyManager.Instance,                 // may open after a round
        new PlayerOptManager(data),              // records it all
        ProgressReports.Instance,                   // tell of it
        new ClassicReports(data, HammerCoinManager.Instance.GetRoundCollectedCount, static () => BoosterESData.Instance.RoundUseNum),
        BoosterReports.Instance,
        new ClassicInterstitials(data),
    ];

    private void OnRefresh(object? sender, NavrelRefreshEvent e) => InitDramaScore();

    private void InitDramaScore() => DramaScoreManager.Instance.Init(DramaScoreData.Create(GetGameData()));
}
