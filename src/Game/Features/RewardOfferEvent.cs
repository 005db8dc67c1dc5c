namespace Lumaret.Features;

/// <summary>The offers that a record of a round tells of.</summary>
public enum OptRvType
{
    None = -1,
    RotateRV = 0,
    CollectBox = 1,
    Revive = 2,
}

public enum OptRvAction
{
    None = -1,
    ShowWindow = 0,
    NotWatchAndClose = 1,
    WatchAndClose = 2,
}

/// <summary>What the player does with an offer that a video pays for.</summary>
public sealed class RewardOfferEvent : GameEvent
{
    public OptRvType Type { get; private set; }

    public OptRvAction Action { get; private set; }

    public static void Fire(object sender, OptRvType type, OptRvAction action)
    {
        var happened = Host.Current.Pool.Acquire<RewardOfferEvent>();
        happened.Type = type;
        happened.Action = action;
        Host.Current.Events.Fire(sender, happened);
    }
}
