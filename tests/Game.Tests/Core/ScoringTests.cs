/*
 * Checks scoring without a host, a screen or a board. The streak rule gets one step for each
 * placement and is asked for its points after it, while ScoreData and PlayerData are called
 * directly with what a placement has brought. The tests share no objects, so a result depends on
 * nothing but the calls made in its own test.
 */
using Lumaret.Core;

namespace Lumaret.Tests.Core;

public class ScoringTests
{
    /// <summary>Each character is a placement: the lines that it clears, '.' for none. The numbers are the points of each.</summary>
    [Theory]
    [InlineData("1", "10", 0)]
    [InlineData("21", "20 20", 1)]
    [InlineData("11..1", "10 20 0 0 30", 2)]        // two placements without a clear are forgiven
    [InlineData("11...1", "10 20 0 0 0 10", 0)]     // the third ends the streak
    [InlineData("11113", "10 20 30 40 300", 4)]
    [InlineData("67", "300 0", 1)]                  // only a booster clears seven
    public void A_streak_multiplies_clears(string placements, string points, int streak)
    {
        var rule = new StreakScoreRule();
        rule.Reset();
        var scores = new List<int>();
        foreach (char placement in placements)
        {
            int lines = placement == '.' ? 0 : placement - '0';
            // The step comes before the score because the points are multiplied by the step plus
            // one. In "11113" the last placement raises the step to 4, so its three lines, worth
            // 60, bring 60 x 5 = 300.
            rule.AddOneStep(lines > 0);
            scores.Add(rule.GetScore(lines).Total);
        }
        Assert.Equal(points, string.Join(' ', scores));
        Assert.Equal(streak, rule.SequenceStep);
    }

    [Fact]
    public void A_broken_streak_is_counted()
    {
        var rule = new StreakScoreRule();
        rule.Reset();
        foreach (bool clears in new[] { true, true, true, false, false, false })
            rule.AddOneStep(clears);
        // Three clears lead the step up to 2. The third miss ends the streak: the step falls to
        // -1, the ended streak is counted once, and its last step, 2, goes into the sum.
        Assert.Equal((-1, 0, 1, 2), (rule.SequenceStep, rule.ComboLeftStep, rule.CurComboStepCount, rule.CurComboSum));
    }

    [Fact]
    public void A_placement_is_counted_by_all_it_has_brought()
    {
        var score = new ScoreData();
        score.CountPlacement(3, new ClearScore(300, 0, 6), streakNum: 0);
        Assert.Equal((1, 1, 1, 0, 0), (score.ClearScore100Count, score.ClearScore200Count, score.ClearScore300Count, score.ClearScore500Count, score.StreakScoreCount));
        Assert.Equal((303, 300), (score.MaxScoreOnceClear, score.ComboingScoreCount));
    }

    [Fact]
    public void Clears_are_counted_with_the_way_between_them()
    {
        var player = new PlayerData { GuideLevel = PlayerData.MaxGuideLevel, IsFirstClearLineCurRound = true };
        foreach (int lines in new[] { 0, 1, 0, 0, 5, 1 })
            player.SetClearLine(lines, curStreakCount: 0);
        // Three of the six placements clear 1 + 5 + 1 = 7 lines, and the first of them is the
        // second placement.
        Assert.Equal((6, 3, 7), (player.PutBlockCount, player.ClearLineTime, player.ClearLineCount));
        Assert.Equal((2, 3, 1), (player.FirstClearLineBlockCount, player.TotalDistanceEachCombo, player.ManLaughTimes));
        Assert.Equal(2, player.BreakComboCount);
    }
}
