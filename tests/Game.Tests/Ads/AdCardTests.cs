/*
 * Plays the game's own ad card in a headless host and checks what its caller hears when it ends.
 * The constructor opens a card, so each test begins with one on the screen. Show passes in
 * callbacks that write to the heard list, and host.Run lets the time of the card pass.
 */
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class AdCardTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly List<string> heard = [];

    public AdCardTests()
    {
        GameEntry.UI.AddGroup("Tip", 1);
        Show();
        host.Run(1);
    }

    /// <summary>
    /// Looked up at each use, since a test may open several cards one after another.
    /// </summary>
    private AdCard Card => host.Root.Find("AdCard")!.Get<AdCard>();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_card_seen_to_its_end_pays_once_while_the_game_stands_still()
    {
        AppLovinMediationAdapter.Instance.Reported += report => heard.Add($"{report}"); // a card of ours is no ad
        double before = host.Time.Now;
        Assert.False(RewardVideoAdManager.Instance.HaveRewardVideo()); // one at a time
        host.Run(4.2f);
        // The 4.2 s have passed for the card but not for the game.
        Assert.Equal(before, host.Time.Now);
        Assert.Empty(heard);
        Card.CloseButton.Click(); // the reward is earned and only has to be shown
        host.Run(2);
        Assert.Equal(["rewarded at 1"], heard);
        Assert.True(RewardVideoAdManager.Instance.HaveRewardVideo());
    }

    [Fact]
    public void A_card_closed_early_pays_nothing()
    {
        Card.CloseButton.Click();
        // A second click before the next frame must not bring a second answer.
        Card.CloseButton.Click();
        host.Run(8);
        Assert.Equal(["failed at 1"], heard);
    }

    [Fact]
    public void No_card_shows_the_same_as_the_one_before()
    {
        var shown = new List<string>();
        for (int i = 0; i < 12; i++)
        {
            shown.Add(Card.Pages.Children.Single(page => page.Active).Name);
            // Long enough for the card to end without a click, or else Show would be refused the
            // next one.
            host.Run(8);
            Show();
            host.Run(1);
        }
        // Each page is paired with the one after it: a, b, c gives (a, b) and (b, c).
        Assert.DoesNotContain(shown.Zip(shown.Skip(1)), pair => pair.First == pair.Second);
        // Without the lower bound, two pages taking turns would pass.
        Assert.InRange(shown.Distinct().Count(), 4, 12);
    }

    [Fact]
    public void The_game_goes_on_when_all_forms_are_closed_under_a_card()
    {
        GameEntry.UI.CloseAll();
        host.Run(8);
        Assert.Equal(["failed at 1"], heard);

        Show();
        GameEntry.UI.CloseAll(); // before it is there
        host.Run(8);
        Assert.Equal(["failed at 1", "failed at 1"], heard);
        Assert.True(RewardVideoAdManager.Instance.HaveRewardVideo());
    }

    [Theory]
    [InlineData(267, 300)]
    [InlineData(300, 350)]
    [InlineData(1000, 1500)]
    [InlineData(12480, 15000)]
    public void The_next_goal_is_a_round_number_within_reach(int best, int goal) => Assert.Equal(goal, AdCard.GoalAbove(best));

    private void Show() => Assert.True(RewardVideoAdManager.Instance.ShowReadyAdIfReady(
        RewardVideoPlayType.classic_revive, null, () => Hear("rewarded"), () => Hear("failed")));

    /// <summary>
    /// The time scale is noted inside the callback, so "at 1" proves that the game runs again
    /// before the caller is told.
    /// </summary>
    private void Hear(string what) => heard.Add($"{what} at {host.Time.Scale}");
}
