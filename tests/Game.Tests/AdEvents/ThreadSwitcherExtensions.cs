using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

internal static class ThreadSwitcherExtensions
{
    /// <summary>Ends when all that is due has been done.</summary>
    public static Task Flush(this ThreadSwitcher worker)
    {
        var end = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously); // else the test would go on on the worker
        worker.RunOnSerialThread(end.SetResult);
        return end.Task;
    }
}
