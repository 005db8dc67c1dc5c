using SkiaSharp;

namespace Lumaret.Engine.Desktop;

/// <summary>How what is drawn gets into a window.</summary>
internal interface IWindowPicture : IDisposable
{
    /// <summary>The graphics card that draws it, if one does.</summary>
    GRContext? Gpu { get; }

    /// <summary>What the next picture is drawn onto.</summary>
    SKSurface Surface { get; }

    void Resize(int width, int height);

    void Show();
}
