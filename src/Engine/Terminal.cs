using System.Runtime.InteropServices;

namespace Lumaret.Engine;

/// <summary>Where the program tells what players need not read.</summary>
public static partial class Terminal
{
    /// <summary>On Windows a program with a window is without the terminal that it was started from, until it asks for it.</summary>
    public static void Join()
    {
        const int Parent = -1;
        if (OperatingSystem.IsWindows())
            AttachConsole(Parent); // fails where there is none
    }

    public static void Print(string line)
    {
        try
        {
            Console.Error.WriteLine(line);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Its file lies on a full disk, its window was closed, or the game was started without any. Nobody reads it then.
        }
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int processId);
}
