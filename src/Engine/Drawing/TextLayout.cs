using SkiaSharp;

namespace Lumaret.Engine.Drawing;

/// <summary>Where each letter of a text stands.</summary>
internal sealed class TextLayout
{
    /// <param name="Pen">How far it is from the beginning of its line.</param>
    /// <param name="Colour">A colour that the text itself names, or null.</param>
    public readonly record struct Letter(Glyph Glyph, float Pen, SKColor? Colour);

    /// <param name="End">The number of the first letter behind it.</param>
    public readonly record struct Line(int First, int End, float Width);

    public List<Letter> Letters { get; } = [];

    public List<Line> Lines { get; } = [];

    public float Width { get; private set; }

    public void Clear()
    {
        Letters.Clear();
        Lines.Clear();
        Width = 0;
    }

    public void Lay(string text, GlyphSet glyphs, float room)
    {
        Clear();
        int first = 0, gap = -1; // the space at which the line can be broken
        float pen = 0;
        char before = default;
        SKColor? colour = null;

        void EndLine(int end, int next)
        {
            float width = end > first ? Letters[end - 1].Pen + Letters[end - 1].Glyph.Advance : 0;
            Lines.Add(new Line(first, end, width));
            Width = Math.Max(Width, width);
            (first, gap) = (next, -1);
            float shift = next < Letters.Count ? Letters[next].Pen : pen;
            for (int i = next; i < Letters.Count; i++)
                Letters[i] = Letters[i] with { Pen = Letters[i].Pen - shift };
            pen -= shift;
        }

        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (letter == '\n')
            {
                EndLine(Letters.Count, Letters.Count);
                continue;
            }
            if (letter == '<' && ColourTag.Read(text.AsSpan(i), ref colour) is > 0 and int length)
            {
                i += length - 1;
                continue;
            }
            if (letter == '\r')
                continue;

            var glyph = glyphs[letter];
            if (Letters.Count > first)
                pen += glyphs.Kerning(before, letter);
            if (letter == ' ')
                gap = Letters.Count;
            Letters.Add(new Letter(glyph, pen, colour));
            pen += glyph.Advance;
            before = letter;
            if (pen > room && gap > first && letter != ' ')
                EndLine(gap, gap + 1);
        }
        EndLine(Letters.Count, Letters.Count);
    }
}

/// <summary>Reads "&lt;color=red&gt;", "&lt;color=#F6FF00&gt;" and "&lt;/color&gt;".</summary>
internal static class ColourTag
{
    private const string Opening = "<color=", Closing = "</color>";

    /// <returns>How many characters the tag has; 0 when there is none, so that the text is shown as it is.</returns>
    public static int Read(ReadOnlySpan<char> text, ref SKColor? colour)
    {
        if (text.StartsWith(Closing))
        {
            colour = null;
            return Closing.Length;
        }
        int end = text.IndexOf('>');
        if (end < 0 || !text.StartsWith(Opening) || Find(text[Opening.Length..end].Trim('"')) is not { } found)
            return 0;
        colour = found;
        return end + 1;
    }

    private static SKColor? Find(ReadOnlySpan<char> name) => name switch
    {
        "red" => SKColors.Red,
        "green" => SKColors.Green,
        "blue" => SKColors.Blue,
        "yellow" => SKColors.Yellow,
        "orange" => SKColors.Orange,
        "purple" => SKColors.Purple,
        "cyan" => SKColors.Cyan,
        "magenta" => SKColors.Magenta,
        "white" => SKColors.White,
        "black" => SKColors.Black,
        "grey" or "gray" => SKColors.Gray,
        _ => SKColor.TryParse(name, out var colour) ? colour : null,
    };
}
