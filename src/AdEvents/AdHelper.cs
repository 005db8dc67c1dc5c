namespace Lumaret.AdEvents;

/// <summary>Moments at which an ad could be shown. The names are those that the collector knows.</summary>
public enum AdChance
{
    bnr_bottom,
    bnr_top,
    int_levelstart,
    int_levelcomplete,
    int_partcomplete,
    int_sessionstart,
    rwd_extracoin,
    rwd_extrabooster,
    rwd_freecoin,
    rwd_freebooster,
    rwd_replay,
    rwd_extrastep,
    rwd_limitedfeature,
    nat_bnr,
    nat_card,
}

/// <summary>Tells a collector of each step in the lives of ads. Whatever goes wrong here, the game does not notice.</summary>
public sealed class AdHelper : IDisposable
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly TimeProvider clock;
    private readonly EventFactory factory;

    /// <param name="post">Runs an action in the game's next frame.</param>
    public AdHelper(AdHelperConfigParam config, DeviceValues device, TimeProvider clock, Action<Action> post, AdHelperLog log)
    {
        (this.clock, Log) = (clock, log);
        Worker = new ThreadSwitcher(clock, log);
        Http = new CHttpUtils(Worker, log);
        Device = new DeviceUtils(device, Worker);
        var risk = new RiskManager(config, Device, Worker, Http, log);
        factory = new EventFactory(config, Device, risk, clock);
        Events = new AdEventUtils(config, Device, factory, Worker, Http, log);
        var ads = new AdHelperAdManager();
        Ads = new AdReporter(Worker, ads, risk, factory, Events, clock);
        Sessions = new AdHelperCallbacks(config, Worker, ads, factory, Events, clock, post);
    }

    internal AdHelperLog Log { get; }

    internal ThreadSwitcher Worker { get; }

    internal CHttpUtils Http { get; }

    internal AdEventUtils Events { get; }

    public DeviceUtils Device { get; }

    public AdReporter Ads { get; }

    public AdHelperCallbacks Sessions { get; }

    /// <param name="placement">The place in the game, whose later records tell of this moment.</param>
    public void LogAdChance(AdChance chance, string customChanceName, string placement, string adUnitId, AdFormat format)
    {
        long now = clock.GetCurrentTimestamp();
        Worker.RunOnSerialThread(() => Events.UploadEvent(factory.BuildAdChance(chance, customChanceName, placement, adUnitId, format, now)));
    }

    public void LogSlotEvent(int slotId, float value)
    {
        long now = clock.GetCurrentTimestamp();
        Worker.RunOnSerialThread(() => Events.UploadEvent(factory.BuildSlotEvent(slotId, value, now)));
    }

    /// <summary>Ends all work at once. Nothing more leaves.</summary>
    public void Stop()
    {
        Worker.Dispose();
        Http.Dispose();
    }

    /// <summary>As <see cref="Stop"/>, but for the last session's record: the program lives on for it, a second at most.</summary>
    public void Dispose()
    {
        var end = new Thread(() =>
        {
            Sessions.LastRecord.Wait(Patience);
            Stop();
        });
        end.IsBackground = false;
        end.Start();
    }
}
