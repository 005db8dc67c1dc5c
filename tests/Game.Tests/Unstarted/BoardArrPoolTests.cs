using Lumaret.Generation.Weapons;

namespace Lumaret.Tests.Generation.Weapons;

public class BoardArrPoolTests
{
    [Fact]
    public void A_board_is_lent_to_one_user_at_a_time()
    {
        using var host = TestHost.Create();
        int[,] board = Boards.Draw("#.#");
        int[,] first = BoardArrPool.Acquire(board);
        first[7, 7] = 5;
        BoardArrPool.Release(first);
        BoardArrPool.Release(first);
        BoardArrPool.Release(board);

        int[,] second = BoardArrPool.Acquire(board), third = BoardArrPool.Acquire(board);

        Assert.Same(first, second);
        Assert.NotSame(second, third);
        Assert.Equal(board, second);
    }
}
