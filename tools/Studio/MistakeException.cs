using Lumaret.Engine.Desktop;
using Lumaret.Engine.Templates;

namespace Lumaret.Studio;

/// <summary>The words on the command line, or a file that somebody writes by hand, make no sense. The message says why and what would.</summary>
public sealed class MistakeException(string message) : Exception(message)
{
    /// <summary>Whether a program ends with the message alone: where in its code that came from would help nobody.</summary>
    public static bool IsBehind(Exception e) =>
        e is MistakeException or TemplateException or NoWindowException or InvalidDataException or IOException or UnauthorizedAccessException;
}
