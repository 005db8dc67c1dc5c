/*
 * Fires the settlement of a streak at game over and follows the score on a classic screen from
 * before the points are added to after it.
 */
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

public class GameOverSettlementTests
{
    [Theory]
    [InlineData(250, "350")]
    [InlineData(0, "100")]
    public void What_the_streak_has_collected_is_shown_and_then_counts(int points, string score)
    {
        using var screen = new ClassicScreen(streak: 3);
        screen.UI.Object.Add<GameOverSettlement>();
        int shown = 0;
        screen.Host.Events.Subscribe<Color2ComboEffectBreakEvent>((_, paid) => shown += paid.CurComboScore);
        screen.Fire(Color2ComboGameOverSettlementEvent.Create(points, 3, screen.Data));
        // Half a second in, the points have been announced by the break event, but the score is
        // still 100. Two seconds later it is 100 + 250.
        screen.Host.Run(0.5f);
        Assert.Equal((points, "100"), (shown, screen.Score));
        screen.Host.Run(2);
        Assert.Equal(score, screen.Score);
    }
}
