namespace Lumaret.Features;

/// <summary>The booster that turns groups.</summary>
public static class RotateBoosterLogic
{
    private sealed class State
    {
        public bool IsUsedRotate { get; set; }
    }

    /// <summary>Whether a turned group was placed since the last offer.</summary>
    public static bool IsUsedRotate
    {
        get => Host.Current.Single<State>().IsUsedRotate;
        set => Host.Current.Single<State>().IsUsedRotate = value;
    }
}
