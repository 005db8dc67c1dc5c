/*
 * Runs the tutorial on a headless host, with the test in the place of the player. The tutorial
 * fires an event that says which group to drop where; the test answers with the event of a drop or
 * a skip, and then reads the shared GameData and the kept reports. Time passes only in host.Run,
 * so each answer needs a run after it before its results can be checked.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests.Core;

public sealed class TutorialTests : IDisposable
{
    /// <summary>
    /// The seed is fixed so that whatever is drawn at random comes out the same in each run.
    /// </summary>
    private readonly HeadlessHost host = new(new HostSetup { Components = [typeof(Program).Assembly], Seed = 7, Clock = new ReadingClock() });
    private readonly GameData data = new();
    private readonly MainGameGuidance tutorial = new();
    private bool isComplete;

    public TutorialTests()
    {
        // A procedure that does nothing, so that no round of the game works on the data beside the
        // tutorial.
        host.Procedures.Start<Idle>(new Idle(), new ProcedureNavrel());
        data.Init();
        // No reference is kept, so it can take part only through what its constructor sets up.
        _ = new ViewResponder();
        ProgressReports.Instance.SetGameData(data);
        host.Single<ReportLog>().IsKept = true;
    }

    /// <summary>
    /// Joins the records into one text, a name with its value after a colon, as in
    /// "GuidanceStep3:1". Single throws when a report has more than one field, so a new field in a
    /// guidance report breaks the tests that read this.
    /// </summary>
    private string Told => string.Join(' ', host.Single<ReportLog>().Take().Where(static report => report.Kind == ReportKind.Record)
        .Select(static report => report.Name + (report.Value is Dictionary<string, object> fields ? $":{fields.Values.Single()}" : "")));

    public void Dispose() => host.Dispose();

    [Fact]
    public void Following_the_hand_leads_through_all_levels_into_the_first_round()
    {
        var (emptied, streaks) = (new List<int>(), new List<int>());
        GameEntry.Event.Subscribe<GuidanceShowEvent>((_, asked) =>
        {
            var group = BaseBlockGroupEntityData.Create(asked.BlockGroupData, null, default);
            var (x, y) = asked.FingerEndBlockPos;
            // Where the shape has no place on the board, CellsAt gives null, which becomes a mask
            // of all 64 cells. That fits only an empty board, so a hand that points outside fails
            // here.
            Assert.True(data.BasicData.Mask.Fits(Shapes.Get(group.GroupData.ShapeId).CellsAt(x, y) ?? ulong.MaxValue));
            GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(group, x, y, default));
        });
        GameEntry.Event.Subscribe<GameEffectShowEvent>((_, effect) =>
        {
            Assert.NotEmpty(effect.ClearLinesList); // every step shows what lines are for
            streaks.Add(effect.CurStreakNum);
            if (data.BasicData.ChessIsEmpty())
                emptied.Add(data.PlayerData.GuideLevel);
        });
        tutorial.GuidanceStart(data, companions: [ProgressReports.Instance], () => isComplete = true);
        host.Run(10);

        Assert.True(isComplete);
        // More than one effect may find the board empty at the same level, hence Distinct.
        Assert.Equal([1, 2, 3], emptied.Distinct()); // the next level counts from the last drop on
        Assert.Equal([0, 0, 0, 1], streaks); // the last lesson is about them
        Assert.Equal(-1, data.GetStreakNum()); // and leaves none to the round
        Assert.True(data.PlayerData.IsGuidanceComplete());
        Assert.False(data.BasicData.ChessIsEmpty());
        Assert.All(data.GetBottomBlocks(), Assert.NotNull);
        Assert.Equal((6, 0, false), (data.ScoreData.CurScore, data.ScoreData.BestScore, data.ScoreData.IsNewHigh));
        Assert.False(data.CheckGameOver(out _));
        Assert.Equal(
            "GuidanceStart GuidanceStep3:1 GuidanceStep1 GuidanceStep3:1 GuidanceStep2 GuidanceStep3:1 GuidanceStep3:1 GuidanceStep3:true GuidanceOver:continue", Told);
        // The four clears of the lessons leave no trace in the counts of the round, and its own
        // first clear is still to come.
        Assert.Equal((0, 0, true), (data.PlayerData.ClearLineTime, data.PlayerData.TotalDistanceEachCombo, data.PlayerData.IsFirstClearLineCurRound));
    }

    [Fact]
    public void The_hand_asks_for_the_group_that_the_player_has_left()
    {
        data.PlayerData.GuideLevel = 2; // two groups, the first in the first slot
        var asked = new List<int>();
        GameEntry.Event.Subscribe<GuidanceShowEvent>((_, happened) => asked.Add(happened.FingerStartBlockGroupIndex));
        tutorial.GuidanceStart(data, companions: [], () => isComplete = true);
        host.Run(0.5f);
        // The player drops the group of the last slot, though the hand points at the first. The
        // first is then still there, so the second request has to name slot 0 again.
        var second = (MainGuidanceBlockGroupData)data.GetBottomBlocks()[2]!;
        GameEntry.Event.Fire(this, BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(second, null, default), second.FixPosX, second.FixPosY, default));
        host.Run(0.5f);
        Assert.Equal([0, 0], asked);
    }

    [Fact]
    public void Skipping_leaves_an_empty_board_and_no_streak()
    {
        tutorial.GuidanceStart(data, companions: [], () => isComplete = true);
        host.Run(0.5f);
        Assert.False(data.BasicData.ChessIsEmpty());
        // Gives the streak a value to lose, as the check for -1 below would otherwise prove
        // nothing. The check before it does the same for the board.
        data.AddStreakStep(isClearLine: true);
        GameEntry.Event.Fire(this, GuidanceSkipEvent.Create());
        host.Run(3);
        Assert.True(isComplete);
        Assert.True(data.BasicData.ChessIsEmpty());
        Assert.Equal("GuidanceStart GuidanceOver:skip1", Told);
        Assert.Equal((PlayerData.MaxGuideLevel, 0, -1), (data.PlayerData.GuideLevel, data.ScoreData.CurScore, data.GetStreakNum()));
    }

    private sealed class Idle : Procedure;
}
