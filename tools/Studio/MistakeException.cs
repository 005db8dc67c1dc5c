namespace Lumaret.Studio;

/// <summary>The words on the command line make no sense. The message says why and what would.</summary>
public sealed class MistakeException(string message) : Exception(message);
