namespace Lumaret.Journey;

/// <summary>What an attempt has under way that shall be seen before anything follows its end. Each attempt has a list of its own.</summary>
public sealed class GameOverWaitingList
{
    private int jobs;
    private Action? next;

    public void AddWaitingJob() => jobs++;

    public void RemoveWaitingJob()
    {
        if (--jobs <= 0)
            EndWaiting();
    }

    /// <param name="next">Called once: with the last job, or when somebody waits no longer.</param>
    public void WaitEnd(Action next) => this.next = next;

    public void EndWaiting()
    {
        var due = next;
        next = null;
        due?.Invoke();
    }
}
