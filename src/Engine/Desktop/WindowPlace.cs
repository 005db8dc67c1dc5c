using System.Globalization;

namespace Lumaret.Engine.Desktop;

/// <summary>Where a window is, in the units that its system measures in.</summary>
internal readonly record struct WindowPlace(int X, int Y, int Width, int Height)
{
    /// <returns>Null when the text names no place.</returns>
    public static WindowPlace? Read(string text)
    {
        int[] numbers = [.. text.Split(' ').Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : 0)];
        return numbers is [var x, var y, > 0 and var width, > 0 and var height] ? new WindowPlace(x, y, width, height) : null;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height}");
}
