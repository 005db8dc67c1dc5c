using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using SkiaSharp;

namespace Lumaret.Tests;

public class AssetTests
{
    [Fact]
    public void Every_asset_of_the_game_can_be_read()
    {
        using var host = TestHost.Create();
        foreach (string name in host.Assets.Names("templates", ".xml"))
            host.Assets.Get<Template>(name).Place(host.Root);
        foreach (string name in host.Assets.Names("art", ".clip.json"))
            host.Assets.Get<FigureDrawing>(name);
        foreach (string name in host.Assets.Names("effects", ".json").Where(n => !n.EndsWith(".clip")))
            host.Assets.Get<Effect>(name);
        foreach (string name in host.Assets.Names("art", ".svg"))
            host.Assets.Get<Sprite>(name);
        host.Step();
        using var picture = host.Picture(); // draws all that was read
    }

    [Fact]
    public void A_steady_frame_allocates_nothing()
    {
        using var host = TestHost.Create();
        host.Assets.Get<Template>("scenes/Color2Scene").Place(host.Root);
        var burst = host.Root.AddChild("burst").Add<Particles>();
        burst.Effect = host.Assets.Get<Effect>("new_best");
        burst.Play();
        using var surface = SKSurface.CreateNull(540, 960);

        void Frame()
        {
            host.Step();
            host.Painter.Draw(surface.Canvas);
        }
        for (int i = 0; i < 60; i++) // also lets the tray's shapes come to rest
            Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frame();
        Assert.True(burst.IsPlaying);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
