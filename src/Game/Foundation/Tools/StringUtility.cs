namespace Lumaret.Foundation;

/// <summary>Texts that players read in more than one place.</summary>
public static class StringUtility
{
    public const string NoAdToast = "Sorry, the ad video isn’t available at this time";
}
