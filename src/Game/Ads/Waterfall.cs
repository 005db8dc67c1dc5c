using System.Globalization;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>By what names a format's waterfall keeps and reports things.</summary>
/// <param name="Format">Its name in the settings and in reports.</param>
/// <param name="Store">Begins the names of what is kept.</param>
/// <param name="LoadFinish">Reports the end of a search.</param>
/// <param name="Revenue">Begins the names of what each tier has earned; null where nobody asks.</param>
public sealed record WaterfallNames(string Format, string Store, string LoadFinish, string? Revenue)
{
    public static readonly WaterfallNames Interstitial = new("interstitial", "INTERSTITIAL", "Interstitial_Ad_Load_Finish", "interstitial_revenue");

    public static readonly WaterfallNames RewardVideo = new("reward", "REWARD_VIDEO", "Reward_Video_Ad_Load_Finish", null);
}

/// <summary>
/// Asks one unit after the other for an ad, the dearest first. A tier whose units have nothing rests for a while, the longer the
/// more often that happens.
/// </summary>
public sealed class Waterfall(AppLovinMediationAdapter ads, AdFormat format, WaterfallNames names)
{
    private const int MostFails = 11; // from there on a rest grows no longer

    private const int ToldAsFilled = 2, ToldAsFailed = 1, ToldAsOff = 3;

    private readonly Tier high = new(names.Store + "_HIGH"), mid = new(names.Store + "_MID"), reset = new(names.Store + "_RESET");
    private WaterfallConfig config = new(0, 0, 0, 0, []);
    private Step current = Step.None;

    /// <summary>The unit asked last.</summary>
    private enum Step
    {
        High1,
        High2,
        High3,
        Mid1,
        Mid2,
        Low,
        None,
    }

    /// <summary>How long something rests, counted on across runs.</summary>
    private sealed class Tier(string key)
    {
        private static KeyValueStore Kept => Host.Current.Store;

        public int Seconds { get => Kept.Get(key + "_TIMER", 0); set => Kept.Set(key + "_TIMER", value); }

        public int Fails { get => Math.Min(Kept.Get(key + "_FAIL_COUNT", 0), MostFails); set => Kept.Set(key + "_FAIL_COUNT", value); }

        public bool HasBegun => Kept.Has(key + "_TIMESTEMP");

        /// <summary>When the seconds were counted last, in ms since 1970.</summary>
        public long Stamp
        {
            get => long.TryParse(Kept.Get(key + "_TIMESTEMP", "0"), CultureInfo.InvariantCulture, out long stamp) ? stamp : 0;
            set => Kept.Set(key + "_TIMESTEMP", value.ToString(CultureInfo.InvariantCulture));
        }

        public void LetTimePass()
        {
            long now = TimeTools.GetCurrentMSTime();
            Seconds = (int)Math.Max(Seconds - (now - Stamp) / 1000, 0);
            Stamp = now;
        }
    }

    public bool IsOn { get; set; }

    /// <summary>The unit asked last, which has the ad if there is one.</summary>
    public string Unit { get; private set; } = "";

    public void SetUp()
    {
        IsOn = GlobalGameData.Instance.MopubUserState == 0 && WaterfallConfig.IsOn;
        if (!IsOn)
            return;
        config = WaterfallConfig.Read(names.Format, TimeTools.GetLoginDay());
        if (config.Units.Contains(""))
        {
            IsOn = false;
            Statistics.SendAdES("Code_Default_Waterfall");
            return;
        }
        if (!reset.HasBegun)
            (reset.Seconds, reset.Stamp) = (config.ResetTimer, TimeTools.GetCurrentMSTime());
        reset.Seconds = Math.Min(reset.Seconds, config.ResetTimer);
        LetTimePass();
    }

    /// <summary>Lets tiers end their rest. Called at the start and before each showing, and at no other time.</summary>
    public void LetTimePass()
    {
        high.LetTimePass();
        mid.LetTimePass();
        reset.LetTimePass();
        if (reset.Seconds > 0)
            return;
        (reset.Seconds, high.Seconds, mid.Seconds) = (config.ResetTimer, 0, 0);
        TellReset("expire");
    }

    /// <summary>Asks the next unit, unless the last one has an ad.</summary>
    public void Load()
    {
        if (Unit.Length > 1 && ads.IsReady(format, Unit))
            return;
        if (high.Seconds == 0 && config.HighTimer != -1)
            current = current < Step.High3 ? current + 1 : Step.High1;
        else if (mid.Seconds == 0 && config.MidTimer != -1)
            current = current == Step.Mid1 ? Step.Mid2 : Step.Mid1;
        else
            current = Step.Low;
        Unit = config.Units[(int)current];
        ads.Load(format, Unit);
    }

    public void OnLoaded(Ad? ad, long loadTime)
    {
        if (current == Step.None)
            return;
        if (current == Step.High1)
            ForgetFails(high);
        if (current == Step.High2)
            mid.Seconds = 0;
        if (current is Step.High2 or Step.Mid1)
            ForgetFails(mid);
        Rest();
        Statistics.SendAdESWithMaxInfo(names.LoadFinish, ad, new(Statuses(ToldAsFilled)) { ["Result"] = "true", ["LoadTime"] = loadTime });
        TellRest();
    }

    public void OnLoadFailed(string error, long loadTime)
    {
        if (current == Step.None)
            return;
        if (current is Step.High1 or Step.Mid1)
        {
            var tier = current == Step.High1 ? high : mid;
            tier.Fails++;
        }
        if (current is Step.High1 or Step.High2 or Step.Mid1)
        {
            Load();
            return;
        }
        Rest();
        Statistics.SendAdES(names.LoadFinish, new(Statuses(ToldAsFailed)) { ["Result"] = "false", ["LoadTime"] = loadTime, ["LoadFailReason"] = error });
        TellRest();
    }

    /// <summary>The ad has been shown, or was to be: the next search begins at the top of a tier.</summary>
    public void OnGone()
    {
        if (current is Step.High1 or Step.Mid1)
            current = Step.None;
    }

    /// <summary>An ad has been paid.</summary>
    public void TellRevenue(double revenue)
    {
        if (!IsOn || names.Revenue is not { } name || current == Step.None)
            return;
        string tier = current <= Step.High3 ? "high" : current <= Step.Mid2 ? "mid" : "low";
        TellTopic($"{name}_{tier}", revenue);
        if (current != Step.Low)
            TellTopic($"{name}_{tier[0]}{(current <= Step.High3 ? current - Step.High1 : current - Step.Mid1) + 1}", revenue);
    }

    private void TellTopic(string name, double value) => PlatformBridge.LogTopicEvent(NavrelTopic.WATERFALL_CUSTOMIZATION, name, value);

    /// <summary>Sends a tier to rest when its first unit had nothing to show for.</summary>
    private void Rest()
    {
        if (RestingTier is var (tier, seconds))
            (tier.Stamp, tier.Seconds) = (TimeTools.GetCurrentMSTime(), (int)Math.Round(Math.Pow(config.BackOffMultiplier, tier.Fails - 1) * seconds));
    }

    private (Tier Tier, int Seconds)? RestingTier => current switch
    {
        Step.High2 or Step.High3 => (high, config.HighTimer),
        Step.Mid2 => (mid, config.MidTimer),
        _ => null,
    };

    private void TellRest()
    {
        if (RestingTier is var (tier, _))
            TellTopic($"{names.Format}_cool_{(tier == high ? "high" : "mid")}", tier.Seconds);
    }

    private void ForgetFails(Tier tier)
    {
        if (tier.Fails != 0)
            TellReset("match");
        tier.Fails = 0;
    }

    private void TellReset(string reason) => Statistics.SendAdES("ResetCoolTime", new() { ["ResetReason"] = reason, ["ResetAdType"] = names.Format });

    /// <summary>What each tier has done in this search. One that rests tells for how long it has, in ms below 0.</summary>
    private Dictionary<string, object> Statuses(int result)
    {
        long now = TimeTools.GetCurrentMSTime();
        (long high, long mid, long low) = current switch
        {
            Step.High1 => (result, 0, 0),
            Step.High2 => (ToldAsFailed, result, 0),
            Step.High3 => (ToldAsFailed, ToldAsFailed, result),
            Step.Mid1 => (this.high.Stamp - now, result, 0),
            Step.Mid2 => (this.high.Stamp - now, ToldAsFailed, result),
            _ => (this.high.Stamp - now, this.mid.Stamp - now, (long)result),
        };
        return new()
        {
            ["LoadStatusHigh"] = config.HighTimer == -1 ? ToldAsOff : high,
            ["LoadStatusMid"] = config.MidTimer == -1 ? ToldAsOff : mid,
            ["LoadStatusLow"] = low,
        };
    }
}
