using System.Collections.Concurrent;

namespace Lumaret.Network;

/// <summary>Lets one request of a topic run at a time, in the order in which they came.</summary>
internal sealed class JobQueue
{
    private readonly ConcurrentDictionary<string, SemaphoreSlim> topics = new();

    /// <summary>Ends when it is the caller's turn.</summary>
    /// <returns>To be disposed when he is done.</returns>
    public async Task<IDisposable> Enter(string topic, CancellationToken end)
    {
        var place = topics.GetOrAdd(topic, static _ => new SemaphoreSlim(1));
        await place.WaitAsync(end).ConfigureAwait(false);
        return new Turn(place);
    }

    private sealed class Turn(SemaphoreSlim place) : IDisposable
    {
        public void Dispose() => place.Release();
    }
}
