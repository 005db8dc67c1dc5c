/*
 * Checks that a recorded round plays itself back to the same result. The constructor plays a round
 * with the pointer in a temporary folder, with a rotate booster and a revive, then reads the
 * record back and keeps it with the final board and the points gained. The tests replay a record
 * without a window through RecordCheck.Play, or on the screen through
 * ProcedurePlayerOptRecordGameMain, and compare what comes out. xUnit makes a new instance for
 * each test case, so the constructor's round is played again before every one.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Recording;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Recording;

/// <summary>A round that was played with the pointer, and its record, which plays itself again.</summary>
public sealed class ReplayTests : IDisposable
{
    /// <summary>
    /// Taken off the final score, because a replay begins at zero and can only arrive at the points
    /// gained since.
    /// </summary>
    private const int PointsBefore = 100; // that a player has when the record begins

    private readonly TemporaryFolder folder = new();
    private readonly PlayerOptReplayData record;
    private readonly BoardMask board;
    private readonly int points;

    /// <summary>The player turns two groups. One saves the round for a moment, the other lies in the tray when a revive exchanges it.</summary>
    public ReplayTests()
    {
        // Has to lie in the data folder before the screen is made with that folder.
        File.WriteAllText(Path.Combine(folder.Path, "remote.json"), """{"keys": {"Application.PMSampleEvent.UserDataUploadStrategy.Enabled": "true"}}""");
        // Eight equal rows leave columns 1 and 5 open from top to bottom, so a single block
        // dropped into column 5 completes no row: column 1 is still open there.
        using var screen = new ClassicScreen(string.Join('/', Enumerable.Repeat("1.111.11", 8)), [5, 33, 1], dataFolder: folder.Path);
        (screen.Data.PlayerData.RoundCount, screen.Data.PlayerData.GameOverDialogCount) = (5, 5);
        screen.Data.ScoreData.HistoryBestScore = screen.Data.ScoreData.BestScore = 200;
        var booster = BoosterModuleManager.Instance.Rotate;
        (booster.count, booster.GuidanceComplete) = (3, true);
        // The buttons are shown by this event. It follows the change of the booster's count, and
        // the click on booster_rotate below needs the button to be there.
        screen.Fire(JBoosterShowEvent.Create(BoosterModuleManager.Instance.GetAllBoosterData()));
        screen.Host.Run(0.1f);
        Click("booster_rotate");
        Tap(0);
        Tap(1);
        var hand = new ClassicHand(screen.Host);
        hand.Drop(2, new(5, 0));
        screen.Host.Run(0.3f);
        hand.Drop(0, new(1, 3));
        screen.Host.Run(1.2f);
        screen.Find("SecondChance").Get<SecondChanceForm>().BtnPlayOn.Click();
        screen.Host.Run(8);
        // Moves after the revive, so that the record also has to carry the exchanged tray
        // correctly.
        for (int i = 0; i < 5; i++)
            Assert.True(hand.Play());
        // Lets the last drop settle. Board and score are then taken while the screen still exists,
        // since it is disposed when the constructor ends.
        screen.Host.Run(1);
        (record, board, points) = (ReadRecord(folder), screen.Data.BasicData.Mask, screen.Data.ScoreData.CurScore - PointsBefore);

        void Click(string name)
        {
            screen.Host.Click(screen.Find(name).ToWorld(default));
            screen.Host.Run(0.2f);
        }

        void Tap(int slot)
        {
            screen.Host.Click(ClassicScreen.Slot(slot));
            screen.Host.Run(0.2f);
        }
    }

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Without_a_window_it_leads_to_the_same_board_and_score()
    {
        // Without a revive among the steps, the comparison below would pass without having tested
        // one.
        Assert.Contains(record.Steps, static step => step is PlayerOptRecordRelive);
        Assert.Equal(new RecordCheck(board, points, null), RecordCheck.Play(record));
    }

    /// <summary>A hand lets go somewhere over the cell, and the cells of each look have a size of their own.</summary>
    [Theory]
    [MemberData(nameof(LookTests.Names), MemberType = typeof(LookTests))]
    public void A_round_in_any_look_leads_to_the_same_board(string name)
    {
        int look = Look.All.First(look => look.Name == name).Id;
        using var own = new TemporaryFolder();
        // With two dollar signs a doubled brace opens or closes an inserted value and a single one
        // is plain text. That is why the closing braces at the end are kept apart by spaces.
        own.Write("remote.json", $$"""
            {"keys": {"Application.PMSampleEvent.UserDataUploadStrategy.Enabled": "true"},
            "experiments": {"ColorUIStyle": {"colorui_style_id": {"colorui_style_id": {{look}} } } } }
            """);
        using var screen = new ClassicScreen(dataFolder: own.Path);
        var hand = new ClassicHand(screen.Host);
        for (int drops = 0; drops < 15 && hand.WaitForMove() is var (slot, cell); drops++)
        {
            var (_, to) = hand.DragOver(slot, cell);
            // Shifts the point of release by 50 along both axes, forwards for drops 0, 2, 4 and
            // backwards for 1, 3, 5, so that the hand does not let go exactly over the cell.
            to += new Vector2(drops % 2 == 0 ? 50 : -50);
            screen.Host.Pointers.Move(0, to);
            screen.Host.Run(0.5f);
            screen.Host.Pointers.Release(0, to);
            screen.Host.Step();
        }
        screen.Host.Run(1);
        Assert.Equal(new RecordCheck(screen.Data.BasicData.Mask, screen.Data.ScoreData.CurScore - PointsBefore, null), RecordCheck.Play(ReadRecord(own)));
    }

    [Fact]
    public void On_the_screen_it_plays_itself_and_can_be_paused_hurried_and_left()
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        LumaretGame.Start(host, new ProcedurePlayerOptRecordGameMain(record));
        host.Run(2);
        // Taken two seconds into the replay and compared again after twenty paused seconds, in
        // which no step may be played.
        var halfway = GameUIController.Required.BoardMask;
        Click("pause");
        host.Run(20);
        Assert.Equal(halfway, GameUIController.Required.BoardMask);
        // The speed is changed during the pause, and the second click on pause lets the replay go
        // on.
        Click("speed");
        Click("pause");
        host.Run(30);
        Assert.Equal(board, GameUIController.Required.BoardMask);
        Assert.Equal(points, host.Procedures.GetProcedure<ProcedurePlayerOptRecordGameMain>().GameData.ScoreData.CurScore);
        Click("quit");
        Assert.IsType<ProcedureHomePage>(host.Procedures.Current);

        void Click(string name) => host.Click(host.Root.Find("replay")!.Find(name)!.ToWorld(default));
    }

    /// <summary>Only who has placed some groups gets the bonus.</summary>
    [Fact]
    public void An_emptied_board_is_paid_alike_on_the_screen_and_without()
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 1 });
        // Five filled cells. The placements below add two beside them, fill row 1, which clears,
        // and last put (7, 0), which completes row 0 and leaves nothing.
        var emptied = new PlayerOptReplayData { levelData = PlayerOptLevelData.Of(new BoardMask(0b11111)) };
        foreach (var (i, cell) in new ChessPositionData[] { new(5, 0), new(6, 0), new(0, 1), new(1, 1), new(2, 1), new(3, 1), new(4, 1), new(5, 1), new(6, 1), new(7, 1), new(7, 0) }.Index())
        {
            // A new tray of three single blocks comes before placements 0, 3, 6 and 9. The last
            // tray is left with one block.
            if (i % 3 == 0)
                emptied.Steps.Add(new PlayerOptCreateBlocksStep { TimeTaken = 1, BottomBlock = "0&1&-1&-1,1&1&-1&-1,2&1&-1&-1" });
            var place = DropPlace.Over(Shapes.Get(1), cell);
            emptied.Steps.Add(new PlayerOptPutBlockStep { TimeTaken = 1, BlockIndex = i % 3, X = place.X, Y = place.Y });
        }
        LumaretGame.Start(host, new ProcedurePlayerOptRecordGameMain(emptied));
        host.Run(25);
        var shown = new RecordCheck(GameUIController.Required.BoardMask, host.Procedures.GetProcedure<ProcedurePlayerOptRecordGameMain>().GameData.ScoreData.CurScore, null);
        // Makes sure that the board was really emptied, as two equal results could also come from
        // a replay that stopped early.
        Assert.Equal(BoardMask.Empty, shown.Board);
        Assert.Equal(RecordCheck.Play(emptied), shown);
    }

    private static PlayerOptReplayData ReadRecord(TemporaryFolder folder)
    {
        // Comes before the search, so that the record is finished when it is read. Assert.Single
        // then fails if there is no record folder or more than one.
        GameLoopThread.Instance.Finish();
        return RecordFile.Read(Assert.Single(Directory.GetDirectories(folder.Path, "Record_*", SearchOption.AllDirectories)));
    }
}
