using System.Numerics;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>The ads that ship with the game: a short card for those who want a reward. It is always ready and tells nobody.</summary>
public sealed class AdCards : IAdNetwork
{
    public event Action<AdEvent>? Happened;

    public void Start(string userId, bool retriesLoads) { }

    public void Load(AdFormat format, string unit) { }

    public bool IsReady(AdFormat format, string unit) => format == AdFormat.RewardVideo;

    public void Show(AdFormat format, string unit, int number)
    {
        string card = AssetUtility.GetUIFormAsset(nameof(AdCard));
        bool isOver = false;
        GameEntry.UI.Open(card, "Tip", userData: new AdCardData(Displayed: () => Tell(AdStep.Displayed), Closed: End));
        // When all forms are closed in the frame that opens it, there will be no card to answer.
        CoroutineHelper.WaitUntil(() => !GameEntry.UI.IsLoading(card), () =>
        {
            if (GameEntry.UI.Get(card) == null)
                End(false);
        });

        void End(bool isSeen)
        {
            if (isOver)
                return;
            isOver = true;
            if (isSeen)
                Tell(AdStep.Rewarded);
            Tell(AdStep.Closed);
        }

        void Tell(AdStep step) => Happened?.Invoke(new(step, format, unit, number, new Ad(unit, "Card"), TimeMs: TimeTools.GetCurrentMSTime()));
    }

    public void MakeBanner(string unit, BannerBid bid, Vector2? place) { }

    public void SetBannerShown(string unit, bool isShown) { }
}
