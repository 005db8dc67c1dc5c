/*
 * Draws complexity against progress towards the target score and saves it as a PNG image. Save
 * gives each layer a panel and shifts the canvas there, DrawPanel adds scales and names, and
 * DrawCurve turns a bot's rounds into a band from the lower to the upper quartile with the median
 * on top. X and Y give positions within one panel, so they hold only under the shift that Save has
 * set.
 */
using Lumaret.Engine;
using Lumaret.Engine.Drawing;
using SkiaSharp;

namespace Lumaret.Bench;

/// <summary>Draws how full the board was as rounds went on: a panel for each layer, a band and a line for each bot.</summary>
internal static class TensionPlot
{
    private const int Width = 760, Height = 380, Margin = 48, Columns = 2;
    private const int Step = 10, LastProgress = 300; // percent of the target score
    private const float LowestComplexity = -50, HighestComplexity = 700;
    private const int FewestRounds = 12; // that still say something

    private static readonly StrokeFont Font = new(new AssetFiles(new HostSetup().AssetFolder).Text("art/lumaret.strokes"), StrokePen.Regular);

    /// <summary>
    /// Taken by a group's position in its layer, so a fifth bot in a layer would need a fifth
    /// color.
    /// </summary>
    private static readonly SKColor[] Colors = [new(0xFFE0783C), new(0xFF2E86AB), new(0xFF3C9D5B), new(0xFF8E5BC0)];

    public static void Save(IReadOnlyList<RoundGroup> groups, string file)
    {
        var layers = groups.GroupBy(g => g.Layer).ToList();
        // Rows are rounded up: three layers take (3 + 1) / 2 = 2 rows, which makes 1520 by 760
        // pixels.
        using var bitmap = new SKBitmap(Width * Columns, Height * ((layers.Count + Columns - 1) / Columns));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.White);
        for (int i = 0; i < layers.Count; i++)
        {
            canvas.Save();
            // Panel 3 goes to column 1 and row 1, at 760, 380. Without the save and restore around
            // it, the shifts would add up.
            canvas.Translate(i % Columns * Width, i / Columns * Height);
            DrawPanel(canvas, layers[i].Key.Name, [.. layers[i]]);
            canvas.Restore();
        }
        using var stream = File.Create(file);
        bitmap.Encode(stream, SKEncodedImageFormat.Png, quality: 100);
    }

    private static void DrawPanel(SKCanvas canvas, string title, List<RoundGroup> groups)
    {
        using var grid = new SKPaint { Color = new SKColor(0xFFDDDDDD) };
        Write(canvas, $"Best score {title}: complexity against percent of the target", Margin, 24, SKColors.Black);
        // The lines start at 0 although the scale begins at -50, which leaves room for slightly
        // negative values.
        for (int complexity = 0; complexity <= HighestComplexity; complexity += 100)
        {
            canvas.DrawLine(Margin, Y(complexity), Width - Margin, Y(complexity), grid);
            Write(canvas, $"{complexity}", 8, Y(complexity) + 5, SKColors.Black);
        }
        for (int progress = 0; progress <= LastProgress; progress += 50)
            Write(canvas, $"{progress}", X(progress) - 10, Height - 10, SKColors.Black);

        for (int i = 0; i < groups.Count; i++)
        {
            using var line = new SKPaint { Color = Colors[i], IsAntialias = true, StrokeWidth = 3, IsStroke = true };
            using var band = new SKPaint { Color = Colors[i].WithAlpha(40), IsAntialias = true };
            DrawCurve(canvas, groups[i], line, band);
            Write(canvas, groups[i].Bot.Name, Width - Margin - 80, 50 + 18 * i, Colors[i]);
        }
    }

    private static void DrawCurve(SKCanvas canvas, RoundGroup group, SKPaint line, SKPaint band)
    {
        // Offers are first averaged within each round and step, so a round with many offers in a
        // step weighs no more than others. Progress 37 falls into step 30 and is drawn at its
        // middle, 35. Steps from 300 on, or with fewer than 12 rounds, are left out.
        var points = group.Rounds
            .SelectMany(r => r.Offers.GroupBy(o => (int)(o.Progress / Step)).Select(g => (Progress: g.Key * Step, Complexity: (double)g.Average(o => o.Complexity))))
            .GroupBy(p => p.Progress)
            .Where(g => g.Key < LastProgress && g.Count() >= FewestRounds)
            .OrderBy(g => g.Key)
            .Select(g => (X: X(g.Key + Step / 2f), Values: g.Select(p => p.Complexity).ToList()))
            .ToList();
        // One point makes neither a line nor an area.
        if (points.Count < 2)
            return;
        SKPoint[] At(double share) => [.. points.Select(p => new SKPoint(p.X, Y((float)Numbers.Share(p.Values, share))))];
        // Runs along the lower quartile and back along the upper one, so that the outline does not
        // cross itself. The band comes first, or it would tint the line.
        DrawPoints(canvas, [.. At(0.25), .. At(0.75).Reverse()], band);
        DrawPoints(canvas, At(0.5), line);
    }

    private static void DrawPoints(SKCanvas canvas, SKPoint[] points, SKPaint paint)
    {
        using var builder = new SKPathBuilder();
        // Only the filled band is closed; closing the median would draw a line from its end back
        // to its start.
        builder.AddPoly(points, close: !paint.IsStroke);
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
    }

    private static void Write(SKCanvas canvas, string text, float x, float y, SKColor color)
    {
        using var letters = Font.TextPath(text, size: 14);
        using var ink = new SKPaint { Color = color, IsAntialias = true };
        canvas.Save();
        canvas.Translate(x, y);
        canvas.DrawPath(letters, ink);
        canvas.Restore();
    }

    /// <summary>
    /// Progress 150 of 300 lands at 48 + 664 / 2 = 380, the middle of the panel.
    /// </summary>
    private static float X(float progress) => Margin + (Width - 2 * Margin) * progress / LastProgress;

    /// <summary>
    /// Pixels count downwards, so the value is subtracted: -50 lies at 332 and 700 at 48. Values
    /// beyond these are not clamped.
    /// </summary>
    private static float Y(float complexity) =>
        Height - Margin - (Height - 2 * Margin) * (complexity - LowestComplexity) / (HighestComplexity - LowestComplexity);
}
