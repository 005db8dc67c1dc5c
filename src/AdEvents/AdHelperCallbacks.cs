namespace Lumaret.AdEvents;

/// <summary>Follows when the player leaves and comes back: how long he has stayed, and whether an ad has called him away.</summary>
public sealed class AdHelperCallbacks
{
    private const int MostClickAgeMs = 3000, ReturnDelayMs = 500;

    private readonly AdHelperConfigParam config;
    private readonly ThreadSwitcher worker;
    private readonly AdHelperAdManager ads;
    private readonly EventFactory factory;
    private readonly AdEventUtils upload;
    private readonly TimeProvider clock;
    private readonly Action<Action> post;
    private long startedAt, sessionEndTime;
    private bool shouldReportDeviceInfo = true; // until the collector has it
    private volatile Task lastRecord = Task.CompletedTask;

    /// <param name="post">Runs an action in the game's next frame.</param>
    internal AdHelperCallbacks(
        AdHelperConfigParam config, ThreadSwitcher worker, AdHelperAdManager ads, EventFactory factory, AdEventUtils upload, TimeProvider clock, Action<Action> post)
    {
        (this.config, this.worker, this.ads, this.factory, this.upload, this.clock, this.post) = (config, worker, ads, factory, upload, clock, post);
        startedAt = clock.GetTimestamp();
        TryReportDeviceInfo();
    }

    /// <summary>Ends when the last session's record has been sent or given up.</summary>
    internal Task LastRecord => lastRecord;

    /// <summary>The player is back. Called on the main thread, as is the end.</summary>
    public void OnSessionStart()
    {
        startedAt = clock.GetTimestamp();
        long left = sessionEndTime, back = clock.GetCurrentTimestamp();
        TryReportDeviceInfo();
        if (config.IsManualMode)
            post(() => TryReportAdReturn(left, back, ReturnDelayMs)); // a click from before he left may still be on its way through the frames
        else
            TryReportAdReturn(left, back, 0);
    }

    public void OnSessionEnd()
    {
        var sent = new TaskCompletionSource();
        lastRecord = sent.Task;
        long now = sessionEndTime = clock.GetCurrentTimestamp();
        double duration = clock.GetElapsedTime(startedAt).TotalSeconds;
        worker.RunOnSerialThread(() =>
        {
            upload.UploadEvent(factory.BuildSessionDurationEvent(duration, now), _ => sent.SetResult());
            if (config.IsManualMode && now - ads.LastClickAd?.ClickedTime > MostClickAgeMs)
                ads.LastClickAd = null;
        });
    }

    private void TryReportDeviceInfo() => worker.RunOnSerialThread(() =>
    {
        if (!shouldReportDeviceInfo)
            return;
        shouldReportDeviceInfo = false;
        upload.UploadEvent(factory.BuildDeviceInfoEvent(), isSent => shouldReportDeviceInfo = !isSent);
    });

    private void TryReportAdReturn(long left, long back, int delayMs) => worker.RunOnSerialThread(() =>
    {
        if (ads.LastClickAd is { } ad && ad.MatchAdReturnDuration(left, back))
            upload.UploadEvent(factory.BuildAdEvent(EventName.ad_return, ad, back));
    }, delayMs);
}
