namespace Lumaret.AdEvents;

/// <summary>What becomes of an ad.</summary>
public enum AdStep
{
    Loaded,

    /// <summary>What is told of the ad is only who has been asked for it.</summary>
    LoadFailed,
    Displayed,
    Paid,
    Clicked,
    Rewarded,
    Closed,
}

/// <summary>Turns the steps of ads into records.</summary>
public sealed class AdReporter
{
    private readonly ThreadSwitcher worker;
    private readonly AdHelperAdManager ads;
    private readonly RiskManager risk;
    private readonly EventFactory factory;
    private readonly AdEventUtils upload;
    private readonly TimeProvider clock;

    internal AdReporter(ThreadSwitcher worker, AdHelperAdManager ads, RiskManager risk, EventFactory factory, AdEventUtils upload, TimeProvider clock) =>
        (this.worker, this.ads, this.risk, this.factory, this.upload, this.clock) = (worker, ads, risk, factory, upload, clock);

    /// <summary>May be called from any thread. The order of the calls is that of the records.</summary>
    /// <param name="eventTime">In ms since 1970; 0 for now.</param>
    public void Report(AdStep step, AdFormat format, AdInfo ad, long eventTime)
    {
        long time = eventTime > 0 ? eventTime : clock.GetCurrentTimestamp();
        worker.RunOnSerialThread(() =>
        {
            if (Handle(step, format, ad, time) is { } record)
                upload.UploadEvent(record);
        });
    }

    /// <summary>The step that counts as the impression.</summary>
    private static AdStep ImpressionOf(AdFormat format) => format switch
    {
        AdFormat.interstitial => AdStep.Displayed,
        AdFormat.rewardedvideo => AdStep.Displayed,
        AdFormat.splash => AdStep.Displayed,
        AdFormat.banner => AdStep.Paid,
        AdFormat.mrec => AdStep.Paid,
        _ => throw new ArgumentOutOfRangeException(nameof(format), format, "Nobody tells of such ads."),
    };

    private GEvent? Handle(AdStep step, AdFormat format, AdInfo ad, long time)
    {
        switch (step)
        {
            case AdStep.Loaded:
                return factory.BuildRequestEvent(ads.AddAd(ad, format, "load", time), time);
            case AdStep.LoadFailed:
                return factory.BuildRequestFailedEvent(ad, format, time);
            case AdStep.Clicked:
                risk.RecordClick(ad, time);
                var clicked = ads.LastClickAd = ads.FindAd(ad, format, "click", time);
                clicked.SetClicked(time);
                return factory.BuildAdEvent(EventName.ad_click, clicked, time);
            case AdStep.Rewarded:
                var rewarded = ads.FindAd(ad, format, "reward", time);
                rewarded.RewardedTime = time;
                return factory.BuildAdEvent(EventName.ad_reward, rewarded, time);
            case AdStep.Closed:
                ads.RemoveAd(ad, format);
                return null;
            default:
                if (step != ImpressionOf(format))
                    return null;
                var displayed = ads.FindAd(ad, format, "imp", time);
                (displayed.DisplayedTime, displayed.AdInfo) = (time, ad); // what it earns may be known only now
                return factory.BuildAdEvent(EventName.ad_impression, displayed, time);
        }
    }
}
