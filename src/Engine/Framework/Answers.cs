namespace Lumaret.Engine.Framework;

/// <summary>
/// Brings what was asked for: assets, forms, scenes. Nobody gets an answer inside the call that asks; all come together
/// at the start of the next frame's updates.
/// </summary>
internal sealed class Answers(Host host)
{
    private readonly List<(int Priority, Action Answer)> waiting = [];

    /// <param name="priority">Of those asked for in one frame, the highest come first.</param>
    public void Add(Action answer, int priority = 0)
    {
        int place = waiting.FindIndex(w => w.Priority < priority);
        waiting.Insert(place < 0 ? waiting.Count : place, (priority, answer));
    }

    public void Give()
    {
        if (waiting.Count == 0)
            return;
        var answers = waiting.ToArray();
        waiting.Clear();
        foreach (var (_, answer) in answers)
            host.Try(static a => a(), answer);
    }
}
