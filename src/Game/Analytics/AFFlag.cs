namespace Lumaret.Analytics;

/// <summary>Which one-time events the attribution service has had.</summary>
public sealed class AFFlag : SingletonRealTimeData<AFFlag>
{
    public bool Day1RetentionAf { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day3RetentionAf { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day1Retention24hAF { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day3Retention72hAF { get => GetProperty(false); set => SaveProperty(value); }

    public override string GetModuleKey() => "GameData.AFFlagData";
}
