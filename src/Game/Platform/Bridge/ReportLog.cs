namespace Lumaret.Platform;

public enum ReportKind
{
    /// <summary>A named moment, with or without a number.</summary>
    AppEvent,
    TopicEvent,

    /// <summary>A name with a table of fields, for the game's own event channel.</summary>
    Record,
    AttributionEvent,
    AnalyticsEvent,
    SocialEvent,
    UserProperty,
    Haptics,
}

public readonly record struct Report(ReportKind Kind, string Name, object? Value = null);

/// <summary>What the game would tell others, before it comes to the gate. Tests read it here.</summary>
public sealed class ReportLog
{
    private readonly Lock guard = new();
    private readonly List<Report> reports = [];

    /// <summary>Off in a player's game, or it would only grow.</summary>
    public bool IsKept { get; set; }

    public void Add(ReportKind kind, string name, object? value = null)
    {
        if (!IsKept)
            return;
        lock (guard)
            reports.Add(new Report(kind, name, value));
    }

    /// <summary>Hands out what was reported since the last call.</summary>
    public IReadOnlyList<Report> Take()
    {
        lock (guard)
        {
            Report[] taken = [.. reports];
            reports.Clear();
            return taken;
        }
    }
}
