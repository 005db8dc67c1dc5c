namespace Lumaret.Tests;

/// <summary>
/// Moves on a little whenever somebody looks at it. So a search that has a time limit ends after the same number of steps
/// on every machine, however busy that is.
/// </summary>
internal sealed class ReadingClock : TimeProvider
{
    private long readings;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => 1_000_000;

    /// <summary>The date and time stand still until somebody sets them.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>A reading takes 20 µs: about what a weapon does between two looks.</summary>
    public override long GetTimestamp() => 20 * Interlocked.Increment(ref readings);
}
