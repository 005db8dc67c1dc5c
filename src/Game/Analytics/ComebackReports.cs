/*
 * Compares the time of the first opening with now in two ways, by day boundaries and by hours gone
 * by, and sends an event for each match. Flags in AFFlag keep a repeated call from sending the
 * same event twice.
 */
namespace Lumaret.Analytics;

/// <summary>Tells the attribution service, once each, that a new player has come back.</summary>
public sealed class ComebackReports : SingletonScript<ComebackReports>
{
    private const int NewUserDays = 5;

    /// <summary>Called at the start and whenever the player returns.</summary>
    public void NewUserAfEvent()
    {
        var data = GlobalGameData.Instance;
        if (data.ActivateNumberDay > NewUserDays)
            return;
        long now = TimeTools.GetCurrentMSTime(), first = data.FirstOpenAppTimeTick;
        var sent = AFFlag.Instance;

        // Counts day boundaries, not full days: opened an hour before one and back two hours later
        // gives 1.
        long days = now / TimeTools.OneDayMM - first / TimeTools.OneDayMM;
        if (days == 1 && !sent.Day1RetentionAf)
        {
            MomentReports.TellAttribution("day1_retention");
            sent.Day1RetentionAf = true;
        }
        else if (days == 3 && !sent.Day3RetentionAf)
        {
            MomentReports.TellAttribution("day3_retention");
            sent.Day3RetentionAf = true;
        }

        // Real time elapsed, rounded down, so the window of 24 to 47 lasts until just before hour
        // 48.
        long hours = (now - first) / TimeTools.HourDayMM;
        if (hours is >= 24 and <= 47 && !sent.Day1Retention24hAF)
        {
            MomentReports.TellAttribution("day1_retention_24h");
            sent.Day1Retention24hAF = true;
        }
        else if (hours is >= 72 and <= 95 && !sent.Day3Retention72hAF)
        {
            MomentReports.TellAttribution("day3_retention_72h");
            sent.Day3Retention72hAF = true;
        }
    }
}
