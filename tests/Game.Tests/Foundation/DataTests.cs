/*
 * Checks what the game stores about its player and how it reckons time, with clocks that are set
 * by hand. The first test starts the game five times on one folder, so each start knows only what
 * the earlier ones left in the store. The others use a single host and compare the stored text, or
 * the results of TimeTools, with values worked out beforehand.
 */
namespace Lumaret.Tests.Foundation;

/// <summary>Starts on several days, with a clock eight hours ahead of universal time.</summary>
public class DataTests
{
    /// <summary>
    /// Half an hour before midnight, so ten minutes later is the same day and an hour later the
    /// next one.
    /// </summary>
    private static readonly DateTimeOffset Evening = new(2026, 3, 28, 23, 30, 0, TimeSpan.FromHours(8));

    [Fact]
    public void The_first_start_notes_its_day_and_later_days_are_counted()
    {
        using var folder = new TemporaryFolder();
        int[] days = new int[5];
        // Traced through: 23:30 and 23:40 are day 0, 00:30 is day 1. Nine days on is day 2 and not
        // 9, since only days with a start are counted. The last start lies before the first and
        // leaves the count at 2.
        DateTimeOffset[] starts = [Evening, Evening.AddMinutes(10), Evening.AddHours(1), Evening.AddDays(9), Evening.AddDays(-1)];
        for (int i = 0; i < starts.Length; i++)
        {
            using var host = new HeadlessHost(new HostSetup { DataFolder = folder.Path, Clock = new ManualClock(starts[i]) });
            var data = GlobalGameData.Instance;
            days[i] = TimeTools.GetActivateDay();
            // Asking again within the same start must not count the day twice.
            Assert.Equal(days[i], TimeTools.GetActivateDay());
            // True for the starts that open a new day, but not for the very first start.
            Assert.Equal(i is 2 or 3, GameConfig.FirsetOpenApp);
            // Remains the moment of the first start, whatever the clock says at later ones.
            Assert.Equal(Evening.DateTime, data.FirstOpenAppDateTime);
            Assert.Equal(Evening.ToUnixTimeMilliseconds(), data.FirstOpenAppTimeTick);
            Assert.False(data.IsFirstTimeOppApp);
        }
        Assert.Equal([0, 0, 1, 2, 2], days); // a clock set back changes nothing
        string text = File.ReadAllText(Path.Combine(folder.Path, Host.StoreFile));
        Assert.Contains("\"GlobalGameData_reset_timer\": \"-2147483648\"", text);
        Assert.Contains("2026-03-28T23:30:00+08:00", text);
    }

    [Fact]
    public void Switches_are_stored_when_they_are_changed_and_not_before()
    {
        using var host = TestHost.Create();
        var setting = GameSetting.Instance;
        Assert.Equal((true, false, true), (setting.BgMusic, setting.Mute, setting.VibratorSwitch));
        Assert.False(host.Store.Has("Lumaret.GameSetting"));
        setting.VibratorSwitch = false;
        // No frame has run since the change, so the setter itself writes to the store.
        Assert.Equal("false", host.Store.Get("Lumaret.GameSetting_Vibrator", ""));
        Assert.False(setting.VibratorSwitch);
    }

    [Fact]
    public void The_players_record_is_stored_whole_and_in_its_order()
    {
        using var host = TestHost.Create();
        // This entry is changed in place. The call after it saves the whole record, which is why
        // the text below holds both changes.
        GlobalPlayerData.LTData.LTWeaponTotalCountDic[991] = 2;
        GlobalPlayerData.Instance.SetJourneyParaId(4);
        Assert.Equal("""{"LTMainRoundId":0,"LTWeaponTotalCountDic":{"991":2},"LTWeaponSolvedCountDic":{},"SecondChanceNotClickRvBtnTimes":0,"FreeBoosterNotClickRvBtnTimes":0,"HomePageGuidanceShowed":false,"IsJourneyOpen":false,"IsJourneyFirstOpen":false,"IsJourneyEventMode":false,"IsJourneyLevelAllPassed":false,"EventStartTime":"0001-01-01T00:00:00","CurJourneyLevelParaId":4,"EventDurationDays":7}""",
            host.Store.Get("GlobalPlayerData_GlobalPlayerDataClass", ""));
        // Drops the instance in memory, so the entry has to come back from the stored text.
        GlobalPlayerData.Dispose();
        Assert.Equal(2, GlobalPlayerData.LTData.LTWeaponTotalCountDic[991]);
    }

    [Fact]
    public void Time_stamps_and_dates_meet_on_the_players_clock()
    {
        var clock = new ManualClock(Evening);
        using var host = new HeadlessHost(new HostSetup { Clock = clock });
        long stamp = TimeTools.GetCurrentMSTime();
        Assert.Equal(stamp, TimeTools.GetUtcMilliseconds(TimeTools.Now));
        Assert.Equal(8 * 3600, TimeTools.GetTimeGap());
        Assert.True(TimeTools.IsToday(stamp) && TimeTools.IsToday(TimeTools.Now));
        // Moves the clock from 23:30 to 00:01. The stamp is now yesterday's, and 30 minutes after
        // it is midnight, the first moment of today.
        clock.Advance(TimeSpan.FromMinutes(31));
        Assert.False(TimeTools.IsToday(stamp));
        Assert.True(TimeTools.IsToday(stamp + 30 * 60_000));
        // The difference is -61 minutes, a little over one hour back, and is rounded down to -2,
        // not towards zero to -1.
        Assert.Equal(-2, TimeTools.DiffHours(TimeTools.Now.AddMinutes(61)));
    }

    [Theory]
    [InlineData("-00:00:01", "Event has ended", null)]
    [InlineData("1.03:00:00", "1d 03h", "1d 3h")]
    [InlineData("2.00:00:00", "2d 00h", "2d")]
    [InlineData("03:04:05", "03h 04m", "03:04:05")]
    [InlineData("00:00:59", "00m 59s", "00:00:59")]
    public void A_time_left_is_told_in_its_greatest_units(string left, string words, string? clock)
    {
        Assert.Equal(words, TimeTools.GetTimeStrHM(TimeSpan.Parse(left)));
        // The row whose time is over gives no clock text, and this second form is not asked for
        // there. It differs in leaving out zero hours, as in "2d".
        if (clock != null)
            Assert.Equal(clock, TimeTools.UniversalSecondsToTimeStr(TimeSpan.Parse(left)));
    }
}
