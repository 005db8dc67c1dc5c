using System.Numerics;
using Lumaret.Engine.Drawing;

namespace Lumaret.Presentation.Shared;

/// <summary>How the design fits the window of this moment, for code that turns pixels into design units.</summary>
public sealed class Adapter : Singleton<Adapter>
{
    /// <summary>Width by height of full-screen backgrounds.</summary>
    private const float BackgroundAspect = 0.56787109375f;

    private readonly Screen screen = Host.Current.Screen;

    public float ScreenScale => screen.PixelSize.Y / screen.PixelSize.X;

    public float RealResolutionWidth => Screen.Design.X;

    /// <summary>The window's height when its width is that of the design.</summary>
    public float RealResolutionHeight => Screen.Design.X * ScreenScale;

    /// <summary>Design units for each pixel that a pointer moves.</summary>
    public float OnDragDelta => screen.UnitsPerPixel;

    /// <summary>How large a background must be to cover the window.</summary>
    public Vector2 BgSizeDelta => ScreenScale > Screen.Design.Y / Screen.Design.X
        ? new Vector2(RealResolutionHeight * BackgroundAspect, RealResolutionHeight)
        : new Vector2(RealResolutionWidth, RealResolutionWidth / BackgroundAspect);
}
