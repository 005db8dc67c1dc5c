namespace Lumaret.Engine;

/// <summary>Where the program tells what players need not read.</summary>
public static class Terminal
{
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
}
