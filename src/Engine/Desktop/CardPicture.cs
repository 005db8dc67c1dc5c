using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Lumaret.Engine.Desktop;

/// <summary>Drawn by the graphics card, through OpenGL.</summary>
internal sealed unsafe class CardPicture : IWindowPicture
{
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* gl;
    private SKSurface? surface;

    private CardPicture(SDL_Window* window, SDL_GLContextState* gl, GRContext gpu)
    {
        this.window = window;
        this.gl = gl;
        Gpu = gpu;
        SDL_GL_SetSwapInterval(1);
    }

    public GRContext Gpu { get; }

    public SKSurface Surface => surface!; // a window has a size from its start

    /// <param name="window">Made for OpenGL.</param>
    /// <param name="byCardOnly">Leaves an OpenGL alone that the CPU computes.</param>
    /// <returns>Null when there is none, or one that is too old.</returns>
    public static CardPicture? TryCreate(SDL_Window* window, bool byCardOnly)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl == null)
            return null;
        // X11 answers names that begin with egl by functions that crash.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        if (functions != null && !(byCardOnly && IsComputed()) && GRContext.CreateGl(functions) is { } gpu)
            return new CardPicture(window, gl, gpu);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public void Resize(int width, int height)
    {
        surface?.Dispose();
        using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, 0x8058 /* RGBA8 */));
        surface = SKSurface.Create(Gpu, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public void Show()
    {
        Gpu.Flush();
        SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        surface?.Dispose();
        Gpu.Dispose();
        SDL_GL_DestroyContext(gl);
    }

    /// <summary>Virtual machines often have a card without 3D.</summary>
    private static bool IsComputed()
    {
        const int Renderer = 0x1F01;
        var getText = (delegate* unmanaged<int, nint>)SDL_GL_GetProcAddress("glGetString");
        return Marshal.PtrToStringUTF8(getText(Renderer)) is { } name && (name.StartsWith("llvmpipe") || name.StartsWith("softpipe"));
    }
}
