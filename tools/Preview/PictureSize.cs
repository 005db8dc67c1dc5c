/*
 * Holds a picture's width and height and reads them from a word, either "large" or two numbers
 * such as 540x960.
 */
using System.Globalization;
using Lumaret.Studio;

namespace Lumaret.Preview;

/// <summary>Of each picture, in pixels.</summary>
internal sealed record PictureSize(int Width, int Height)
{
    private const int Most = 8192;

    public static readonly PictureSize Half = new(540, 960);

    private static readonly PictureSize Large = new(1080, 1920);

    /// <returns>Null when the word is no size.</returns>
    public static PictureSize? Read(string? word)
    {
        if (word == "large")
            return Large;
        if (word?.Split('x') is not [var width, var height]
            || !int.TryParse(width, CultureInfo.InvariantCulture, out int x) || !int.TryParse(height, CultureInfo.InvariantCulture, out int y))
            return null;
        // A word of another form has already given null, so the caller can take it for something
        // else; a well-formed size out of range, such as 0x960, throws.
        return x is > 0 and <= Most && y is > 0 and <= Most ? new PictureSize(x, y) : throw new MistakeException($"{word} is no size: both sides go from 1 to {Most}.");
    }
}
