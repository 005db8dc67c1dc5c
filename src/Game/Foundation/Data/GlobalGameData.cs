namespace Lumaret.Foundation;

/// <summary>What belongs to the installation and not to one game mode: counts, dates and sums.</summary>
public sealed class GlobalGameData : SingletonPrefsData<GlobalGameData>
{
    private readonly DateTime startedAt = TimeTools.Now;

    /// <summary>Whether the game has not been in the background since it was started.</summary>
    public bool IsColdRun { get; set; } = true;

    public DateTime AppBackStartTime { get; set; }

    /// <summary>When this run was started, in ms since 1970.</summary>
    public long openAppTime { get; set; }

    public int ColdStartCount { get => Kept(0); set => Keep(value); }

    public bool FirstvibratorEnterGame { get => Kept(true); set => Keep(value); }

    public bool IsClickVibratorSwitch { get => Kept(true); set => Keep(value); }

    public decimal SumRevenue { get => Kept(0m); set => Keep(value); }

    public decimal SumAFAdRevenue { get => Kept(0m); set => Keep(value); }

    /// <summary>Changed in place; assign it to have it saved.</summary>
    public List<string> LogRevenueEsId { get => Kept<List<string>>([]); set => Keep(value); }

    public int ShowIntAdCount { get => Kept(0); set => Keep(value); }

    public int JourneyShowIntAdCount { get => Kept(0); set => Keep(value); }

    public float RemainingValue { get => Kept(0f); set => Keep(value); }

    public int MopubUserState { get => Kept(0); set => Keep(value); }

    public decimal fb24Revenue { get => Kept(0m); set => Keep(value); }

    /// <summary>In ms since 1970; 0 is not set.</summary>
    public long reset_time_stamp { get => Kept(0L); set => Keep(value); }

    /// <summary>The least integer is not set.</summary>
    public int reset_timer { get => Kept(int.MinValue); set => Keep(value); }

    public bool IsFirstTimeOppApp { get => Kept(true); set => Keep(value); }

    public DateTime FirstOpenAppDateTime { get => Kept(startedAt); set => Keep(value); }

    /// <summary>In ms since 1970.</summary>
    public long FirstOpenAppTimeTick { get => Kept(0L); set => Keep(value); }

    public DateTime upLoginTime { get => Kept(startedAt); set => Keep(value); }

    /// <summary>0 on the day of installation, one more on each later day on which the game runs.</summary>
    public int ActivateNumberDay { get => Kept(0); set => Keep(value); }

    public DateTime LastActivateDay { get => Kept(startedAt); set => Keep(value); }

    public int RateUsStar { get => Kept(0); set => Keep(value); }

    public bool CustomUserTag { get => Kept(0) == 1; set => Keep(value ? 1 : 0); }

    public int BlockBackBottomCount { get => Kept(0); set => Keep(value); }

    public override string GetModuleKey() => "GlobalGameData";

    protected override void OnSingletonInit()
    {
        // These two are in the store from the first run on.
        reset_time_stamp = reset_time_stamp;
        reset_timer = reset_timer;
        if (!IsFirstTimeOppApp)
            return;
        FirstOpenAppDateTime = startedAt;
        LastActivateDay = startedAt.Date;
        if (FirstOpenAppTimeTick == 0)
            FirstOpenAppTimeTick = TimeTools.GetCurrentMSTime();
        IsFirstTimeOppApp = false;
        Host.Current.Store.FlushSoon();
    }
}
