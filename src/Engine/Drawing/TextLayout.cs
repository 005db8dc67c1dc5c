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

    private readonly List<Letter> letters = [];
    private readonly List<Line> lines = [];
    private readonly List<char> shown = []; // the letters without tags and line ends

    public List<Letter> Letters => letters;

    public List<Line> Lines => lines;

    public float Width { get; private set; }

    public void Clear()
    {
        letters.Clear();
        lines.Clear();
        shown.Clear();
        Width = 0;
    }

    public void Lay(string text, GlyphSet glyphs, float room)
    {
        Clear();
        int first = 0, gap = -1; // the space at which the line can be broken
        float pen = 0;
        SKColor? colour = null;

        void EndLine(int end, int next)
        {
            float width = end > first ? letters[end - 1].Pen + letters[end - 1].Glyph.Advance : 0;
            lines.Add(new Line(first, end, width));
            Width = Math.Max(Width, width);
            (first, gap) = (next, -1);
            float shift = next < letters.Count ? letters[next].Pen : pen;
            for (int i = next; i < letters.Count; i++)
                letters[i] = letters[i] with { Pen = letters[i].Pen - shift };
            pen -= shift;
        }

        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (letter == '\n')
            {
                EndLine(letters.Count, letters.Count);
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
            if (letters.Count > first)
                pen += glyphs.Kerning(shown[^1], letter);
            if (letter == ' ')
                gap = letters.Count;
            letters.Add(new Letter(glyph, pen, colour));
            shown.Add(letter);
            pen += glyph.Advance;
            if (pen > room && gap > first && letter != ' ')
                EndLine(gap, gap + 1);
        }
        EndLine(letters.Count, letters.Count);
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
