namespace Lumaret.Preview;

/// <summary>The words on the command line make no sense. The message says why and what would.</summary>
internal sealed class MistakeException(string message) : Exception(message);
