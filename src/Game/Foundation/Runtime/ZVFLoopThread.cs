using System.Collections.Concurrent;

namespace Lumaret.Foundation.Runtime;

/// <summary>A background thread that runs actions one after another, in the order in which they were posted.</summary>
public class ZVFLoopThread : BaseThread
{
    private readonly BlockingCollection<Action> actions = [];

    /// <summary>Any thread may post, also before the start. What is left when the thread is stopped waits for the next start.</summary>
    public void Post(Action action) => actions.Add(action);

    protected override void Run(CancellationToken stop)
    {
        while (true)
        {
            var action = actions.Take(stop);
            try
            {
                action();
            }
            catch (Exception e)
            {
                Logging.LogError(e);
            }
        }
    }
}
