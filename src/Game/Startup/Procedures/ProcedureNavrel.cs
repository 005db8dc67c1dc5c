using System.Globalization;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Presentation.Classic;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>
/// Tells all who copy experiment parameters to read them again: at start-up, after each round, and once more in full
/// when this player's variations have changed or the tutorial has begun.
/// </summary>
public sealed class ProcedureNavrel : Procedure
{
    private bool isGuidanceInit;
    private bool gameOverRefresh;
    private DateTimeOffset? nvDownTime;
    private DateTimeOffset? secondRefreshTime;

    protected override void OnEnter()
    {
        RefreshNv();
        ChangeState<ProcedureResource>();
    }

    /// <summary>Called at the end of each round.</summary>
    public void GameOverRefreshNv()
    {
        if (gameOverRefresh)
        {
            RefreshAllNvConfig();
            gameOverRefresh = false;
        }
        RefreshForNextRound();
    }

    /// <summary>This player's variations have changed. The full refresh waits for the end of the round.</summary>
    public void NeedSecondSetInit()
    {
        if (nvDownTime == null)
        {
            nvDownTime = Host.Clock.GetUtcNow();
            LogNvES();
        }
        if (!isGuidanceInit)
            gameOverRefresh = isGuidanceInit = true;
    }

    /// <summary>Called soon after the tutorial has begun.</summary>
    public void CheckSecondInitByCompleteGuidance()
    {
        RefreshAllNvConfig();
        Refresh(GameStrategyManager.Instance.Init);
        isGuidanceInit = true;
        secondRefreshTime = Host.Clock.GetUtcNow();
        LogNvES();
    }

    private void RefreshAllNvConfig()
    {
        RefreshNv();
        Refresh(GameStrategyManager.Instance.RefreshNv);
        GameEntry.Event.Fire(this, NavrelRefreshEvent.Create());
    }

    private void RefreshNv()
    {
        RefreshForNextRound();
        Refresh(NVOfferNewBlockHelper11101.Instance.Init);
        Refresh(ChapterManager.Instance.Init);
        Refresh(SessionManager.Instance.Init);
        Refresh(EndlessModeManager.Instance.Init);
        Refresh(JourneyInterstitialStrategyManager.Instance.InitNVConfig);
    }

    private void RefreshForNextRound()
    {
        Refresh(EsCustomBaseDataManager.Instance.RefreshNv);
        Refresh(SpecialBoardManager.Instance.Init);
        Refresh(SecondChanceManager.Instance.Init);
        Refresh(CollectionManager.Instance.RefreshNv);
        Refresh(NVConfigManager.Instance.RefreshNvConfig);
        Refresh(ColorEffectSetting.Instance.InitNV);
        Refresh(RateManager.Instance.Init);
        Refresh(ThemeIslandManager.Instance.RefreshNV);
        Refresh(JourneyNVManager.Instance.RefreshNv);
        Refresh(SoundConstant.Instance.RefreshNV);
        Refresh(JourneyHardLevelManager.Instance.Init);
        Refresh(ManNvManager.Instance.RefreshNv);
    }

    /// <summary>One that fails keeps what it has, and the others still get their turn.</summary>
    private void Refresh(Action consumer) => Host.Try(static c => c(), consumer);

    private void LogNvES()
    {
        if (nvDownTime is { } down && secondRefreshTime is { } refreshed)
            PlatformBridge.logESEvent("NvRefresh", new()
            {
                ["NvRefreshTime"] = down.ToUnixTimeMilliseconds(),
                ["NvInitTime"] = refreshed.ToUnixTimeMilliseconds(),
                ["NvIntervalTime"] = (refreshed - down).TotalMilliseconds.ToString(CultureInfo.InvariantCulture),
            });
    }
}
