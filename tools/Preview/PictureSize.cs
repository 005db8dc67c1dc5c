using System.Globalization;

namespace Lumaret.Preview;

/// <summary>Of each picture, in pixels.</summary>
internal sealed record PictureSize(int Width, int Height)
{
    public static readonly PictureSize Half = new(540, 960);

    private static readonly PictureSize Large = new(1080, 1920);

    /// <returns>Null when the word is no size.</returns>
    public static PictureSize? Read(string? word)
    {
        if (word == "large")
            return Large;
        return word?.Split('x') is [var width, var height]
            && int.TryParse(width, CultureInfo.InvariantCulture, out int x) && int.TryParse(height, CultureInfo.InvariantCulture, out int y) ? new PictureSize(x, y) : null;
    }
}
