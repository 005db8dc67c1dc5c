namespace Lumaret.Platform;

/// <summary>Whether the player lets the game send anything.</summary>
public sealed class Consent
{
    private const string Key = "Consent.Granted";

    /// <summary>Null until the player has been asked and has answered.</summary>
    public bool? Answer
    {
        get => bool.TryParse(Host.Current.Store.Get(Key, ""), out bool granted) ? granted : null;
        set
        {
            Host.Current.Store.Set(Key, value?.ToString() ?? "");
            Host.Current.Store.Flush();
        }
    }

    /// <summary>Whether the game has to ask before it begins. As it sends nothing anywhere, the shipped settings say no.</summary>
    public bool MustAsk => Answer == null && PlatformBridge.getConfigBoolean("Application.Consent.Ask", false);
}
