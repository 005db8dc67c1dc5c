namespace Lumaret.Platform;

/// <summary>
/// All who keep what they have read from the settings, in the order in which they read again. One that fails keeps what it
/// has, and the others still get their turn.
/// </summary>
public sealed class SettingRefresh
{
    private readonly List<Action> afterRounds = [], withVariations = [];

    /// <summary>To be read at the start and after each round.</summary>
    public void AfterEachRound(params ReadOnlySpan<Action> readers) => afterRounds.AddRange(readers);

    /// <summary>To be read at the start, and again only when the player has come into other variations of the experiments.</summary>
    public void WithVariations(params ReadOnlySpan<Action> readers) => withVariations.AddRange(readers);

    public void ReadForNextRound() => Read(afterRounds);

    public void ReadAll()
    {
        ReadForNextRound();
        Read(withVariations);
    }

    private static void Read(List<Action> readers) => Host.Current.Try([.. readers]); // a copy, as one may bring others along
}
