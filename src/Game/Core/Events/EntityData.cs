namespace Lumaret.Core;

/// <summary>What a view is shown with. Each has a number of its own, never used again while the game runs.</summary>
public abstract class EntityData
{
    protected EntityData() => Id = Host.Current.Single<SerialIds>().Next();

    public int Id { get; }

    /// <summary>Counts down from -1: 0 means that nothing is shown.</summary>
    private sealed class SerialIds
    {
        private int last;

        public int Next() => --last;
    }
}
