/*
 * Plays the game from its first start through the hand of a simulated player and checks stars and
 * boosters on the way. Begin gets past the tutorial, then each test plays until a wanted number of
 * boxes is reached. The seeds are fixed, which makes a run repeatable, and the loops have a limit,
 * so a game that gives no stars fails at a check and does not run forever.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;

namespace Lumaret.Tests.Features;

/// <summary>Players who have just installed the game, with nothing but a mouse.</summary>
public sealed class StarCareerTests
{
    private static CollectionData Stars => CollectionManager.Instance.CollectionData;

    private static BoosterDataBase Boosters => BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    [Fact]
    public void The_first_stars_lead_to_a_turned_group()
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = 5, Clock = new ReadingClock() });
        var hand = Begin(host);
        // Ends with the first collection. When no move is found the turn only lets a second pass.
        for (int moves = 0; Stars.IsFirstCollect && moves < 300; moves++)
        {
            host.Run(1);
            if (hand.FindMove() is var (slot, cell))
                hand.Drop(slot, cell);
        }
        host.Run(4);
        Click("take");
        host.Run(2);
        // One booster is there from the start and one came out of the box.
        Assert.Equal(2, Boosters.count);

        int[] dealt = Shown();
        Click("click"); // the booster's button
        host.Run(0.6f);
        Click("click"); // a group
        host.Run(0.6f);
        int[] turned = Shown();
        // Single demands that exactly one slot changed; none or two would throw.
        int changed = Enumerable.Range(0, 3).Single(slot => dealt[slot] != turned[slot]);
        var board = GameUIController.Required.BoardMask;
        // The turned shape is dropped at the first of its placements that the board can take. Only
        // then is the count read, which must have gone from 2 to 1.
        hand.Drop(changed, Shapes.Get(turned[changed]).Placements.ToArray().First(place => board.Fits(place.Cells)).Origin);
        host.Run(1);
        Assert.Equal(1, Boosters.count);

        void Click(string name) => host.Click(host.Root.Find(name)!.ToWorld(default));

        // An empty slot gives 0, so the three numbers keep their places and can be compared slot
        // by slot.
        int[] Shown() => [.. GameUIController.Required.BottomUIController.GetBlockGroups().Select(group => group?.EntityData.GroupData.ShapeId ?? 0)];
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_star_and_no_booster_is_lost_or_counted_twice(int seed)
    {
        using var host = new HeadlessHost(LumaretGame.Setup with { Seed = seed, Clock = new ReadingClock() });
        var hand = Begin(host);
        int cleared = 0, won = 0;
        // Both sums are taken from events, which makes them independent of the stored counts they
        // are compared with.
        GameEntry.Event.Subscribe<CollectEffectShowEvent>((_, stars) => cleared += stars.CollectBlock.Count);
        GameEntry.Event.Subscribe<BoosterGetEvent>((_, gain) => won += gain.GetCount);
        for (int moves = 0; Stars.RewardBoxTimes < 2 && moves < 400; moves++)
            if (!hand.Play())
                hand.PlayRound();
        host.Run(1);
        hand.TakeGifts();
        Assert.Equal(2, Stars.RewardBoxTimes);
        // The two boxes used up 15 stars. With 17 cleared, 2 must be left over.
        Assert.Equal(cleared, Stars.CollectedCount + 5 + 10);
        Assert.Null(Stars.FilledBox);
        Assert.InRange(won, 1, 2); // the second box can be refused
        Assert.Equal(1 + won, Boosters.count);
    }

    private static ClassicHand Begin(HeadlessHost host)
    {
        var hand = ClassicHand.Start(host);
        hand.SkipTutorial();
        return hand;
    }
}
