/*
 * Plays a classic round on a screen through a simulated hand and checks that the score rises with
 * each drop.
 */
using Lumaret.Studio;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Core;

public class PlayedRoundTests
{
    [Fact]
    public void A_round_is_played_with_the_pointer_alone()
    {
        using var screen = new ClassicScreen();
        var hand = new ClassicHand(screen.Host);
        int drops = 0, score = screen.Data.ScoreData.CurScore;
        // Ends when the hand can play no more, or after 500 drops at the latest.
        for (; drops < 500 && hand.Play(); drops++)
        {
            Assert.True(screen.Data.ScoreData.CurScore > score, $"Drop {drops} was refused.");
            score = screen.Data.ScoreData.CurScore;
        }
        Assert.True(drops > 3);
    }
}
