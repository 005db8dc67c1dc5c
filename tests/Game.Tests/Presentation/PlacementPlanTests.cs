/*
 * Checks the plans that turn one placement event into timed steps, in the default look and in the
 * Color and old looks. Placed builds the event, a Make method turns it into a plan, and Tell
 * writes each step as one line of text, so that a test reads as the script the player would see.
 * AssertPlan compares the lines in order, which makes the order of steps part of what is tested.
 * The compliment step gets no line of its own: its place is printed beside that of a score tip,
 * and a plan must hold exactly one.
 */
using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Presentation.Color;
using Lumaret.Presentation.Old;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation;

public sealed class PlacementPlanTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// With no lines the second count is still planned, as +0, and no streak line appears, because
    /// the streak of -1 has not grown.
    /// </summary>
    [Fact]
    public void Without_a_clear_the_placement_counts_at_once_and_is_felt() => AssertPlan(
        """
        clear nothing
        +4
        feel PlaceBlockInBoard
        combo tip for 0 lines, streak -1
        tips at -122, 61 and -122, 61
        +0 after ComboTip + 0.1
        0 steps left
        """, Placed([], putScore: 4, streak: -1, left: 0));

    /// <summary>
    /// The 5 points for the blocks count at once, while the 60 for the lines wait until 0.1 after
    /// the combo tip.
    /// </summary>
    [Fact]
    public void Cleared_lines_pay_after_the_combo_tip_and_raise_the_streak() => AssertPlan(
        """
        clear 102 104
        +5
        feel ClearCount x2
        combo tip for 2 lines, streak 3
        tips at -122, -11 and -122, -111
        streak 3
        +60 after ComboTip + 0.1
        3 steps left
        """, Placed([102, 104], putScore: 5, clearScore: 60, streak: 3, left: 3));

    /// <summary>
    /// The board's 300 points hang on the tip that announces them, not on the placement. "new best"
    /// without a time means that it starts with the placement, although it stands last in the plan.
    /// </summary>
    [Fact]
    public void A_cleared_board_and_a_new_best_bring_tips_of_their_own() => AssertPlan(
        """
        clear 0
        +1
        feel ClearCount x1
        combo tip for 1 lines, streak 0
        tips at -230, 61 and -230, 61
        streak 0
        +10 after ComboTip + 0.1
        0 steps left
        clear board after Placement + 0.5
        board cleared after Placement + 0.8
        +300 after BoardClearedTip + 0
        new best
        """, Placed([0], putScore: 1, clearScore: 10, streak: 0, left: 0, boardScore: 300, isBest: true));

    /// <summary>
    /// A pool of 90 pushes out the 10 points of the line, and its count is timed from the placement
    /// instead of the combo tip. The streak that is paid is 6, the last one set by Placed, not the
    /// current 0, and Level1 is the level that AssertPlan hands to Make.
    /// </summary>
    [Fact]
    public void Points_that_the_streak_has_collected_replace_those_of_the_lines() => AssertPlan(
        """
        clear 7
        +2
        feel ClearCount x1
        combo tip for 1 lines, streak 0
        tips at 250, 61 and 250, 61
        paid 90, streak 6, Level1
        +90 after Placement + 1.65
        0 steps left
        """, Placed([7], putScore: 2, clearScore: 10, streak: 0, left: 0, pool: 90));

    [Fact]
    public void The_plan_outlives_the_event()
    {
        var lines = new List<int> { 3 };
        var plan = PlacementPlan.Make(Placed(lines, putScore: 1, streak: 0, left: 0), GameUILevel.Level1);
        lines.Clear();
        Assert.Equal([3], plan.Steps.OfType<ClearLinesStep>().Single().Lines);
    }

    /// <summary>
    /// Here 10 for the line and 90 from the pool make a single +100 after the combo tip, and the
    /// paid, streak and steps-left lines are gone.
    /// </summary>
    [Fact]
    public void The_look_Color_pays_a_streak_with_the_lines_that_end_it() => AssertPlan(
        """
        clear 7
        +2
        feel ClearCount x1
        combo tip for 1 lines, streak 0
        tips at 350, 61 and 427, 61
        +100 after ComboTip + 0.1
        """, ColorUIEffectController.Make(Placed([7], putScore: 2, clearScore: 10, streak: 0, left: 0, pool: 90)));

    /// <summary>
    /// Points for blocks and lines are one sum here, 5 + 60 = 65, counted at once. The second tips
    /// line comes from a second score tip at 0, 200; the place after "and" is the same in both, as
    /// there is only one compliment.
    /// </summary>
    [Fact]
    public void The_old_look_counts_at_once_and_then_tells_one_thing_after_the_other() => AssertPlan(
        """
        clear 102 104
        +65
        feel ClearCount x2
        combo tip for 2 lines, streak 3
        tips at 0, -11 and 0, -111
        clear board after ComboTip + 0
        board cleared after ComboTip + 1.17
        +300 after BoardClearedTip + 0
        tips at 0, 200 and 0, -111
        new best after BoardClearedTip + 0
        """, OldUIEffectController.Make(Placed([102, 104], putScore: 5, clearScore: 60, streak: 3, left: 3, boardScore: 300, isBest: true)));

    [Theory]
    [InlineData(0, "new best")]
    [InlineData(1, "new best after ComboTip + 1.17")]
    public void The_old_look_lets_a_new_best_wait_for_the_points_of_lines(int lines, string expected)
    {
        // One line gives the list [3], 10 points and streak 1; no lines give an empty list, 0
        // points and streak 0.
        var plan = OldUIEffectController.Make(Placed([.. Enumerable.Range(3, lines)], putScore: 1, clearScore: 10 * lines, streak: lines, left: 0, isBest: true));
        // Takes the last step, so the new best has to end the plan in both cases.
        Assert.Equal(expected, Tell(plan.Steps[^1], plan.Steps.OfType<ComplimentStep>().Single()));
    }

    /// <summary>
    /// Only what differs between the tests is a parameter. The centre of the placed group and the
    /// last streak of 6 are fixed, so the expected tip places and the "streak 6" of a paid pool
    /// depend on them. A pool above 0 also switches the pool effect on.
    /// </summary>
    private static GameEffectShowEvent Placed(IReadOnlyList<int> lines, int putScore, int streak, int left, int clearScore = 0, int boardScore = 0, int pool = 0, bool isBest = false)
    {
        var placed = GameEffectShowEvent.Create();
        (placed.ClearLinesList, placed.PutScore, placed.ClearScore, placed.PutCenter) = (lines, putScore, clearScore, new Vector2(2.5f, 4));
        (placed.CurStreakNum, placed.LastStreakNum, placed.StreakLeftStep) = (streak, 6, left);
        (placed.IsShowGetStreakPoolEffect, placed.StreakPoolScore) = (pool > 0, pool);
        (placed.ClearScreenScore, placed.IsShowBestScoreEffect) = (boardScore, isBest);
        return placed;
    }

    private static void AssertPlan(string expected, GameEffectShowEvent placed) => AssertPlan(expected, PlacementPlan.Make(placed, GameUILevel.Level1));

    private static void AssertPlan(string expected, PlacementPlan plan)
    {
        // Single throws when a plan has no compliment or more than one, so this is a check as well
        // as a lookup.
        var compliment = plan.Steps.OfType<ComplimentStep>().Single();
        // OfType drops the nulls that Tell returns, so a kind of step that Tell has no words for
        // leaves no trace in the comparison. A new kind needs an arm there before a test can
        // notice it.
        Assert.Equal(expected.Split('\n'), plan.Steps.Select(step => Tell(step, compliment)).OfType<string>());
    }

    /// <summary>
    /// The first arm that fits wins, so the cases for an empty list and for zero times stand before
    /// the general ones. Only points, the clearing of the board, its tip and the new best say when
    /// they start; a changed delay on another step does not alter the text.
    /// </summary>
    private static string? Tell(PlacementStep step, ComplimentStep compliment) => step switch
    {
        ClearLinesStep { Lines.Count: 0 } => "clear nothing",
        ClearLinesStep clear => $"clear {string.Join(' ', clear.Lines)}",
        CountPointsStep count => $"+{count.Points}{After(count)}",
        VibrateStep { Times: 0 } vibrate => $"feel {vibrate.Type}",
        VibrateStep vibrate => $"feel {vibrate.Type} x{vibrate.Times}",
        ComboTipStep tip => $"combo tip for {tip.Lines} lines, streak {tip.Streak}",
        ScoreTipStep tip => Invariant($"tips at {tip.Place.X}, {tip.Place.Y} and {compliment.Place.X}, {compliment.Place.Y}"),
        PoolPaidStep pool => $"paid {pool.Points}, streak {pool.LastStreak}, {pool.LastLevel}",
        StreakGrownStep grown => $"streak {grown.Streak}",
        StepsLeftStep left => $"{left.StepsLeft} steps left",
        ClearBoardStep => $"clear board{After(step)}",
        BoardClearedTipStep => $"board cleared{After(step)}",
        NewBestTipStep => $"new best{After(step)}",
        _ => null,
    };

    /// <summary>
    /// A start with the placement and no delay is left out, so "+5" counts at once and "+60 after
    /// ComboTip + 0.1" does not.
    /// </summary>
    private static string After(PlacementStep step) =>
        step is { Start: StepStart.Placement, Delay: 0 } ? "" : Invariant($" after {step.Start} + {step.Delay}");

    /// <summary>
    /// Keeps the decimal point in numbers such as 0.1 on machines whose culture writes a comma.
    /// </summary>
    private static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
