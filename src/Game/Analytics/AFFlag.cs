namespace Lumaret.Analytics;

/// <summary>Which one-time events the attribution service has had, and what leads to further ones.</summary>
public sealed class AFFlag : SingletonRealTimeData<AFFlag>
{
    public bool Day1RetentionAf { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day3RetentionAf { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day1Retention24hAF { get => GetProperty(false); set => SaveProperty(value); }

    public bool Day3Retention72hAF { get => GetProperty(false); set => SaveProperty(value); }

    public int RewardVideoCount { get => GetProperty(0); set => SaveProperty(value); }

    public int BoosterRewardVideoCount { get => GetProperty(0); set => SaveProperty(value); }

    public int ReviveRewardVideoCount { get => GetProperty(0); set => SaveProperty(value); }

    public override string GetModuleKey() => "GameData.AFFlagData";

    /// <summary>Whether a first has not been told yet. From now on it has.</summary>
    /// <param name="flag">Its name in the store, where it is true until then.</param>
    public bool TakeFirst(string flag)
    {
        if (!GetData(flag, true))
            return false;
        SaveData(flag, false);
        return true;
    }

    /// <summary>Whether so many seconds of play have been told.</summary>
    public bool IsPlayTimeTold(int seconds) => GetData(PlayTimeKey(seconds), false);

    public void SetPlayTimeTold(int seconds) => SaveData(PlayTimeKey(seconds), true);

    private static string PlayTimeKey(int seconds) => $"AFRoundOverInningTimeLT{seconds}";
}
