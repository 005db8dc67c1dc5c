/*
 * Lets two fingers press, move and release at random for 2000 steps, then checks that a round can
 * still be played. The seed feeds both the test's choices and the game, and the clock is set by
 * hand, so a failing seed can be run again. Afterwards all fingers are lifted and whatever page is
 * open is left by its buttons before the last play.
 */
using System.Numerics;
using Lumaret.Engine.Input;
using Lumaret.Studio;

namespace Lumaret.Tests;

public class WildHandTests
{
    private static readonly string[] WaysOn = ["skip", "again", "close"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_two_fingers_do_the_game_can_be_played_on(int seed)
    {
        var random = new Random(seed);
        var clock = new ManualClock(new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = seed, Clock = clock });
        var hand = ClassicHand.Start(host);
        for (int i = 0; i < 2000; i++)
        {
            // Gives 0 for nine numbers of ten and 1 only for 9, so the second finger joins in
            // rarely. Of the hundred actions below, 83 to 99 do nothing but let time pass.
            int finger = random.Next(10) / 9;
            switch (random.Next(100))
            {
                case < 20: host.Pointers.Press(finger, Somewhere()); break;
                case < 40: host.Pointers.Release(finger, Somewhere()); break;
                case < 80: host.Pointers.Move(finger, Somewhere()); break;
                case 80: host.Pointers.LoseAll(); break;
                case 81: host.Pause(true); host.Pause(false); break;
                case 82: hand.Play(); break;
            }
            host.Step(random.NextSingle() * 0.1f);
        }

        host.Pointers.LoseAll();
        host.Run(3);
        foreach (string name in WaysOn)
            if (host.Shown(name) != null)
            {
                host.ClickOn(name);
                host.Run(3);
            }
        Assert.True(hand.Play());

        // Half of them on something that answers, as the screen has much room where nothing does.
        Vector2 Somewhere()
        {
            PointerTarget[] targets = [.. host.Root.AllBelow<PointerTarget>()];
            // The length is checked because an empty list has no element to pick.
            return random.Next(2) == 0 && targets.Length > 0
                ? targets[random.Next(targets.Length)].Object.ToWorld(new(random.Next(-40, 40)))
                : new(random.Next(-540, 540), random.Next(-960, 960));
        }
    }
}
