using Lumaret.Core;
using Lumaret.Startup;
using SkiaSharp;

namespace Lumaret.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void A_round_at_rest_allocates_nothing()
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        LumaretGame.Start(host);
        using var surface = SKSurface.CreateNull(540, 960);
        long before = 0;
        for (int frame = 0; frame < 240; frame++)
        {
            if (frame == 180)
                before = GC.GetAllocatedBytesForCurrentThread();
            host.Step();
            host.Painter.Draw(surface.Canvas);
        }
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Changing_the_mode_again_and_again_leaves_nothing_behind()
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        LumaretGame.Start(host);
        host.Run(0.5f);
        host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        var counts = new List<int>();
        for (int i = 0; i < 12; i++)
        {
            ProcedureChangeGameMode.ChangeTo(i % 2 == 0 ? GameMode.Journey : GameMode.Common);
            host.Run(3);
            if (i % 2 == 1)
                counts.Add(Count(host.Root));
        }
        Assert.Equal(counts[1], counts[^1]);
    }

    private static int Count(SceneObject item) => 1 + item.Children.Sum(Count);
}
