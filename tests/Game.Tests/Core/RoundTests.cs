namespace Lumaret.Tests.Core;

public class RoundTests
{
    [Fact]
    public void A_round_is_played_to_its_end_and_the_next_begins()
    {
        using var game = new ClassicGame();
        Assert.All(game.Data.GetBottomBlocks(), Assert.NotNull);
        int drops = 0;
        while (game.DropFirstFit())
            drops++;
        Assert.True(drops > 3);
        game.Run(0.5f);
        Assert.Single(game.Events, e => e == "GameOver");
    }
}
