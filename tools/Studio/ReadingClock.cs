namespace Lumaret.Studio;

/// <summary>
/// Moves on a little whenever somebody looks at it. So a search that has a time limit ends after the same number of steps
/// on every machine, however busy that is.
/// </summary>
public sealed class ReadingClock : TimeProvider
{
    private long elapsedUs;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => 1_000_000;

    /// <summary>The date and time stand still until somebody sets them.</summary>
    public DateTimeOffset Now { get; set; } = new(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;

    /// <summary>How long a reading takes: about what a weapon does between two looks, or more when time shall run out.</summary>
    public long StepUs { get; set; } = 20;

    /// <summary>Lets time pass, but for the date.</summary>
    public void Pass(TimeSpan time) => Interlocked.Add(ref elapsedUs, (long)time.TotalMicroseconds);

    public override long GetTimestamp() => Interlocked.Add(ref elapsedUs, StepUs);
}
