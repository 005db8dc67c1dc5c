using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lumaret.Engine.Desktop;

/// <summary>
/// Drawn in memory by the CPU. It could compute OpenGL as well, but takes three times as long for that, and 100 MiB for a
/// compiler of shaders.
/// </summary>
internal sealed unsafe class MemoryPicture(SDL_Window* window) : IWindowPicture
{
    private SKSurface? surface;
    private SDL_Surface* pixels; // the same, for the window

    public GRContext? Gpu => null;

    public SKSurface Surface => surface!; // a window has a size from its start

    public void Resize(int width, int height)
    {
        Dispose();
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888));
        using var memory = surface.PeekPixels();
        pixels = SDL_CreateSurfaceFrom(width, height, SDL_PIXELFORMAT_RGBX32, memory.GetPixels(), memory.RowBytes);
    }

    public void Show()
    {
        SDL_BlitSurface(pixels, null, SDL_GetWindowSurface(window), null);
        SDL_UpdateWindowSurface(window);
    }

    public void Dispose()
    {
        SDL_DestroySurface(pixels);
        surface?.Dispose();
    }
}
