namespace Lumaret.Platform;

/// <summary>Reports the faults that the game survives: each kind once, as one may come back in every frame.</summary>
public sealed class ExceptionMonitor : Component
{
    private const int Most = 20;

    private readonly HashSet<string> known = [];

    protected override void OnEnable() => Host.Faulted += Hear;

    protected override void OnDisable() => Host.Faulted -= Hear;

    /// <summary>Any thread may have failed.</summary>
    private void Hear(Exception fault) => Host.Post(() => Report(fault));

    private void Report(Exception fault)
    {
        string stack = fault.StackTrace ?? "";
        if (known.Count < Most && known.Add($"{fault.GetType()} {stack.Split('\n')[0]}"))
            PlatformBridge.logESEvent("Exception", new()
            {
                ["Condition"] = WithoutName($"{fault.GetType().Name}: {fault.Message}"),
                ["stackTrace"] = WithoutName(stack),
            });
    }

    /// <summary>The player's folder is mostly called like the player.</summary>
    private static string WithoutName(string text) =>
        Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) is { Length: > 1 } home
            ? text.Replace(home, "~", StringComparison.OrdinalIgnoreCase).Replace(home.Replace('\\', '/'), "~", StringComparison.OrdinalIgnoreCase)
            : text;
}
