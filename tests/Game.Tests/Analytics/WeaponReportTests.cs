/*
 * Checks what is told about the weapons that choose the trays of a classic game. `Offer` makes the
 * calls that belong to one tray and `EndRound` those that close a round, both in a fixed order.
 * `Fields` then finds the latest record of a name. A tray is judged only when the next one comes
 * or the round ends, so many checks need one offer more than the trays they are about.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Analytics;

public sealed class WeaponReportTests : IDisposable
{
    private readonly ClassicGame game = new();
    /// <summary>
    /// Taking reports empties the log. They are gathered here so that a test can look at other
    /// records after `Fields`.
    /// </summary>
    private readonly List<Report> told = [];

    public WeaponReportTests() => Reports.IsKept = true;

    private static ReportLog Reports => Host.Current.Single<ReportLog>();

    private static WeaponReports Reporter => WeaponReports.Instance;

    /// <summary>
    /// Read from the stored data at each use, so it shows what the reporter has saved so far.
    /// </summary>
    private static List<bool> SolveResults => Reporter.GetData("WeaponReporterData", new WeaponReportData()).Weapon991SolveResult;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The digit is that of the hundreds: 991 and 995 share the 9, while 5 and 500 differ. The
    /// special value -1 goes with 100 and not with 1.
    /// </summary>
    [Theory]
    [InlineData(991, 995, true)]
    [InlineData(5, 500, false)]
    [InlineData(-1, 100, true)]
    [InlineData(-1, 1, false)]
    [InlineData(7, 7, true)]
    public void Weapons_are_alike_by_their_first_digit(int weapon, int other, bool areAlike) =>
        Assert.Equal(areAlike, WeaponReports.AreAlike(weapon, other));

    [Fact]
    public void A_round_tells_how_often_its_weapons_were_used_and_succeeded()
    {
        // Clears what the start of the game has already counted, which would spoil the exact
        // numbers below.
        Reporter.ResetDataOnGameOver();
        foreach (var (weapon, isSuccess) in new[] { (0, false), (400, true), (0, false), (400, false), (0, false), (0, false) })
            Offer(weapon, isSuccess);
        EndRound();
        var fields = Fields("RoundOverWeapon");
        Assert.Equal("0_4&400_2", fields["TriggerCount"]);
        // Four of six offers make 0.67 and two make 0.33. The success rate is taken within each
        // weapon, so 400 has one of two.
        Assert.Equal("0_0.67&400_0.33", fields["TriggerRate"]);
        Assert.Equal("0_0&400_0.5", fields["SuccessRate"]);
        Assert.Equal(1, fields["EndGameCanPut"]);
        // One record for each of the two weapons. `told` is filled by `Fields`, so this must come
        // after it.
        Assert.Equal(2, told.Count(report => report.Name == "RoundOverWeaponData"));
    }

    [Fact]
    public void Waves_are_told_only_when_there_were_some()
    {
        EndRound();
        Assert.DoesNotContain(Reports.Take(), report => report.Name == "RoundOverWave");
        Reporter.RecodeChapterEnter(102001, 300, 5);
        Reporter.RecodeChapterEnter(102001, 900, 9);
        Reporter.RecodeStateEnter(102001, 1);
        EndRound();
        var fields = Fields("RoundOverWave");
        // The second entry into the same chapter changes neither score nor refresh count. A state
        // is named by the chapter and two digits, here 01, followed by how often it was entered.
        Assert.Equal(("102001_300", "102001_5", "10200101_1"), (fields["SegmentBeginScore"], fields["SegmentBeginRefresh"], fields["StateCount"]));
    }

    [Fact]
    public void A_puzzle_is_solved_when_the_next_offer_comes_without_help()
    {
        Offer(991, isSuccess: true);
        Offer(991, isSuccess: true, isSecondChance: true);
        Assert.Empty(SolveResults);
        BoosterReports.Instance.UseBooster(BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!);
        Offer(991, isSuccess: true);
        Assert.Empty(SolveResults);
        Offer(991, isSuccess: true); // one booster does not spoil all later puzzles
        Assert.Equal([true], SolveResults);
        // Four offers give three verdicts, as the first has no puzzle before it. A second chance
        // and a booster each make a 0, which is told but not stored; only the last puzzle was
        // solved without help.
        Assert.Equal([0.0, 0.0, 1.0], Reports.Take().Where(report => report.Name == "weapon_difficulty_solved").Select(report => report.Value));
        EndRound();
        // The puzzle still open at the end of the round is stored as unsolved.
        Assert.Equal([true, false], SolveResults);
        Offer(991, isSuccess: true, isSecondChance: true); // the last tray that helps
        Offer(991, isSuccess: true);
        // A tray that was itself a second chance does not count as solved when the next one comes.
        Assert.DoesNotContain(Reports.Take(), static report => report is { Name: "weapon_difficulty_solved", Value: 1.0 });
        for (int i = 0; i < 12; i++)
            Offer(991, isSuccess: true);
        // Twelve more are solved but only ten results are kept, so the older ones, with the false
        // among them, have gone.
        Assert.Equal(Enumerable.Repeat(true, 10), SolveResults);
    }

    [Fact]
    public void Offers_are_told_one_by_one_for_weapons_that_the_settings_name()
    {
        Host.Current.Single<RemoteConfiguration>().Set("Application.ESReport.RefreshReport", "400,405");
        Offer(0, isSuccess: true);
        Offer(400, isSuccess: true);
        // Drops what the two offers have told, so that the record found below can only come from
        // the next call.
        Reports.Take();
        // Tells of the tray offered last, which is that of weapon 400. The shapes 7, 8 and 9 are
        // those that `Offer` puts into each tray.
        Reporter.ReportCurWeaponSituation(isSecondChance: false);
        var fields = Fields("RefreshWeapon");
        Assert.Equal((400, 0, "7,8,9"), (fields["WeaponID"], fields["RefreshScoreChange"], fields["RefreshBlockID"]));
    }

    [Fact]
    public void The_road_reports_its_offers_by_itself()
    {
        for (int i = 0; i < 9; i++)
            game.DropFirstFit();
        EndRound();
        string[] counts = ((string)Fields("RoundOverWeapon")["TriggerCount"]).Split('&');
        // Adds up the counts in a text such as "0_4&400_2". Nine placements use up three trays of
        // three, and the range leaves room for trays at the start and the end.
        Assert.InRange(counts.Sum(count => int.Parse(count.Split('_')[1])), 3, 5);
    }

    /// <summary>
    /// The order matters: the tray before is told and judged first, and only then is the new one
    /// counted and remembered. Otherwise a puzzle would be judged by its own offer.
    /// </summary>
    private void Offer(int weapon, bool isSuccess, bool isSecondChance = false)
    {
        var result = new BlockGeneratorResultData { WeaponId = weapon, WeaponSuccess = isSuccess };
        for (int slot = 0; slot < 3; slot++)
            result.GenWeaponData.SetData(slot, 7 + slot);
        Reporter.ReportCurWeaponSituation(isSecondChance);
        Reporter.OnWeaponTrigger(weapon, isSuccess);
        Reporter.RecodeWeaponResult(result, isSecondChance);
    }

    /// <summary>
    /// The reset comes last, since it clears the counts that the two calls before it gather and
    /// tell.
    /// </summary>
    private void EndRound()
    {
        Reporter.RecodeGameOver(game.Data);
        Reporter.ReportGameOver(game.Data);
        Reporter.ResetDataOnGameOver();
    }

    /// <summary>
    /// Looks from the end, so after several rounds it gives the record of the latest.
    /// </summary>
    private Dictionary<string, object> Fields(string name)
    {
        told.AddRange(Reports.Take());
        return (Dictionary<string, object>)told.Last(report => report.Name == name).Value!;
    }
}
