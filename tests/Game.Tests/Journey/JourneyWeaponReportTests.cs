/*
 * Checks what JourneyWeaponReports adds up over the trays of one attempt and sends when it ends.
 * Each record goes to its weapon and to one of eight columns, chosen by the number passed with it.
 * The records outlive the object that made them, and reporting uses them up, so a second call
 * sends nothing.
 */
using Lumaret.Journey;
using Lumaret.Platform;

namespace Lumaret.Tests.Journey;

public sealed class JourneyWeaponReportTests
{
    /// <summary>
    /// The third argument is the expected IsReplayGame: 2 for a win, 3 for a loss, 4 for a replay.
    /// A win leaves no death; otherwise the column of the last board gets one.
    /// </summary>
    [Theory]
    [InlineData(true, false, 2, "0,0,0,")]
    [InlineData(false, false, 3, "0,0,1,")]
    [InlineData(false, true, 4, "0,0,1,")]
    public void An_attempts_weapons_are_reported_by_the_boards_they_dealt_for(bool isWin, bool isReplay, int end, string deaths)
    {
        using var host = TestHost.Create();
        var log = host.Single<ReportLog>();
        log.IsKept = true;
        var records = new JourneyWeaponReports("");
        records.RecordWeaponOnGenBlock(400, isSuccess: true, isTimeOut: false, 750); // beyond the last range: in the first column
        records.RecordWeaponOnGenBlock(991, isSuccess: false, isTimeOut: true, 50);
        records = new JourneyWeaponReports(""); // the level is taken up again after a restart
        records.RecordWeaponOnGenBlock(400, isSuccess: false, isTimeOut: false, 100); // a bound belongs to the next range
        records.RecordWeaponOnGenBlock(400, isSuccess: true, isTimeOut: false, 110.25f);
        records.ReportRoundOverWeaponData(isWin, isReplay, 120, new JGameData());
        records.ReportRoundOverWeaponData(isWin, isReplay, 120, new JGameData()); // nothing was dealt in between

        var reports = log.Take().Where(static r => r.Name == "JourneyRoundWeaponData").Select(static r => (Dictionary<string, object>)r.Value!).ToList();
        Assert.Equal([400, 991], reports.Select(static r => r["WeaponID"]));
        var first = reports[0];
        Assert.Equal(end, first["IsReplayGame"]);
        Assert.Equal("1,0,2,0,0,0,0,0,", first["WeaponShouldShowNum"]);
        Assert.Equal("1,0,1,0,0,0,0,0,", first["WeaponSuccessNum"]);
        // The next record decides the change, whichever weapon made it: 50 after 750 gives -700.
        Assert.Equal("-700,0,10,0,0,0,0,0,", first["WeaponComplexityChange"]);
        Assert.Equal(deaths + "0,0,0,0,0,", first["WeaponDieNum"]);
        Assert.Equal("0,1,0,0,0,0,0,0,", reports[1]["WeaponTimeoutNum"]);
    }
}
