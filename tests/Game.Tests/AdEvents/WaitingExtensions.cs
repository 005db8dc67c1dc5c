using System.Threading.Channels;
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

internal static class WaitingExtensions
{
    /// <summary>Ends when all that is due has been done.</summary>
    public static Task Flush(this ThreadSwitcher worker)
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously); // else the test would go on on the worker
        worker.RunOnSerialThread(end.SetResult);
        return end.Task;
    }

    /// <summary>What comes next from another thread. When nothing does, the test fails and holds up no others.</summary>
    public static Task<T> Next<T>(this ChannelReader<T> reader) =>
        reader.ReadAsync(TestContext.Current.CancellationToken).AsTask().WaitAsync(TimeSpan.FromMinutes(1), TestContext.Current.CancellationToken);
}
