namespace Lumaret.Analytics;

/// <summary>Adds up what ads earn. There are none.</summary>
public sealed class RevenueManager : SingletonScript<RevenueManager>
{
    public void ResetRevenueEvents() { }
}
