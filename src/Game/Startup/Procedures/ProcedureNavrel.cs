using System.Globalization;
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Startup;

/// <summary>
/// Tells all who copy experiment parameters to read them again: at start-up, after each round, and once more in full
/// when this player's variations have changed or the tutorial has begun.
/// </summary>
public sealed class ProcedureNavrel : Procedure, IRoundCompanion
{
    private const float SecondsUntilRefresh = 4;

    private bool isFullRefreshSettled; // done, or due at the end of the round
    private bool isFullRefreshDue;
    private DateTimeOffset? changedAt;
    private DateTimeOffset? refreshedAt;

    protected override void OnInit() => GameEntry.Event.Subscribe<NavrelChangeEvent>((_, _) => NeedSecondSetInit());

    protected override void OnEnter()
    {
        RefreshNv();
        ChangeState<ProcedureResource>();
    }

    void IRoundCompanion.OnRoundOver(bool isWon) => GameOverRefreshNv();

    /// <summary>Called at the end of each round.</summary>
    public void GameOverRefreshNv()
    {
        if (isFullRefreshDue)
        {
            RefreshAllNvConfig();
            isFullRefreshDue = false;
        }
        RefreshForNextRound();
    }

    /// <summary>This player's variations have changed. The full refresh waits for the end of the round.</summary>
    public void NeedSecondSetInit()
    {
        if (changedAt == null)
        {
            changedAt = Host.Clock.GetUtcNow();
            LogNvES();
        }
        if (!isFullRefreshSettled)
            isFullRefreshDue = isFullRefreshSettled = true;
    }

    /// <summary>The tutorial has begun. Everything is read once more a little later, even if the player skips it meanwhile.</summary>
    public void OnGuidanceStart() => CustomUpdate.Add(SecondsUntilRefresh, CheckSecondInitByCompleteGuidance);

    public void CheckSecondInitByCompleteGuidance()
    {
        RefreshAllNvConfig();
        Refresh(GameStrategyManager.Instance.Init);
        isFullRefreshSettled = true;
        refreshedAt = Host.Clock.GetUtcNow();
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
        if (changedAt is { } changed && refreshedAt is { } refreshed)
            PlatformBridge.logESEvent("NvRefresh", new()
            {
                ["NvRefreshTime"] = changed.ToUnixTimeMilliseconds(),
                ["NvInitTime"] = refreshed.ToUnixTimeMilliseconds(),
                ["NvIntervalTime"] = (refreshed - changed).TotalMilliseconds.ToString(CultureInfo.InvariantCulture),
            });
    }
}
