using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Tests.Journey;

public sealed class GoalTests
{
    // Gems, wrapped ones (a capital has two layers), apple boxes by their apples, mailbox and stone.
    private static readonly Dictionary<char, int> Blocks = new()
    {
        ['.'] = 0, ['#'] = 1, ['r'] = 114, ['b'] = 112, ['w'] = 144, ['W'] = 154, ['4'] = 121, ['3'] = 122, ['2'] = 123, ['1'] = 124, ['m'] = 120, ['s'] = 125, ['?'] = 777,
    };

    /// <summary>The group that ends a line is in place already. Lines are numbers: 0 is the left column, 100 the lowest row.</summary>
    [Theory]
    [InlineData("###r#b##", "100", "........", "114 112")]
    [InlineData("#msm#4r1", "100", ".msm.3..", "120 120 121 114 121")]
    [InlineData("Ww#####?", "100", "w.......", "114")]            // the outer layer counts for nothing, and an unknown block is a plain one
    [InlineData("#/#/#/#/#/#/#/r######b", "0 100", "", "114 114 112")] // what goes on a crossing counts for both lines
    [InlineData("#/#/#/#/#/#/#/W#######", "0 100", "", "114")]     // and one that the first line has unwrapped as what it is now
    [InlineData("#/#/#/#/#/#/#/w#######", "0 100", "", "114 114")]
    [InlineData("#/#/#/#/#/#/#/4#######", "0 100", "2", "121 121")]
    [InlineData("#/#/#/#/#/#/#/1#######", "0 100", "", "121 121")]
    [InlineData("#/#/#/#/#/#/m/m#######", "0 100", "m/m", "120 120 120")]
    public void A_clear_hits_line_by_line(string before, string lines, string after, string counted)
    {
        using var host = TestHost.Create();
        var data = new JGameData();
        data.BeginLevel(new DRLevelData { LevelType = "apple", LevelGoal = "114,9;112,9;121,9;120,9" });
        Draw(before, data.GetChessBoard());
        data.ClearLine([.. lines.Split(' ').Select(int.Parse)]);
        int[,] left = new int[8, 8];
        Draw(after, left);
        Assert.Equal(left, data.GetChessBoard());
        Assert.Equal(counted, string.Join(' ', data.Collected.Select(item => item.ItemId)));
        Assert.Equal(data.Collected.Count, data.JLevelData.GetCurLevelProcessCount());
    }

    /// <summary>Gems in 2000 trays: the least and the most that a tray brings, the groups that bring two, and how many come of each kind in all.</summary>
    [Theory]
    [InlineData("tovrin", "114,5;112,3", new[] { 1, 0f }, new int[0], new int[0], "0-0 0x2 0 0")]
    [InlineData("tovrin", "114,5;112,3", new[] { 0, 0, 0, 1f }, new[] { 10, 10 }, new[] { 2, 1 }, "0-3 0x2 7 4")] // until enough have come
    [InlineData("tovrin", "114,5;112,3;110,1", new[] { 0, 1f }, new[] { 10 }, new int[0], "0-1 0x2 5 3 1")]         // lists that are too short
    [InlineData("tovrin", "114,5;121,3", new[] { 0, 1f }, new[] { 10, 10 }, new[] { 0, 9, 9 }, "0-1 0x2 5 0")]      // apples do not come
    [InlineData("tovrin", "114,5;112,3", new[] { 0, 0, 1f }, new[] { 0, 7 }, new int[0], "0-2 0x2 0 3")]
    [InlineData("apple", "114,5", new[] { 0, 0, 0, 1f }, new[] { 10 }, new int[0], "0-0 0x2 0")]
    public void Trays_bring_the_gems_that_are_asked_for(string type, string goal, float[] frequency, int[] rate, int[] limit, string expected)
    {
        using var host = TestHost.Create();
        var data = new JGameData();
        data.BeginLevel(new DRLevelData { LevelType = type, LevelGoal = goal, TovrinFrequency = frequency, TovrinRate = rate, TovrinLimit = limit });
        var (least, most, twice, kinds) = (3, 0, 0, new Dictionary<int, int>());
        for (int i = 0; i < 2000; i++)
        {
            data.RemoveAllBottomBlockGroup();
            data.TakeTray([.. Enumerable.Range(0, 3).Select(static slot => BlockGroupData.Create(slot, 9, -1, -1, slot))]);
            data.AddGems();
            var gems = data.GetBottomBlocks().Select(static group => group!.Blocks.Where(static block => block.BlockId > BlockIds.LastColour).ToList()).ToList();
            int count = gems.Sum(static group => group.Count);
            (least, most, twice) = (Math.Min(least, count), Math.Max(most, count), twice + gems.Count(static group => group.Count > 1));
            foreach (var gem in gems.SelectMany(static group => group))
                kinds[gem.BlockId] = kinds.GetValueOrDefault(gem.BlockId) + 1;
        }
        Assert.Equal(expected, $"{least}-{most} {twice}x2 {string.Join(' ', data.JLevelData.CurCollectSetting.Select(g => kinds.GetValueOrDefault(g.ItemId)))}");
    }

    /// <summary>What a level lacks: a goal, and how many items.</summary>
    [Theory]
    [InlineData("tovrin 114,4", "", 11400, 11411, 11422, 11433)]
    [InlineData("tovrin 114,5", "114 1", 11400, 11411, 11422, 11433)]
    [InlineData("tovrin 114,5;112,1", "114 3 112 1", 11400, 15411)] // one of them in two layers
    [InlineData("apple 121,4;120,99", "", 12100, 12011)] // a mailbox stays
    [InlineData("apple 121,8;120,1", "121 1 120 1", 12100, 12211, 12522)] // a stone does, too, but has no letters
    [InlineData("apple 114,1", "114 1")]
    [InlineData("score 0,900", "")]
    [InlineData("tovrin 114,9;121,1 frequency 0 1", "121 1", 11400)] // trays bring gems only
    [InlineData("tovrin 114,9 frequency 1 0", "114 8", 11400)]
    [InlineData("tovrin 114,9;112,2 frequency 0 1 rate 7 0", "112 1", 11200)]
    [InlineData("tovrin 114,9 frequency 0 1 limit -1", "114 1", 11400)]
    [InlineData("tovrin 114,9 frequency 0 1 limit -1", "", 15400)]
    [InlineData("apple 114,9 frequency 0 1", "114 9")]
    public void A_level_can_be_won_when_board_and_trays_bring_what_it_asks_for(string words, string lacks, params int[] board)
    {
        using var host = TestHost.Create();
        string[] parts = words.Split(' ');
        var level = new DRLevelData
        {
            LevelType = parts[0],
            LevelGoal = parts[1],
            LevelInit = board,
            TovrinFrequency = [.. Numbers("frequency").Select(static number => (float)number)],
            TovrinRate = Numbers("rate"),
            TovrinLimit = Numbers("limit"),
        };
        Assert.Equal(lacks, string.Join(' ', JGameData.GetMissingItems(level).Select(static lack => $"{lack.ItemId} {lack.Missing}")));

        int[] Numbers(string word) => [.. parts.SkipWhile(part => part != word).Skip(1).TakeWhile(static part => !char.IsLetter(part[0])).Select(int.Parse)];
    }

    [Theory]
    [InlineData(15, new[] { 3, 1, 0, 2, 1 }, "0 1 2 3 9 10 12 15")]
    [InlineData(5, new[] { 2 }, "0 2 5 7 10 12 15")]
    [InlineData(3, new[] { 4 }, "")]
    [InlineData(3, new[] { 1, 1, 1, 1 }, "")]
    [InlineData(3, new int[0], "")]
    public void Stars_come_with_the_trays_of_a_cycle(int length, int[] stars, string trays)
    {
        var rule = new StarRule { StepLength = length, Stars = stars };
        Assert.Equal(trays, string.Join(' ', Enumerable.Range(0, 16).Where(rule.HasStar)));
    }

    private static void Draw(string drawing, int[,] board)
    {
        string[] rows = drawing.Split('/');
        for (int row = 0; row < rows.Length; row++)
            for (int x = 0; x < rows[row].Length; x++)
                board[x, rows.Length - 1 - row] = Blocks[rows[row][x]]; // the last one lies on the floor
    }
}
