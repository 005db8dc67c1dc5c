/*
 * Throws random orders of ad steps, requests, waiting and moves at a running classic game.
 * Whatever the order, each request must be answered exactly once, and only a move of the player
 * may change the round. CsCheck makes the orders, and they run on one thread because Host.Current
 * and the managers are static.
 */
using CsCheck;
using Lumaret.Ads;
using Lumaret.Platform;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Ads;

public class AnyOrderTests
{
    private static readonly AdStep[] Steps = [AdStep.Loaded, AdStep.LoadFailed, AdStep.Displayed, AdStep.DisplayFailed, AdStep.Clicked, AdStep.Rewarded, AdStep.Closed, AdStep.Paid];

    /// <summary>
    /// Both ends of a range are included. With eight Steps the numbers 0 to 7 are network steps, 8
    /// fills an ad, 9 lets time pass, 10 asks for an ad and 11 drops a piece.
    /// </summary>
    private static readonly Gen<(int Step, int Format, int Show)[]> Orders = Gen.Select(Gen.Int[0, Steps.Length + 3], Gen.Int[1, 2], Gen.Int[0, 2]).Array[1, 40];

    /// <summary>Whether steps come in time, late, twice or never.</summary>
    [Fact]
    public void Whatever_a_network_does_each_request_gets_one_answer_and_the_round_stays_as_it_is() => Orders.Sample(order =>
    {
        using var game = new ClassicGame(seed: order.Length);
        // Taken after the game is made, as the game brings the host with it.
        var host = (HeadlessHost)Host.Current;
        var network = ScriptedAds.StartOn(host);
        host.Single<RemoteConfiguration>().Set(NavrelTopic.InterstitialStrategy, "interstitial_entrance", InterstitialTests.Always);
        InterAdsConfigManager.Instance.Refresh();
        var answers = new List<int>();
        // After three shows, a showsAgo of 0 means show 3 and 2 means show 1. With no show yet the
        // number is zero or less, a show that never was.
        foreach (var (step, format, showsAgo) in order)
        {
            string round = Describe(game);
            if (step < Steps.Length)
                network.Tell(Steps[step], (AdFormat)format, show: network.Shows.Count(show => show.Format == (AdFormat)format) - showsAgo);
            else if (step == Steps.Length)
                network.Fill((AdFormat)format);
            else if (step == Steps.Length + 1)
                game.Run(showsAgo * 6);
            else if (step == Steps.Length + 2)
                Ask((AdFormat)format);
            host.Step();
            Assert.Equal(round, Describe(game));
            // The drop changes the round by right, so it comes after the comparison.
            if (step == Steps.Length + 3)
                game.DropFirstFit();
        }
        // Longer than the 3 minutes after which an ad that never closes is given up, so that the
        // last answers are in.
        game.Run(200);
        Assert.All(answers, static count => Assert.Equal(1, count));
        Assert.False(NativeCall.Instance.ShowAdsIntoBackground);

        void Ask(AdFormat format)
        {
            int request = answers.Count;
            // The counter must exist before the call, because a refused request is answered inside
            // it.
            answers.Add(0);
            if (format == AdFormat.Interstitial)
                InterstitialManager.Instance.ShowInterstitialAds(InterAdEntrance.RoundOver, Answer, Answer);
            else
                RewardVideoAdManager.Instance.ShowReadyAdIfReady(RewardVideoPlayType.classic_revive, Answer, Answer, Answer);

            void Answer() => answers[request]++;
        }
    }, iter: 20, threads: 1);

    private static string Describe(ClassicGame game) => $"{game.Data.BasicData.Mask} {string.Join(',', game.Data.GetBottomIds())} {game.Data.ScoreData.CurScore}";
}
