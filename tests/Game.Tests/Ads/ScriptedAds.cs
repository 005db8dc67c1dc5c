using System.Numerics;
using System.Runtime.CompilerServices;
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

/// <summary>A network that does what a test says. Its answers may come from other threads, as those of a real one do.</summary>
internal sealed class ScriptedAds : IAdNetwork
{
    private readonly HashSet<string> ready = [];

    public event Action<AdEvent>? Happened;

    public bool HasStarted { get; private set; }

    /// <summary>The method that throws.</summary>
    public string Broken { get; set; } = "";

    /// <summary>What it has been asked to load, in turn.</summary>
    public List<string> Loads { get; } = [];

    /// <summary>The units shown, whose numbers count from 1 for each format.</summary>
    public List<(AdFormat Format, string Unit, int Number)> Shows { get; } = [];

    public Dictionary<string, bool> Banners { get; } = [];

    /// <summary>Where the game wants the latest banner; null where the network shall choose.</summary>
    public Vector2? BannerPlace { get; private set; }

    /// <summary>Has the game use it from now on, as if the player had agreed at an earlier start.</summary>
    public static ScriptedAds StartOn(HeadlessHost host)
    {
        var network = new ScriptedAds();
        host.Single<OutsideServices>().Ads = network;
        AppLovinMediationAdapter.Instance.Init();
        host.Single<Consent>().Answer = true;
        NativeCall.Instance.OnGDPRGranted();
        network.Tell(AdStep.Started);
        host.Step();
        return network;
    }

    public void Start(string userId, bool retriesLoads) => HasStarted = true;

    public void Load(AdFormat format, string unit)
    {
        Loads.Add(unit);
        ThrowIfBroken();
    }

    public bool IsReady(AdFormat format, string unit)
    {
        ThrowIfBroken();
        return ready.Contains(unit);
    }

    public void Show(AdFormat format, string unit, int number)
    {
        ThrowIfBroken();
        ready.Remove(unit);
        Shows.Add((format, unit, number));
    }

    public void MakeBanner(string unit, BannerBid bid, Vector2? place) => (Banners[unit], BannerPlace) = (false, place);

    public void SetBannerShown(string unit, bool isShown)
    {
        ThrowIfBroken();
        Banners[unit] = isShown;
    }

    /// <summary>An ad that the game has asked for is there.</summary>
    public void Fill(AdFormat format, string unit = "default", Ad? ad = null)
    {
        ready.Add(unit);
        Tell(AdStep.Loaded, format, unit, ad: ad);
    }

    public void Tell(AdStep step, AdFormat format = default, string unit = "default", int show = 0, Ad? ad = null, string error = "") =>
        Task.Run(() => Happened?.Invoke(new(step, format, unit, show, ad ?? new Ad(unit), error, TimeTools.GetCurrentMSTime()))).Wait();

    private void ThrowIfBroken([CallerMemberName] string method = "")
    {
        if (method == Broken)
            throw new InvalidOperationException($"{method} is broken");
    }
}
