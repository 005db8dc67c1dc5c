/*
 * Checks how levels drawn as text are read and how a level is judged before anyone plays it.
 * DrawnLevel.ReadAll turns names, goals and rows into level data or reports the slip, and
 * LevelCheck then complains of levels that lack blocks, are crowded or are lost at once. Further
 * tests cover the layered board on which clears are tried out and the TovrinEditorGame that plays
 * levels by itself. Tests that go beyond mere reading create a TestHost first, and a fixed seed
 * keeps their deals repeatable.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Tests.Journey;

public sealed class DrawnLevelTests
{
    /// <summary>
    /// Eight rows with the top one first. The leading line break lets it follow straight after a
    /// goal line.
    /// </summary>
    private const string Board = "\n........\n........\n........\n........\n.r......\n........\n.......s\nR.2....m";

    /// <summary>
    /// Goals of gems alone make the type tovrin, a bare number makes it score, and other items make
    /// it apple. A capital B asks for the same item as b, 112, and both a and w ask for 121.
    /// </summary>
    [Theory]
    [InlineData("goal 8r 6B\ngems 0.2 0.8", "tovrin", "114,8;112,6")]
    [InlineData("goal 120", "score", "0,120")]
    [InlineData("goal 3m 6w 2g", "apple", "120,3;121,6;110,2")]
    [InlineData("goal 6a", "apple", "121,6")]
    public void A_drawing_becomes_a_level(string words, string type, string goal)
    {
        // The line that holds only a space parts the two drawings, and index 1 picks the second.
        // The number 45 stays as written while LevelId counts from 0 and becomes 44.
        var (name, number, level) = DrawnLevel.ReadAll($"other\nlevel 1\ngoal 4r{Board}\n \ncrown\nlevel 45\n{words}{Board}\n")[1];
        Assert.Equal(("crown", 45, 44, type, goal), (name, number, level.LevelId, level.LevelType, level.LevelGoal));
        // Each number is the block id times 100, plus 10 times the column, plus the row from the
        // bottom. The r in column 1 of row 3 gives 114 * 100 + 10 + 3 = 11413, and the 2 in column
        // 2 of the lowest row gives 220. Cells are listed from the lowest row up, each from the
        // left.
        Assert.Equal([15400, 220, 12070, 12571, 11413], level.LevelInit);
        Assert.Equal(words.Contains("gems") ? [0.2f, 0.8f] : [], level.TovrinFrequency);
    }

    [Theory]
    [InlineData("goal 4r\n", "", "needs lines")]
    [InlineData("goal 4r", "goal", "needs lines")]
    [InlineData("level 45", "level x", "needs lines")]
    [InlineData("4r", "4z", "\"4z\" is no goal")]
    [InlineData("4r", "4r,3b", "\"4r,3b\" is no goal")]
    [InlineData("4r", "0", "\"0\" is no goal")]
    [InlineData(".r......", ".z......", "\"z\" is no block")]
    [InlineData(".r......", ".6......", "\"6\" is no block")]
    [InlineData(".r......", ".r.....", "\".r.....\" is no row")]
    [InlineData(".r......", ".r.......", "\".r.......\" is no row")]
    [InlineData(".r......", "........\n........", "9 rows")]
    public void A_slip_in_a_drawing_is_named(string right, string slip, string told)
    {
        // Each case spoils one spot of a correct drawing. The message must name both the level and
        // the slip, so that it can be found among many levels.
        string message = Assert.Throws<FormatException>(() => DrawnLevel.ReadAll($"crown\nlevel 45\ngoal 4r{Board}".Replace(right, slip))).Message;
        Assert.Contains("crown", message);
        Assert.Contains(told, message);
    }

    [Theory]
    [InlineData("goal 9w", "W.......", "asks for 7w more than board and trays bring")]
    [InlineData("goal 12m", "m......m", "is long without 2 more mailboxes")]
    [InlineData("goal 9m", "m......m")]
    [InlineData("goal 900", "m......W")]
    public void A_level_that_lacks_blocks_for_its_goal_is_told_of(string words, string row, params string[] complaints)
    {
        using var host = TestHost.Create();
        // Seven empty rows go on top, so the given row lies on the floor.
        var level = DrawnLevel.ReadAll($"a\nlevel 1\n{words}{string.Concat(Enumerable.Repeat("\n........", 7))}\n{row}")[0].Level;
        // A case without complaints passes an empty array, which demands that the level is
        // accepted. In the first case W brings two of the nine w, which leaves 7 to ask for.
        Assert.Equal(complaints, LevelCheck.Complain(level, new Random(1)));
    }

    [Fact]
    public void Too_many_gems_are_taken_from_all_goals_in_turn()
    {
        using var host = TestHost.Create();
        // Together the goals ask for 95 gems, more than the check lets stand.
        var level = new DRLevelData { LevelType = "tovrin", LevelGoal = "110,93;111,2", TovrinLimit = [3, 9] };
        var lighter = LevelCheck.CheckTovrinNums(level, new Random(1));
        int left = lighter.GetCollectTargetSetting().Sum(static goal => goal.ItemNeedCount);
        Assert.InRange(left, 80, 90);
        // With left gems in all and left - 1 of them in the first goal, the second must have
        // dropped from 2 to 1. If 85 remain, the goals are 84 and 1. The first limit falls from 3
        // to 0.
        Assert.Equal(($"110,{left - 1}", 0), (lighter.LevelGoal.Split(';')[0], lighter.TovrinLimit[0]));
        // A level that is light enough comes back as the same object, so a second check changes
        // nothing.
        Assert.Same(lighter, LevelCheck.CheckTovrinNums(lighter, new Random(1)));
    }

    [Theory]
    [InlineData(".111111.", false)]
    [InlineData(".AAAAAA.", true)] // each of them takes four hits
    [InlineData(".ssssss.", true)]
    [InlineData("s......s", false)] // stones, but there is room
    public void A_crowded_board_that_no_clear_can_ease_is_told_of(string row, bool isTold)
    {
        using var host = TestHost.Create();
        const string free = "........";
        // The row fills the four middle lines, with two free lines above and two below. Comparing
        // the whole list also rules out any other complaint.
        Assert.Equal(isTold ? ["begins on a crowded board that no clear can ease"] : [], LevelCheck.Complain(Draw(free, free, row, row, row, row, free, free), new Random(1)));
    }

    [Theory]
    [InlineData("1111.111", "11111111", true)] // only single cells fit, which are not dealt there
    [InlineData(".1111111", "1111.111", false)] // it is so two times of three
    [InlineData(".1.1.1.1", "1.1.1.1.", false)]
    public void A_level_that_is_lost_before_the_first_drop_is_told_of(string even, string odd, bool isTold)
    {
        using var host = TestHost.Create();
        // Only this one complaint is looked for, as such full boards may bring others. The two
        // rows alternate four times from the top.
        Assert.Equal(isTold, LevelCheck.Complain(Draw(even, odd, even, odd, even, odd, even, odd), new Random(1)).Contains("is lost before the first drop"));
    }

    [Fact]
    public void Gems_that_only_a_setting_brings_count_for_the_goal()
    {
        using var host = TestHost.Create();
        // The level itself sets no frequency, and its board draws just one r and one R for a goal
        // of 20. The trays must therefore be counted with the frequency that the remote setting
        // gives.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.JOURNEY_LV_DIFFICULTY, "tovrin_show_strategy", """{"tovrin_frequency": [0, 1, 1, 1]}""");
        Assert.Empty(JGameData.GetMissingItems(DrawnLevel.ReadAll($"a\nlevel 1\ngoal 20r{Board}")[0].Level));
    }

    [Fact]
    public void A_clear_hits_each_cell_and_where_lines_cross_twice()
    {
        using var host = TestHost.Create();
        // Column 0 and the lowest row are both full, so one check clears two lines that cross at
        // the corner.
        var board = new LayeredBoard(Draw("W.......", "W.......", "W.......", "W.......", "W.......", "W.......", "w.......", "WWWWAWWs"));
        board.CheckElimination();
        ulong column = BoardMask.Column(0), row = BoardMask.Row(0);
        // The corner W takes two hits and goes, and the w above it goes with one. The other W
        // cells lose one layer, A needs more hits and the stone s stays, so all of these remain in
        // the mask.
        Assert.Equal((column | row) & ~BoardMask.Cell(0, 0) & ~BoardMask.Cell(0, 1), board.Mask.Bits);
    }

    /// <summary>Else a measurement could not be repeated.</summary>
    [Fact]
    public void A_game_of_levels_begins_each_with_a_first_try_and_leaves_the_players_alone()
    {
        using var host = TestHost.Create();
        var level = DrawnLevel.ReadAll($"a\nlevel 1\ngoal 4r{Board}")[0].Level;
        using var game = new TovrinEditorGame(seed: 1, offset: 3);
        float[] offsets = [.. new[] { 0, 0, 0, 1, 0 }.Select(place =>
        {
            game.StartNewGame(level, place);
            return game.Data.JStrategyData.JourneyFuuuTarget;
        })];
        // Each further try at the same place lowers the target by 20: 3, -17, -37. Another place
        // begins at the offset of 3 again, and so does place 0 when the game comes back to it.
        Assert.Equal([3, -17, -37, 3, 3], offsets);
    }

    [Fact]
    public void A_stuck_try_that_has_half_of_its_goal_can_go_on_once()
    {
        using var host = TestHost.Create();
        using var game = new TovrinEditorGame(seed: 1);
        game.StartNewGame(DrawnLevel.ReadAll($"a\nlevel 1\ngoal 20r{Board}")[0].Level, 0);
        // Ten of the twenty is the half that a revival asks for. It is set by hand because play
        // without a plan might not get there.
        game.Data.JLevelData.CurCollectSetting[0].ItemCollectedCount = 10;
        GetStuck();
        Assert.True(game is { IsOver: true, CanRevive: true, IsWon: false });
        game.Revive();
        Assert.False(game.IsOver);
        // The second time nothing but the used revival has been added, so CanRevive must now be
        // false.
        GetStuck();
        Assert.True(game is { IsOver: true, CanRevive: false, IsWon: false });

        // The first place is the worst one in the end.
        void GetStuck()
        {
            while (!game.IsOver)
            {
                var board = game.Data.BasicData.Mask;
                // First throws when nothing fits, so the loop relies on IsOver turning true as
                // soon as no group has room.
                var group = game.Data.GetBottomBlocks().First(group => group != null && board.HasRoomFor(Shapes.Get(group.ShapeId)))!;
                game.PutBlockOnChess(group.Index, Shapes.Get(group.ShapeId).Placements.ToArray().First(place => board.Fits(place.Cells)).Origin);
            }
        }
    }

    /// <summary>
    /// A goal of 900 is a bare score, so no missing item can add a complaint and the rows alone
    /// decide.
    /// </summary>
    private static DRLevelData Draw(params string[] rows) => DrawnLevel.ReadAll($"a\nlevel 1\ngoal 900\n{string.Join('\n', rows)}")[0].Level;
}
