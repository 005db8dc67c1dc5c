namespace Lumaret.Ads;

/// <summary>Notes what ads do around the player's returns to the game. Nobody asks yet.</summary>
public sealed class RestartAd : SingletonScript<RestartAd>
{
    public bool IsAdClosed { get; private set; } = true;

    public bool IsBannerClicked { get; private set; }

    public void OnAdShown() => IsAdClosed = false;

    public void OnAdClosed() => IsAdClosed = true;

    public void OnAdClk() => IsBannerClicked = true;
}
