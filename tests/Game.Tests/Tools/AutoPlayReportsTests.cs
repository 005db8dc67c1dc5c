/*
 * Writes the reports of automatic play into a temporary folder and reads their text back. One test
 * makes a round by hand and looks for the range that its weapon falls into; the other has a
 * planner play two rounds and compares the files with the counts that the play returned. The
 * expected strings are the file format itself, so a change of wording or spacing in the writer
 * fails here.
 */
using Lumaret.Studio;

namespace Lumaret.Tests.Tools;

public class AutoPlayReportsTests
{
    // Those who read the files are used to it: a bound counts upwards in one of them, downwards in the other.
    [Theory]
    [InlineData(179.9f, 0, 0)]
    [InlineData(180, 1, 0)]
    [InlineData(180.5f, 1, 1)]
    [InlineData(1000, -1, 7)]
    [InlineData(1000.5f, -1, -1)]
    public void Weapons_are_counted_by_the_complexity_of_their_board(float complexity, int successRange, int weaponRange)
    {
        using var folder = new TemporaryFolder();
        var round = new PlayedRound();
        round.Weapons.Add(new WeaponUse("400_fit", IsSuccess: true, complexity, Milliseconds: 1.5, [1, 2, 3]) { ComplexityAfter = complexity + 20, Combo3Number = 1 });
        // This folder does not exist yet, so Write has to create it.
        string reports = Path.Combine(folder.Path, "new folder");
        AutoPlayReports.Write(reports, [round]);

        Assert.Equal(successRange, FindRange("successWeapon.txt", "复杂度区间", "Combo成功：\n\t1,"));
        Assert.Equal(weaponRange, FindRange("weaponDataForPm.txt", "复杂度 <=", "400_fit试图出现的次数：1; 实际出现的次数：1; 熵增的比例：1/1; combo3的比例：1/1; 死亡比例0/1; 调用平均耗时1.5"));

        int FindRange(string file, string head, string text)
        {
            // The text before the first heading is dropped, which makes index 0 the first range.
            // FindIndex gives -1 when no range holds the text, as expected for 1000 in the first
            // file and 1000.5 in both.
            string[] ranges = File.ReadAllText(Path.Combine(reports, file)).Split(head)[1..];
            Assert.Equal(8, ranges.Length);
            return Array.FindIndex(ranges, range => range.Contains(text));
        }
    }

    [Fact]
    public void The_reports_tell_what_the_solver_has_played()
    {
        using var folder = new TemporaryFolder();
        using var game = new EmulationGame(seed: 0);
        var record = new AutoPlayRecord(game.Data);
        game.Companions.Add(record);
        // The declarations run from left to right, so the streaks are read after both rounds. The
        // record has to be a companion before the first of them.
        int first = AutoPlay.PlayRound(game, new SlotPlanner()), second = AutoPlay.PlayRound(game, new SlotPlanner(), mostGroups: 40), streaks = game.Data.PlayerData.StreakTime;
        AutoPlayReports.Write(folder.Path, record.Rounds);

        string rounds = File.ReadAllText(Path.Combine(folder.Path, "RoundDataForPm.txt"));
        Assert.Contains($"[RoundId: 0 ][PlaceBlockNumber: {first} ]", rounds);
        Assert.Contains($"[RoundId: 1 ][PlaceBlockNumber: {second} ]", rounds);
        Assert.Contains($"[StreakNumber: {streaks} ]", rounds.Split("[round:1]")[1]);
        Assert.NotEqual(0, streaks);
        // The step files count rounds from 1, the round ids above from 0.
        Assert.EndsWith($"[结果:失败][目标完成度: 0][放置次数: {first}]\n", File.ReadAllText(Path.Combine(folder.Path, "autoPlayStepData0_1.txt")));
        Assert.DoesNotContain("结果", File.ReadAllText(Path.Combine(folder.Path, "autoPlayStepData0_2.txt"))); // it is not over
        Assert.Equal(first + second, File.ReadLines(Path.Combine(folder.Path, "stepData.txt")).Count(static line => line.StartsWith('[')));

        // The same folder is written again with one round, so the step file of the second has to
        // disappear.
        AutoPlayReports.Write(folder.Path, record.Rounds[..1]);
        Assert.Single(Directory.GetFiles(folder.Path, "autoPlayStepData0_*")); // the longer report has left nothing behind
    }
}
