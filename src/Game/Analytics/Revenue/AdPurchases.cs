using System.Globalization;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>Tells what ads earn as if the player had bought something, so that the services can look for players like him.</summary>
public sealed class AdPurchases : SingletonScript<AdPurchases>
{
    private const string PriceKey = "country_tier_price_interval", SumsKey = "country_tier_price_all";
    private const string Lists = "Application.AdConfig.Revenue_Event.";

    private SumTable? sums; // stays as it is until the next start

    /// <summary>One sum that is told when it has grown large enough.</summary>
    private sealed class Revenue
    {
        public float threshold { get; set; }

        /// <summary>The last day after the first start on which it grows, or -1.</summary>
        public int day { get; set; }

        public float scale { get; set; } = 1;

        public float currentRevenue { get; set; }

        /// <summary>The list that it comes from.</summary>
        public string faceOrFire { get; set; } = "";
    }

    private sealed class SumTable
    {
        public Dictionary<string, Revenue> Revenues { get; set; } = [];
    }

    /// <summary>A sum as the settings have it, for each tier of countries.</summary>
    private sealed class AdRevenue
    {
        public string event_name { get; set; } = "";

        public Dictionary<string, Revenue> value { get; set; } = [];
    }

    private static GlobalGameData Data => GlobalGameData.Instance;

    private static long SinceFirstOpen => TimeTools.GetCurrentMSTime() - Data.FirstOpenAppTimeTick;

    /// <summary>An ad has been paid.</summary>
    public void Add(decimal revenue)
    {
        AddOnFirstDay(revenue);
        AddToSums((float)revenue);
    }

    /// <summary>From what sum on a purchase is told on the first day. It is chosen once, as soon as the country is known.</summary>
    internal static decimal GetPriceInterval()
    {
        var store = Host.Current.Store;
        float price = store.Get(PriceKey, 0f);
        if (price != 0)
            return (decimal)price;
        string tier = CountryTiers.Current;
        float usual = tier switch { "tier1" => 0.3f, "tier2" => 0.18f, "tier3" => 0.09f, "tier4" => 0.045f, _ => 0.0225f };
        price = PlatformBridge.getConfigFloat($"Application.AdConfig.FBPurchase.{tier}", usual);
        if (PlatformBridge.GetCountry() != "")
            store.Set(PriceKey, price);
        return (decimal)price;
    }

    private static void AddOnFirstDay(decimal revenue)
    {
        if (SinceFirstOpen > TimeTools.OneDayMM)
            return;
        Data.fb24Revenue += revenue;
        if (Data.fb24Revenue <= GetPriceInterval())
            return;
        FacebookSDKManager.Instance.AddPostBackValue(Data.fb24Revenue);
        Data.fb24Revenue = 0;
        Host.Current.Store.FlushSoon(); // else a crash would have it told twice; so too below
    }

    private void AddToSums(float revenue)
    {
        sums ??= ReadSums();
        bool isTold = false;
        foreach (var (name, sum) in sums.Revenues)
        {
            if (sum.day != -1 && sum.day < SinceFirstOpen / TimeTools.OneDayMM)
                continue;
            sum.currentRevenue += revenue;
            if (sum.currentRevenue <= sum.threshold)
                continue;
            string value = (sum.currentRevenue * sum.scale).ToString(CultureInfo.InvariantCulture);
            PlatformBridge.logESEvent(name, new() { ["revenue"] = value });
            if (sum.faceOrFire == "Firebase")
                PlatformBridge.LogFirebaseEvent(name, new() { ["value"] = value, ["currency"] = "USD" });
            sum.currentRevenue = 0;
            isTold = true;
        }
        PrefsHelper.SetData(SumsKey, sums);
        if (isTold)
            Host.Current.Store.FlushSoon();
    }

    /// <summary>The sums that the settings name. Those that were there before go on where they were.</summary>
    private static SumTable ReadSums()
    {
        var before = PrefsHelper.GetData<SumTable>(SumsKey, null) ?? new();
        var table = new SumTable();
        string tier = CountryTiers.Current;
        foreach (string kind in new[] { "Facebook", "Firebase" })
            if (PlatformBridge.getConfigList($"{Lists}{kind}.Ad_Revenue") is { Length: > 0 } text && RemoteText.TryParse(kind, text, RecordJson.Read<List<AdRevenue>>, out var list))
                foreach (var each in list.OfType<AdRevenue>())
                    if (each.value.GetValueOrDefault(tier) is { } sum)
                    {
                        (sum.faceOrFire, sum.currentRevenue) = (kind, before.Revenues.GetValueOrDefault(each.event_name)?.currentRevenue ?? 0);
                        table.Revenues[each.event_name] = sum;
                    }
        return table;
    }
}
