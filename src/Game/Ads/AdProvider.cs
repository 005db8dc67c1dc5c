using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>What the player sees when the game asks for an ad.</summary>
public enum AdAnswer
{
    /// <summary>No ad is ever ready.</summary>
    None,

    /// <summary>A card of our own, which shows something of the game.</summary>
    Card,
}

/// <summary>The ads that ship with the game: a short card for those who want a reward, and none between rounds.</summary>
public sealed class AdProvider
{
    private bool isShowing;

    public AdAnswer Interstitials { get; set; } = AdAnswer.None;

    public AdAnswer RewardVideos { get; set; } = AdAnswer.Card;

    public bool HasInterstitial => Interstitials == AdAnswer.Card && !isShowing;

    public bool HasRewardVideo => RewardVideos == AdAnswer.Card && !isShowing;

    /// <param name="closed">Called once, when the player is back in the game.</param>
    public void ShowInterstitial(Action closed) => Show(isRewarded: false, _ => closed());

    /// <param name="closed">Called once, when the player is back in the game: with true when the reward is earned.</param>
    public void ShowRewardVideo(Action<bool> closed) => Show(isRewarded: true, closed);

    private void Show(bool isRewarded, Action<bool> closed)
    {
        string card = AssetUtility.GetUIFormAsset(nameof(AdCard));
        bool hasAnswered = false;
        isShowing = true;
        GameEntry.UI.Open(card, "Tip", userData: new AdCardData(isRewarded, Answer));
        // When all forms are closed in the frame that opens it, there will be no card to answer.
        CoroutineHelper.WaitUntil(() => !GameEntry.UI.IsLoading(card), () =>
        {
            if (GameEntry.UI.Get(card) == null)
                Answer(false);
        });

        void Answer(bool isSeen)
        {
            if (hasAnswered)
                return;
            hasAnswered = true;
            isShowing = false;
            closed(isSeen);
        }
    }
}
