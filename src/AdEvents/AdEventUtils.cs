/*
 * Sends a record at once, holds it, or drops it, depending on what is known of the player.
 * UploadEvent queues until DeviceUtils has both ids answered for, and DeviceUtils then runs
 * UploadCachedEvents, which refills the held records and passes them to Send. Send marks and
 * writes a record, and Upload posts the bytes; the store calls Upload directly with bytes it wrote
 * earlier. The queue has no lock, so calls must stay on the worker.
 */
using System.Text.Json;

namespace Lumaret.AdEvents;

/// <summary>
/// Posts records to the collector, each twice at most. Until it is known who plays they are held, the newest ones. All this
/// happens on the worker.
/// </summary>
internal sealed class AdEventUtils
{
    private const int MostCached = 500, RetryMs = 2000;

    private readonly AdHelperConfigParam config;
    private readonly DeviceUtils device;
    private readonly EventFactory factory;
    private readonly ThreadSwitcher worker;
    private readonly CHttpUtils http;
    private readonly AdHelperLog log;
    private readonly Queue<(GEvent Record, Action<bool>? FinishAction)> cached = new();

    public AdEventUtils(AdHelperConfigParam config, DeviceUtils device, EventFactory factory, ThreadSwitcher worker, CHttpUtils http, AdHelperLog log)
    {
        (this.config, this.device, this.factory, this.worker, this.http, this.log) = (config, device, factory, worker, http, log);
        worker.RunOnSerialThread(() => device.WhenPrepared(UploadCachedEvents));
    }

    /// <param name="finishAction">Called once, with whether the collector has the record.</param>
    public void UploadEvent(GEvent record, Action<bool>? finishAction = null)
    {
        if (device.HasPreparedFields)
        {
            Send(record, finishAction);
            return;
        }
        cached.Enqueue((record, finishAction));
        // The 501st record pushes out the oldest, whose caller hears false, so that nobody waits
        // for it in vain.
        if (cached.Count > MostCached)
            cached.Dequeue().FinishAction?.Invoke(false);
    }

    /// <summary>Posts what is written already.</summary>
    public void Upload(byte[] record, Action<bool>? finishAction, bool isRetry = false)
    {
        if (config.EventUrl == null)
        {
            finishAction?.Invoke(false);
            return;
        }
        http.HttpAsyncRequest(config.EventUrl, record, (status, _) =>
        {
            // Only 200 counts as delivered: a refusal by the full queue (-3) or a 204 is posted
            // again after 2 s, and the second answer is final.
            if (status == CHttpUtils.Success || isRetry)
                finishAction?.Invoke(status == CHttpUtils.Success);
            else
                worker.RunOnSerialThread(() => Upload(record, finishAction, isRetry: true), RetryMs);
        });
    }

    private void UploadCachedEvents()
    {
        while (cached.TryDequeue(out var held))
        {
            // Held records were built before the ids were known, so their player fields are
            // written again; event time and meta stay as they were.
            factory.FillGEventCommonInfo(held.Record);
            Send(held.Record, held.FinishAction);
        }
    }

    private void Send(GEvent record, Action<bool>? finishAction)
    {
        // One of the three ids is enough to be sent.
        if (record is { CustomerUserId: "", Gaid: "", AppsflyerId: "" }) // nobody could do anything with it
        {
            finishAction?.Invoke(false);
            return;
        }
        record.EventMeta.Extras["IsDbData"] = "false";
        log.D?.Invoke($"GEvent {JsonSerializer.Serialize(record)}");
        Upload(EventV1.Write(record), finishAction);
    }
}
