namespace Lumaret.Platform;

/// <summary>Reports the faults that the game survives.</summary>
public sealed class ExceptionMonitor : Component
{
    protected override void OnEnable() => Host.Faulted += Report;

    protected override void OnDisable() => Host.Faulted -= Report;

    private static void Report(Exception fault) => PlatformBridge.LogExceptionEvent("Exception", new()
    {
        ["Condition"] = $"{fault.GetType().Name}: {fault.Message}",
        ["stackTrace"] = fault.StackTrace ?? "",
    });
}
