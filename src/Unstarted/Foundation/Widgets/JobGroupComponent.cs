namespace Lumaret.Foundation;

public enum JobGroups
{
    BlockGroup,
}

/// <summary>Counts the jobs of a group that are under way, and calls back when all are done.</summary>
public sealed class JobGroupComponent
{
    private sealed class JobGroup
    {
        public List<Action> CompleteCallBack = [];
        public int Counter;
    }

    private readonly Dictionary<JobGroups, JobGroup> groups = [];

    /// <param name="action">Called when the group is done.</param>
    public void RegisterJob(JobGroups jobGroups, Action? action = null)
    {
        if (!groups.TryGetValue(jobGroups, out var group))
            groups[jobGroups] = group = new JobGroup();
        group.Counter++;
        Add(group, action);
    }

    /// <param name="action">Called when the group is done, which may be now.</param>
    public void CompleteJob(JobGroups jobGroups, Action? action = null)
    {
        if (!groups.TryGetValue(jobGroups, out var group))
        {
            Logging.LogWarning($"A job of {jobGroups} has ended, but none was registered.");
            return;
        }
        group.Counter = Math.Max(0, group.Counter - 1);
        Add(group, action);
        if (group.Counter > 0)
            return;
        var done = group.CompleteCallBack;
        group.CompleteCallBack = []; // a callback may begin the next round
        foreach (var callback in done)
            callback();
    }

    private static void Add(JobGroup group, Action? action)
    {
        if (action != null)
            group.CompleteCallBack.Add(action);
    }
}
