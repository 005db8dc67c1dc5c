/*
 * Checks how DRLevelData turns its texts and numbers into goals and a first board. Collection
 * goals are pairs of id and count parted by semicolons; a score goal is one pair whose second
 * number counts. Entries that cannot be used are dropped, and HasGoal tells whether anything is
 * left.
 */
using Lumaret.Core;
using Lumaret.Journey;

namespace Lumaret.Tests.Journey;

public sealed class LevelDataTests
{
    [Theory]
    [InlineData("tovrin", "110,12;112,8", "110x12 112x8")]
    [InlineData("Apple", "121,5;120,2;121,3", "121x8 120x2")] // two of a kind are one
    [InlineData("mailbox", "120,4;;x,3;110;110,0;999,5;125,1", "120x4")] // nobody could reach the others
    [InlineData("tovrin", "", "")]
    [InlineData("HighScore", "0,1500", "1500")]
    [InlineData("score", "5", "")]
    public void Goals_are_what_can_be_reached(string type, string text, string goals)
    {
        using var host = TestHost.Create();
        var level = new DRLevelData { LevelType = type, LevelGoal = text };
        Assert.Equal(goals, level.GetLevelMode() == JLevelMode.Collection
            ? string.Join(' ', level.GetCollectTargetSetting().Select(goal => $"{goal.ItemId}x{goal.ItemNeedCount}"))
            : level.GetLevelScoreTarget() is > 0 and var score ? $"{score}" : "");
        Assert.Equal(goals != "", level.HasGoal);
    }

    [Fact]
    public void The_first_board_is_made_of_what_lies_on_it()
    {
        using var host = TestHost.Create();
        // Each number is block id times 100, then x, then y; 77 has no id and gets a block from 1
        // to 4. 11480 and 11409 lie outside the eight by eight board and -12 is no cell, so four
        // blocks remain.
        var level = new DRLevelData { LevelInit = [77, 100, 12107, 12570, 12170, 11480, 11409, -12] };
        int[,] board = level.GetLevelInitBoard(host.Random);
        Assert.InRange(board[7, 7], 1, 4);
        Assert.Equal((1, 121, 121), (board[0, 0], board[0, 7], board[7, 0])); // of two on a cell the later one
        Assert.Equal(4, BoardMask.Of(board).Count);
    }
}
