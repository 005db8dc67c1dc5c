using System.Diagnostics;
using SkiaSharp;

namespace Lumaret.Engine.Drawing;

/// <summary>All pictures as they are at one scale.</summary>
internal sealed class AtlasEdition(GRContext? gpu, bool drawsAhead, float scale, TaskScheduler threads) : IDisposable
{
    private const int PageSize = 2048;

    // Transparent pixels around each picture: smooth edges need one, and the next would be blended with its neighbour.
    private const int Gap = 2;

    private readonly List<Drawing> drawings = [];
    private readonly List<(Picture Picture, PicturePlace Place)> hidden = []; // laid, but not shown from here yet
    private readonly List<AtlasPage> pages = [];
    private bool isSorted;

    public float Scale => scale;

    /// <summary>How many pictures are still being drawn.</summary>
    public int Waiting => drawings.Count(static d => !d.IsDone);

    public void Add(Picture picture)
    {
        var drawing = new Drawing(picture, scale);
        drawings.Add(drawing);
        isSorted = false;
        if (drawsAhead)
            drawing.Start(threads);
    }

    /// <summary>Waits for all pictures and shows them.</summary>
    public void ShowAll()
    {
        if (drawings.Count == 0)
            return;
        Lay(Timeout.InfiniteTimeSpan);
        Show();
        gpu?.Flush();
        gpu?.PurgeUnlockedResources(scratchResourcesOnly: false); // the textures that brought the images to the card
    }

    /// <summary>Waits for one picture and shows it, with all that are ready by then.</summary>
    public void ShowEarly(Picture needed)
    {
        drawings.Find(d => d.Picture == needed)?.Finish();
        var others = drawings.FindAll(static d => !d.IsDone);
        drawings.RemoveAll(others.Contains);
        ShowAll();
        drawings.AddRange(others);
        isSorted = false;
    }

    /// <summary>Lays as many pictures onto the pages as a time allows. They are seen there after <see cref="Show"/>.</summary>
    /// <returns>Whether all are laid.</returns>
    public bool Lay(TimeSpan most)
    {
        long start = Stopwatch.GetTimestamp();
        if (!isSorted)
        {
            drawings.ForEach(d => d.Start(threads));
            // From the last on, the tallest first, so that the pages' shelves waste little.
            drawings.Sort(static (a, b) => a.Finish().Part.Height.CompareTo(b.Finish().Part.Height));
            isSorted = true;
        }
        while (drawings.Count > 0 && (most < TimeSpan.Zero || Stopwatch.GetElapsedTime(start) <= most))
        {
            var drawing = drawings[^1];
            drawings.RemoveAt(drawings.Count - 1);
            hidden.Add((drawing.Picture, Place(drawing)));
        }
        pages.ForEach(static p => p.Complete());
        return drawings.Count == 0;
    }

    /// <summary>From now on pictures are taken from these pages.</summary>
    public void Show()
    {
        foreach (var (picture, place) in hidden)
            picture.Place = place;
        hidden.Clear();
    }

    public void Dispose()
    {
        drawings.ForEach(static d => d.Dispose());
        pages.ForEach(static p => p.Dispose());
    }

    private PicturePlace Place(Drawing drawing)
    {
        var (image, part) = drawing.Finish();
        using (image)
        {
            SKPointI at = default;
            var page = pages.Find(p => p.TryReserve(part.Size, out at));
            if (page == null)
            {
                pages.ForEach(static p => p.Complete()); // takes its time, and the next frame shall lay the next page
                bool isLarge = part.Width > PageSize / 2 || part.Height > PageSize / 2;
                page = isLarge ? new AtlasPage(gpu, part.Width, part.Height) : new AtlasPage(gpu, PageSize, PageSize / 2); // the last one is never full
                page.TryReserve(part.Size, out at);
                pages.Add(page);
            }
            page.Put(image, part, at);

            // Of the picture's own rectangle, which began behind gap and shift, the part that was kept.
            var size = drawing.Picture.Size * drawing.Scale;
            var whole = SKRect.Create(Gap + drawing.Shift.X, Gap + drawing.Shift.Y, size.X, size.Y);
            var kept = SKRect.Intersect(whole, new SKRect(part.Left + Gap, part.Top + Gap, part.Right - Gap, part.Bottom - Gap));
            return new PicturePlace(page, SKRect.Create(at.X + kept.Left - part.Left, at.Y + kept.Top - part.Top, kept.Width, kept.Height),
                new SKRect((kept.Left - whole.Left) / size.X, (kept.Top - whole.Top) / size.Y, (kept.Right - whole.Left) / size.X, (kept.Bottom - whole.Top) / size.Y));
        }
    }

    /// <summary>A picture on its way.</summary>
    private sealed class Drawing : IDisposable
    {
        private readonly Task<(SKImage Image, SKRectI Part)> task;

        public Drawing(Picture picture, float scale)
        {
            Picture = picture;
            Scale = scale * picture.DetailAt(scale);
            var origin = picture.Origin * Scale;
            Shift = new SKPoint(MathF.Ceiling(origin.X) - origin.X, MathF.Ceiling(origin.Y) - origin.Y);
            task = new Task<(SKImage, SKRectI)>(Paint);
        }

        public Picture Picture { get; }

        public float Scale { get; }

        /// <summary>Moves the picture by less than a pixel, so that its origin lies between two.</summary>
        public SKPoint Shift { get; }

        public bool IsDone => task.IsCompleted;

        public void Start(TaskScheduler threads)
        {
            if (task.Status == TaskStatus.Created)
                task.Start(threads);
        }

        /// <summary>The image and the part of it to keep.</summary>
        public (SKImage Image, SKRectI Part) Finish() => task.GetAwaiter().GetResult();

        public void Dispose() => _ = DisposeImage();

        private async Task DisposeImage() => (await task.ConfigureAwait(false)).Image.Dispose();

        private (SKImage, SKRectI) Paint()
        {
            using var surface = AtlasPage.MakeSurface((int)MathF.Ceiling(Picture.Size.X * Scale + Shift.X) + 2 * Gap, (int)MathF.Ceiling(Picture.Size.Y * Scale + Shift.Y) + 2 * Gap);
            var canvas = surface.Canvas;
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(Gap + Shift.X, Gap + Shift.Y);
            canvas.Scale(Scale);
            canvas.ClipRect(new SKRect(0, 0, Picture.Size.X, Picture.Size.Y));
            Picture.Paint(canvas);
            var image = surface.Snapshot();
            return (image, Picture.IsMostlyEmpty ? Visible(image) : image.Info.Rect);
        }

        /// <summary>The smallest part that holds every visible pixel, with the gap around it.</summary>
        private static SKRectI Visible(SKImage image)
        {
            using var pixels = image.PeekPixels();
            var bytes = pixels.GetPixelSpan();
            var (left, top, right, bottom) = (image.Width, image.Height, 0, 0);
            for (int y = Gap; y < image.Height - Gap; y++)
                for (int x = Gap; x < image.Width - Gap; x++)
                    if (bytes[y * pixels.RowBytes + x * 4 + 3] != 0)
                        (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
            return right == 0 ? new SKRectI(0, 0, 2 * Gap + 1, 2 * Gap + 1) : new SKRectI(left - Gap, top - Gap, right + Gap, bottom + Gap);
        }
    }
}
