using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>A step in the life of an ad, for those who follow it.</summary>
/// <param name="RequestId">The same for all steps of an ad.</param>
public sealed record AdReport(AdStep Step, AdFormat Format, string Unit, Ad? Ad, string RequestId, string Error, long TimeMs);

/// <summary>
/// The one door to the ads. What the network tells comes through here into the frames, in its order, so behind it there is
/// one thread and nothing is locked.
/// </summary>
public sealed class AppLovinMediationAdapter : SingletonScript<AppLovinMediationAdapter>
{
    private const string HasStartedKey = "IsFirstOpenApp";

    private readonly Host host = Host.Current;
    private readonly InterstitialAds interstitials;
    private readonly RewardVideoAds rewardVideos;
    private readonly BannerAds banners;
    private readonly Dictionary<(AdFormat, string), string> requestIds = [];

    public AppLovinMediationAdapter()
    {
        Network = IsOn ? new AdCards() : new NoAds();
        (interstitials, rewardVideos, banners) = (new(this), new(this), new(this));
    }

    /// <summary>Told on the main thread.</summary>
    public event Action<AdReport>? Reported;

    /// <summary>Who brings the ads. Tests exchange it.</summary>
    public IAdNetwork Network
    {
        get;
        set
        {
            field?.Happened -= Hear;
            field = value;
            field.Happened += Hear;
        }
    }

    /// <summary>Whether an ad covers the game. Until it is over no other is ready.</summary>
    internal bool IsShowing => interstitials.IsShowing || rewardVideos.IsShowing;

    private static bool IsOn => PlatformBridge.getConfigBoolean("Application.AppLovinUnit.Switch", true);

    /// <summary>Our own cards are there from the first frame on. A network that talks to others takes their place when the player agrees.</summary>
    public void Init()
    {
        if (!IsOn)
            PlatformBridge.logESEvent("InitMAXSDK_Fail");
        else if (host.Single<OutsideServices>().Ads is { } outside)
            NativeCall.Instance.Granted += () => Start(outside);
    }

    public int InterstitialAdAvailableCount() => interstitials.CountReady();

    public int RewardVideoAvailableCount() => rewardVideos.CountReady();

    /// <param name="ended">Called once: with whether the ad has been shown.</param>
    public void ShowInterstitialAd(Action<bool> ended) => interstitials.Show(ended);

    /// <param name="ended">Called once: with whether the reward is earned.</param>
    public void ShowRewardVideo(Action<bool> ended) => rewardVideos.Show(ended);

    public void HideBanner() => banners.SetWanted(false);

    public void ReShowBanner() => banners.SetWanted(true);

    /// <summary>What is known of the player's clicks has changed: the units are set up again.</summary>
    public void ChangeAds()
    {
        rewardVideos.SetUpUnits();
        interstitials.SetUpUnits();
    }

    public void SwitchWaterfallsOff() => interstitials.Waterfall.IsOn = rewardVideos.Waterfall.IsOn = false;

    /// <summary>Whether there is an ad. A network that throws has none.</summary>
    internal bool IsReady(AdFormat format, string unit)
    {
        bool isReady = false;
        OutsideServices.Try(() => isReady = Network.IsReady(format, unit));
        return isReady;
    }

    internal void Load(AdFormat format, string unit) =>
        Ask(network => network.Load(format, unit), new AdEvent(AdStep.LoadFailed, format, unit));

    internal void Show(AdFormat format, string unit, int number) =>
        Ask(network => network.Show(format, unit, number), new AdEvent(AdStep.DisplayFailed, format, unit, number));

    /// <summary>Tells those who follow the ads. A new one begins when it is loaded.</summary>
    internal void Tell(AdStep step, AdEvent happened)
    {
        var place = (happened.Format, happened.Unit);
        if (step == AdStep.Loaded || !requestIds.TryGetValue(place, out string? id))
            requestIds[place] = id = Guid.NewGuid().ToString();
        if (Network is not AdCards) // those are ours
            Reported?.Invoke(new(step, happened.Format, happened.Unit, happened.Ad, id, happened.Error, happened.TimeMs));
    }

    private void Start(IAdNetwork outside)
    {
        Network = outside;
        host.Single<Consent>().Refusal.Register(() =>
        {
            HideBanner();
            Network = new AdCards();
        });
        PlatformBridge.logESEvent("InitMAXSDK_Start");
        outside.Start(PlatformBridge.getCustomUserID(), retriesLoads: !WaterfallConfig.IsOn);
        PlatformBridge.logESEvent("InitMAXSDK_End");
    }

    /// <param name="failure">What counts as the answer when the network throws.</param>
    private void Ask(Action<IAdNetwork> ask, AdEvent failure)
    {
        if (OutsideServices.Try(() => ask(Network)) is { } fault)
            Hear(failure with { Error = fault.Message, TimeMs = TimeTools.GetCurrentMSTime() });
    }

    private void Hear(AdEvent happened) => host.Post(() => Handle(happened));

    private void Handle(AdEvent happened)
    {
        if (happened.Step == AdStep.Started)
            SetUp();
        else if (happened.Format == AdFormat.Interstitial)
            interstitials.Handle(happened);
        else if (happened.Format == AdFormat.RewardVideo)
            rewardVideos.Handle(happened);
        else
            banners.Handle(happened);
    }

    private void SetUp()
    {
        rewardVideos.SetUp();
        interstitials.SetUp();
        banners.SetUp();
        host.Store.Set(HasStartedKey, 1); // they have looked at it
    }

    /// <summary>Whether this installation has never had ads before. Then the first ones are fetched sooner.</summary>
    internal static bool IsFirstStart => Host.Current.Store.Get(HasStartedKey, 0) == 0;
}
