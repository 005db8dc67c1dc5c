/*
 * Fills the role of an ad network without one: IsReady answers false for each unit, the other
 * calls do nothing, and Happened is never raised.
 */
using System.Numerics;
using Lumaret.Platform;

namespace Lumaret.Ads;

/// <summary>Never has an ad and never says a word.</summary>
public sealed class NoAds : IAdNetwork
{
    /// <summary>
    /// Handlers are dropped, not stored, as nothing here would call them.
    /// </summary>
    public event Action<AdEvent>? Happened
    {
        add { }
        remove { }
    }

    public void Start(string userId, bool retriesLoads) { }

    public void Load(AdFormat format, string unit) { }

    public bool IsReady(AdFormat format, string unit) => false;

    public void Show(AdFormat format, string unit, int number) { }

    public void MakeBanner(string unit, BannerBid bid, Vector2? place) { }

    public void SetBannerShown(string unit, bool isShown) { }
}
