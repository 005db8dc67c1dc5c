namespace Lumaret.Analytics;

/// <summary>What ads of one format have earned: on one day, or ever. Money is per thousand ads, in US dollars.</summary>
public sealed class AdEarnings
{
    public int Count { get; set; }

    public double Sum { get; set; }

    public double Highest { get; set; }

    public double Average => Count == 0 ? 0 : Sum / Count;

    public void Add(double ecpm) => (Count, Sum, Highest) = (Count + 1, Sum + ecpm, Math.Max(Highest, ecpm));
}

/// <summary>Keeps what each format of ads has earned.</summary>
public sealed class ADInfoDataManager : SingletonPrefsData<ADInfoDataManager>
{
    private Dictionary<string, AdEarnings> Ever { get => Kept<Dictionary<string, AdEarnings>>([]); set => Keep(value); }

    private Dictionary<string, AdEarnings> Today { get => Kept<Dictionary<string, AdEarnings>>([]); set => Keep(value); }

    private DateTime Day { get => Kept(DateTime.MinValue); set => Keep(value); }

    /// <summary>In US dollars.</summary>
    public double LTTotalReveue => Ever.Values.Sum(static earnings => earnings.Sum) / 1000;

    public override string GetModuleKey() => "ADInfoManager";

    /// <param name="format">"banner", "fullscreen" or "rewarded".</param>
    /// <param name="ecpm">What a thousand such ads would earn.</param>
    /// <returns>All that is known of this format now.</returns>
    public (AdEarnings Ever, AdEarnings Today) RecordEcpm(string format, double ecpm)
    {
        if (!TimeTools.IsToday(Day))
            (Day, Today) = (TimeTools.Now.Date, []);
        var (ever, today) = (Ever, Today);
        foreach (var earnings in new[] { ever, today })
        {
            earnings.TryAdd(format, new());
            earnings[format].Add(ecpm);
        }
        (Ever, Today) = (ever, today);
        return (ever[format], today[format]);
    }
}
