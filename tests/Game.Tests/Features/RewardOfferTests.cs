/*
 * Checks how a RewardOffer ends, by a video, a refusal or its time running out, and what it
 * reports on the way. Watch hands over three callbacks that each add a word to the heard list, so
 * the list shows which outcomes came and in what order. Videos take time, which passes only while
 * the test runs the host.
 */
using Lumaret.Ads;
using Lumaret.Features;
using Lumaret.Platform;

namespace Lumaret.Tests.Features;

public sealed class RewardOfferTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly List<string> heard = [];

    public RewardOfferTests()
    {
        GameEntry.UI.AddGroup("Tip", 1);
        GameEntry.GameMode = GameMode.Common;
    }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Three calls of Watch, two before the video and one later, must bring a single reward. The
    /// long last run gives a second one time to show up.
    /// </summary>
    [Fact]
    public void While_a_video_plays_and_after_it_nothing_else_ends_the_offer()
    {
        var offer = new RewardOffer(RewardOfferKind.Revive);
        Watch(offer);
        Watch(offer);
        host.Run(1);
        Assert.False(offer.TryEnd());
        Assert.False(offer.Decline());
        host.Run(6);
        Watch(offer);
        host.Run(8);
        Assert.Equal(["rewarded"], heard);
    }

    [Fact]
    public void Without_a_video_the_offer_stands()
    {
        AppLovinMediationAdapter.Instance.Network = new NoAds();
        var offer = new RewardOffer(RewardOfferKind.GiftBox);
        Watch(offer);
        // The answer comes at once, without the host running, and leaves the same offer open for
        // another try.
        Assert.Equal(["not ready"], heard);
        AppLovinMediationAdapter.Instance.Network = new AdCards();
        Watch(offer);
        host.Run(7);
        Assert.Equal(["not ready", "rewarded"], heard);
    }

    [Fact]
    public void Offers_declined_in_a_row_are_reported_until_a_video_is_wanted()
    {
        host.Single<ReportLog>().IsKept = true;
        for (int i = 0; i < 2; i++)
            Assert.True(Shown().Decline());
        Assert.True(Shown().TryEnd()); // time is up, which is no refusal
        Watch(Shown());
        Shown();
        var reports = host.Single<ReportLog>().Take();
        // Two refusals raise the count from 0 to 2. The third offer runs out of time and leaves it
        // at 2 for the fourth, whose video sets it back to 0 for the fifth.
        Assert.Equal([0, 1, 2, 2, 0], reports.Where(r => r.Name == "Reward_Video_Entrance").Select(r => ((Dictionary<string, object>)r.Value!)["NotClick"]));
        Assert.Equal(5, reports.Count(r => r.Name == "rewardvideo_entrance_show_classic_proactively_add"));

        static RewardOffer Shown()
        {
            var offer = new RewardOffer(RewardOfferKind.FreeBooster);
            offer.Show();
            return offer;
        }
    }

    private void Watch(RewardOffer offer) => offer.Watch(() => heard.Add("rewarded"), () => heard.Add("failed"), () => heard.Add("not ready"));
}
