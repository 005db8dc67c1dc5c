namespace Lumaret.AdEvents;

/// <summary>Takes notes for developers, on any thread. Where nobody listens <c>log.D?.Invoke($"…")</c> writes no text.</summary>
/// <param name="D">Hears all that happens.</param>
/// <param name="W">Hears what goes wrong.</param>
public sealed record AdHelperLog(Action<string>? D, Action<string>? W);
