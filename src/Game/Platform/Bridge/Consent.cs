namespace Lumaret.Platform;

/// <summary>Whether the player lets the game send anything.</summary>
public sealed class Consent
{
    private const string Key = "Consent.Granted";

    private CancellationTokenSource refusal = new();

    /// <summary>Null until the player has been asked and has answered.</summary>
    public bool? Answer
    {
        get => bool.TryParse(Host.Current.Store.Get(Key, ""), out bool granted) ? granted : null;
        set
        {
            Host.Current.Store.Set(Key, value?.ToString() ?? "");
            Host.Current.Store.FlushSoon();
            if (value != true)
                Interlocked.Exchange(ref refusal, new CancellationTokenSource()).Cancel();
        }
    }

    /// <summary>Ends what has begun with the player's yes, should he take it back.</summary>
    public CancellationToken Refusal => refusal.Token;

    /// <summary>Whether the game has to ask before it begins. As it ships, there is nobody to tell, and no question.</summary>
    public bool MustAsk => Answer == null && PrivacyGate.HasReceivers;
}
