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
        catch (IOException)
        {
            // Its file lies on a full disk, or its window was closed. Nobody reads it then, and the game goes on.
        }
    }
}
