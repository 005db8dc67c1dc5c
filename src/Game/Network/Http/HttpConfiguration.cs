namespace Lumaret.Network;

/// <summary>How patiently requests of a topic are made.</summary>
public sealed record HttpConfiguration
{
    /// <summary>For all attempts together. A file may take longer, as long as something comes.</summary>
    public TimeSpan Timeout { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>The number of attempts, which follow each other at once. There is always one.</summary>
    public int MaxRetries { get; init => field = Math.Max(value, 1); } = 1;

    /// <summary>Whether what is posted is compressed.</summary>
    public bool Compress { get; init; }
}
