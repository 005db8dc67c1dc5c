namespace Lumaret.Slice;

/// <summary>The player's best score, which every screen may ask for.</summary>
public sealed class Records : SingletonScript<Records>
{
    private const int FirstGoal = 12_480; // what a new player has to beat

    private readonly KeyValueStore store = Host.Current.Store;

    public int Best => store.Get("best", FirstGoal);

    public void Enter(int score) => store.Set("best", Math.Max(score, Best));
}
