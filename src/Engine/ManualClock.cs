namespace Lumaret.Engine;

/// <summary>A clock that moves only when told, or with the frames of a headless host that has it.</summary>
public sealed class ManualClock(DateTimeOffset start) : TimeProvider
{
    private DateTimeOffset now = start;
    private long elapsedTicks;

    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("clock", start.Offset, "clock", "clock");

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => now.ToUniversalTime();

    public override long GetTimestamp() => elapsedTicks;

    public void Advance(TimeSpan time)
    {
        now += time;
        elapsedTicks += time.Ticks;
    }
}
