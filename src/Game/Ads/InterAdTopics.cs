namespace Lumaret.Ads;

/// <summary>Decides whether an ad may come now.</summary>
public sealed class InterAdTopics : SingletonScript<InterAdTopics>
{
    /// <summary>Off: no ads come between rounds.</summary>
    public bool FunctionSwitch { get; set; }

    /// <returns>Whether it may come, and why not.</returns>
    public (bool IsAllowed, string Reason) ShouldShowAd(InterAdEntrance entrance, InterAdsConfig? config) =>
        config == null ? (false, "other") : FunctionSwitch ? (true, "other") : (false, "switch_off");
}
