using System.Collections.Concurrent;
using System.Threading.Channels;
using Lumaret.AdEvents;
using Newtonsoft.Json.Linq;

namespace Lumaret.Tests.AdEvents;

/// <summary>The library without a game, and the collector that it talks to.</summary>
internal sealed class Library : IAsyncDisposable
{
    /// <summary>When it starts, in ms since 1970.</summary>
    public const long Start = 1_772_384_400_000;

    private readonly Channel<string> notes = Channel.CreateUnbounded<string>();

    private Library(Collector collector, AdHelperConfigParam config)
    {
        Collector = collector;
        Helper = new AdHelper(config, new DeviceValues { AppBundle = "Game & Co", AppVersionName = "1.2.3", Platform = "linux" }, Clock, static action => action(), new AdHelperLog(note => notes.Writer.TryWrite(note), Faults.Enqueue));
    }

    public ManualClock Clock { get; } = new(new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.FromHours(-5)));

    public Collector Collector { get; }

    public AdHelper Helper { get; }

    public ConcurrentQueue<string> Faults { get; } = [];

    /// <param name="knowsPlayer">Whether the player's ids are there from the beginning.</param>
    public static async Task<Library> Open(AdHelperConfigParam? config = null, bool knowsPlayer = true, string judgement = "{}")
    {
        var collector = await Collector.Start();
        collector.Judgement = judgement;
        var library = new Library(collector, (config ?? new()) with
        {
            EventUrl = new Uri(collector.Url + "/api/v1/g_event?gdpr=0"),
            RiskStatusUrl = new Uri(collector.Url + "/rc/status"),
            RiskBanUrl = new Uri(collector.Url + "/rc/ban"),
        });
        if (knowsPlayer)
            library.LearnPlayer();
        return library;
    }

    public void LearnPlayer()
    {
        Helper.Device.SetCuid("player", "UUID");
        Helper.Device.SetGaid("00000000-0000-0000-0000-000000000000");
    }

    public async ValueTask DisposeAsync()
    {
        Helper.Dispose();
        await Collector.DisposeAsync();
    }

    /// <summary>Lets time pass, and all that is due then be done.</summary>
    public Task Pass(double ms)
    {
        Clock.Advance(TimeSpan.FromMilliseconds(ms));
        return Helper.Worker.Flush();
    }

    /// <summary>Ends when so many answers have come and what follows from them is done. The answers to other requests are left out.</summary>
    public async Task Answered(int count = 1, string path = "/api/v1/g_event")
    {
        for (; count > 0; count--)
            await Noted(path + " is answered");
        await Helper.Worker.Flush();
    }

    /// <summary>The next note for developers with these words. Others before it are left out.</summary>
    public async Task<string> Noted(string words)
    {
        while (true)
            if (await notes.Reader.Next() is var note && note.Contains(words))
                return note;
    }

    /// <summary>Tells of a step now, and waits for the record of that name.</summary>
    public Task<JObject> Tell(AdStep step, AdFormat format, AdInfo ad, string record)
    {
        Helper.Ads.Report(step, format, ad, eventTime: 0);
        return Collector.Next(record);
    }

    public static AdInfo Ad(string id = "a1", string network = "", double revenue = 0, params NetworkResponse[] waterfall) =>
        new(id, "unit", "REWARDED", network, "p7", "RewardedVideo", "c5", revenue, "exact", waterfall);
}
