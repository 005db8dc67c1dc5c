using Lumaret.Ads;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>The classic game, after the tutorial.</summary>
public sealed class ProcedureGameMain : Procedure
{
    private readonly MainGame mainGame = new();

    public GameData GetGameData() => mainGame.GameData;

    public bool IsGuidanceComplete() => mainGame.IsGuidanceComplete();

    public void OnApplicationPause() => GetGameData().SaveData();

    protected override void OnInit()
    {
        GameStrategyManager.Instance.Init();
        mainGame.Init();
        var data = GetGameData();
        EsCustomBaseDataManager.Instance.SetRoundCount(data.PlayerData.RoundCount);
        JourneyManager.Instance.classicGameData = data;
        InitDramaScore();
        CollectionManager.Instance.Init();
        CollectionManager.Instance.SetGameData(data);
        SecondChangeESReportManager.Instance.classicGameData = data;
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
        CollectionManager.Instance.OnEnterMainGame();
        SecondChanceManager.Instance.OnEnterClassicGame(); // before the round, which deals at the same event
        mainGame.GameStart();
        AppLovinMediationAdapter.Instance.ReShowBanner();
    }

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => mainGame.Update();

    protected override void OnLeave(bool isShutdown)
    {
        GameEntry.Event.Unsubscribe<NavrelRefreshEvent>(OnRefresh);
        mainGame.Release();
        GameUILevelManager.Instance.Release();
        SecondChanceManager.Instance.OnLeaveClassicGame();
    }

    private void OnRefresh(object? sender, NavrelRefreshEvent e) => InitDramaScore();

    private void InitDramaScore() => DramaScoreManager.Instance.Init(DramaScoreData.Create(GetGameData()));
}
