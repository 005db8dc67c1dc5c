using System.Globalization;

namespace Lumaret.Foundation;

/// <summary>Dates and time stamps by the host's clock. Time stamps are milliseconds since 1970 in universal time.</summary>
public static class TimeTools
{
    public const long OneDayMM = 86_400_000;

    public const long HourDayMM = 3_600_000;

    /// <summary>What a clock on the player's wall shows.</summary>
    public static DateTime Now => DateTime.SpecifyKind(Clock.GetLocalNow().DateTime, DateTimeKind.Local);

    private static TimeProvider Clock => Host.Current.Clock;

    public static long GetCurrentMSTime() => Clock.GetUtcNow().ToUnixTimeMilliseconds();

    public static long GetUtcMilliseconds() => GetCurrentMSTime();

    public static long GetUtcMilliseconds(DateTime dateTime)
    {
        var offset = dateTime.Kind == DateTimeKind.Utc ? TimeSpan.Zero : OffsetAt(dateTime);
        return new DateTimeOffset(DateTime.SpecifyKind(dateTime, DateTimeKind.Unspecified), offset).ToUnixTimeMilliseconds();
    }

    /// <summary>How many seconds the player's clock is ahead of universal time.</summary>
    public static int GetTimeGap() => (int)Clock.GetLocalNow().Offset.TotalSeconds;

    public static int DiffHours(DateTime startTime) => (int)Math.Floor((Now - startTime).TotalHours);

    /// <summary>Counts a new day on which the game runs, and answers how many there were after the first.</summary>
    public static int GetActivateDay()
    {
        var data = GlobalGameData.Instance;
        var today = Now.Date;
        if ((today - data.LastActivateDay).Days > 0)
        {
            data.RemainingValue = 0;
            data.ActivateNumberDay++;
            data.LastActivateDay = today;
            GameConfig.FirsetOpenApp = true;
        }
        return data.ActivateNumberDay;
    }

    /// <summary>How many calendar days ago the game was opened for the first time.</summary>
    public static int GetLoginDay() => Math.Max(0, (Now - GlobalGameData.Instance.FirstOpenAppDateTime.Date).Days);

    public static bool IsToday(DateTime curTime) => curTime.Date == Now.Date;

    public static bool IsToday(long timeStamp) =>
        IsToday(TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(timeStamp), Clock.LocalTimeZone).DateTime);

    /// <summary>"2d 5h", "2d" or "03:04:05".</summary>
    public static string UniversalSecondsToTimeStr(TimeSpan timeSpan) =>
        timeSpan.Days <= 0 ? timeSpan.ToString(@"hh\:mm\:ss", CultureInfo.InvariantCulture)
        : timeSpan.Hours > 0 ? $"{timeSpan.Days}d {timeSpan.Hours}h"
        : $"{timeSpan.Days}d";

    /// <summary>The two greatest units of a time that is left: "1d 03h", "03h 04m" or "00m 59s".</summary>
    public static string GetTimeStrHM(TimeSpan timeSpan) =>
        timeSpan < TimeSpan.Zero ? "Event has ended"
        : timeSpan.Days > 0 ? $"{timeSpan.Days}d {timeSpan.Hours:D2}h"
        : timeSpan.Hours > 0 ? $"{timeSpan.Hours:D2}h {timeSpan.Minutes:D2}m"
        : $"{timeSpan.Minutes:D2}m {timeSpan.Seconds:D2}s";

    private static TimeSpan OffsetAt(DateTime local) => Clock.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(local, DateTimeKind.Unspecified));
}
