using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Asks for an ad when a classic round is given up, and between its end and the form.</summary>
public sealed class ClassicInterstitials(GameData game) : IRoundCompanion
{
    private static readonly Parameter Begin =
        new(NavrelTopic.InterstitialStrategy, "interstitial_begin", """{"interstitial_begin_round": 1}""");

    void IRoundCompanion.OnEnterGame() => InterAdTopics.Instance.CountRounds = () => game.PlayerData.RoundCount;

    void IRoundCompanion.OnReplay() => Show(InterAdEntrance.Replay, null);

    bool IRoundCompanion.ShowsInBetween(Action goOn) => Show(InterAdEntrance.RoundOver, goOn);

    private bool Show(InterAdEntrance entrance, Action? done)
    {
        if (game.PlayerData.RoundCount < Begin.Int("interstitial_begin_round", 0))
            return false;
        InterstitialManager.Instance.ShowInterstitialAds(entrance, done, done);
        return true;
    }
}
