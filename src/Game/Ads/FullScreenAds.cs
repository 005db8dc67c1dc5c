using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Keeps ads of one format loaded and shows one when asked. What is shown ends once, whatever the network does.</summary>
public abstract class FullScreenAds
{
    // A network that has fallen silent must not hold the game up for good.
    private const double SecondsToAppear = 10, SecondsToEnd = 180;

    private readonly Host host = Host.Current;
    private readonly AdFormat format;
    private readonly string unitsKey;
    private readonly HashSet<string> busy = []; // loading, or waiting for another try
    private Showing? last;
    private int shown;
    private long loadStartedAt;
    private bool isSetUp;

    /// <param name="unitsKey">The setting that lists the units.</param>
    protected FullScreenAds(AppLovinMediationAdapter ads, AdFormat format, string unitsKey, WaterfallNames names)
    {
        (Ads, this.format, this.unitsKey) = (ads, format, unitsKey);
        Waterfall = new Waterfall(ads, format, names);
        SetUnits();
    }

    /// <summary>One ad on the screen. A late answer reaches only its own.</summary>
    protected sealed class Showing(int number, string unit, Action<bool> ended)
    {
        private bool isAnswered;

        public int Number { get; } = number;

        public string Unit { get; } = unit;

        public bool IsDisplayed { get; set; }

        /// <summary>Whether the game has the screen back.</summary>
        public bool IsOver { get; set; }

        /// <returns>Whether this was the first answer, which alone counts.</returns>
        public bool Answer(bool isGood, Action? before = null)
        {
            if (isAnswered)
                return false;
            isAnswered = true;
            before?.Invoke();
            ended(isGood);
            return true;
        }
    }

    public Waterfall Waterfall { get; }

    public bool IsShowing => last is { IsOver: false };

    protected AppLovinMediationAdapter Ads { get; }

    /// <summary>What is loaded where no waterfall runs.</summary>
    protected IReadOnlyList<string> Units { get; private set; } = [];

    protected long LoadTime => TimeTools.GetCurrentMSTime() - loadStartedAt;

    protected abstract float SecondsUntilFirstLoad { get; }

    /// <summary>With fewer ads ready, asking for one has more of them fetched.</summary>
    protected virtual int Wanted => 1;

    private IEnumerable<string> ReadyUnits => (Waterfall.IsOn ? [Waterfall.Unit] : Units).Where(IsReady);

    /// <summary>The network can be asked from now on.</summary>
    public void SetUp()
    {
        if (isSetUp)
            return;
        isSetUp = true;
        Waterfall.SetUp();
        SetUpUnits();
    }

    public void SetUpUnits()
    {
        if (!isSetUp)
            return;
        SetUnits();
        CustomUpdate.Add(SecondsUntilFirstLoad, Load);
    }

    /// <summary>How many ads can be shown now. Asking for them has missing ones fetched.</summary>
    public int CountReady()
    {
        if (Ads.IsShowing)
            return 0;
        int ready = ReadyUnits.Count();
        if (isSetUp && ready < Wanted)
            Load();
        return ready;
    }

    public void Show(Action<bool> ended)
    {
        if (Waterfall.IsOn)
            Waterfall.LetTimePass();
        if (Ads.IsShowing || ReadyUnits.FirstOrDefault() is not { } unit)
        {
            host.Post(() => ended(false)); // whoever asks has to be through with asking
            return;
        }
        var showing = last = new Showing(++shown, unit, ended);
        NativeCall.Instance.ShowAdsIntoBackground = true;
        OnShow();
        EndWhenSilent(showing);
        Ads.Show(format, unit, showing.Number);
    }

    public void Handle(AdEvent happened)
    {
        var showing = last?.Number == happened.Show ? last : null;
        switch (happened.Step)
        {
            case AdStep.Loaded:
                busy.Remove(happened.Unit);
                if (Waterfall.IsOn)
                    Waterfall.OnLoaded(happened.Ad, LoadTime);
                else
                    OnLoaded(happened);
                break;
            case AdStep.LoadFailed:
                busy.Remove(happened.Unit);
                if (Waterfall.IsOn)
                    Waterfall.OnLoadFailed(happened.Error, LoadTime);
                else
                    OnLoadFailed(happened);
                break;
            case AdStep.Displayed:
                showing?.IsDisplayed = true;
                OnDisplayed(happened);
                return; // it counts as displayed once it is paid
            case AdStep.DisplayFailed:
                GiveScreenBack(showing, static failed => failed.Answer(false));
                OnDisplayFailed(happened);
                return;
            case AdStep.Clicked:
                OnClicked(happened);
                IVTManager.Instance.UpdateIvtStatusWhenAdClick();
                break;
            case AdStep.Rewarded:
                if (showing != null)
                    OnRewarded(showing);
                break;
            case AdStep.Closed:
                GiveScreenBack(showing, OnClosed);
                TellClosed(happened);
                NVAsyncEventManager.Instance.SendRecordedEventToNV();
                break;
            case AdStep.Paid when happened.Ad is { } ad:
                Ads.Tell(AdStep.Displayed, happened);
                OnPaid(ad);
                return;
        }
        Ads.Tell(happened.Step, happened);
    }

    /// <summary>Fetches what is missing.</summary>
    protected abstract void Load();

    protected virtual void OnShow() { }

    protected abstract void OnLoaded(AdEvent happened);

    protected abstract void OnLoadFailed(AdEvent happened);

    protected abstract void OnDisplayed(AdEvent happened);

    protected abstract void OnDisplayFailed(AdEvent happened);

    protected abstract void OnClicked(AdEvent happened);

    protected virtual void OnRewarded(Showing showing) { }

    /// <summary>The game has the screen back, and nobody has been answered for it yet.</summary>
    protected abstract void OnClosed(Showing showing);

    protected abstract void TellClosed(AdEvent happened);

    protected abstract void OnPaid(Ad ad);

    protected bool IsReady(string unit) => Ads.IsReady(format, unit);

    protected void NoteLoadStart() => loadStartedAt = TimeTools.GetCurrentMSTime();

    /// <summary>Has one unit bring an ad.</summary>
    protected void Load(string unit) => Ads.Load(format, unit);

    /// <summary>Whether a unit has no ad and nobody is at it. From now on somebody is.</summary>
    protected bool TryTake(string unit) => !IsReady(unit) && busy.Add(unit);

    private void SetUnits() =>
        Units = RemoteText.TryParse(unitsKey, PlatformBridge.getConfigString($"Application.AppLovinUnit.{unitsKey}", """["default"]"""), RecordJson.Read<List<string>>, out var units) ? units : [];

    /// <summary>The player comes first, then the next ad. Does nothing when the game has the screen already.</summary>
    private void GiveScreenBack(Showing? showing, Action<Showing> answer)
    {
        if (showing is not { IsOver: false })
            return;
        showing.IsOver = true;
        NativeCall.Instance.ShowAdsIntoBackground = false;
        Waterfall.OnGone();
        answer(showing);
        if (isSetUp)
            Load();
    }

    private void EndWhenSilent(Showing showing)
    {
        double began = host.Time.RealNow;
        CoroutineHelper.WaitUntil(() => showing.IsOver || host.Time.RealNow - began > (showing.IsDisplayed ? SecondsToEnd : SecondsToAppear), () =>
        {
            if (showing.IsOver)
                return;
            Logging.LogWarning($"The network has not ended an ad of the unit {showing.Unit}.");
            GiveScreenBack(showing, static silent => silent.Answer(false));
        });
    }
}
