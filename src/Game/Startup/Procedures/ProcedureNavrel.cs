using System.Globalization;
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Journey;
using Lumaret.Platform;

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

    private SettingRefresh Settings => Host.Single<SettingRefresh>();

    protected override void OnInit()
    {
        GameEntry.Event.Subscribe<NavrelChangeEvent>((_, _) => NeedSecondSetInit());
        Settings.AfterEachRound(
            static () => EsCustomBaseDataManager.Instance.RefreshNv(),
            static () => CollectionManager.Instance.RefreshNv(),
            static () => InterAdsConfigManager.Instance.Refresh(),
            static () => RateManager.Instance.Init(),
            static () => ThemeIslandManager.Instance.RefreshNV(),
            static () => JourneyNVManager.Instance.RefreshNv());
        Settings.WithVariations(
            static () => NVOfferNewBlockHelper11101.Instance.RefreshNavrelId(),
            static () => SessionManager.Instance.RefreshCaseId());
    }

    protected override void OnEnter()
    {
        Settings.ReadAll();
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
        Settings.ReadForNextRound();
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
        Host.Try(static strategies => strategies.Init(), GameStrategyManager.Instance);
        isFullRefreshSettled = true;
        refreshedAt = Host.Clock.GetUtcNow();
        LogNvES();
    }

    private void RefreshAllNvConfig()
    {
        Settings.ReadAll();
        Host.Try(static strategies => strategies.RefreshNv(), GameStrategyManager.Instance);
        GameEntry.Event.Fire(this, NavrelRefreshEvent.Create());
    }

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
