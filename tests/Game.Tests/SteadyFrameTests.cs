using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Startup;
using SkiaSharp;

namespace Lumaret.Tests;

public class SteadyFrameTests
{
    [Fact]
    public void A_round_at_rest_allocates_nothing_even_while_sparks_fly()
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        LumaretGame.Start(host);
        using var surface = SKSurface.CreateNull(540, 960);
        Show(180);
        var burst = host.Root.AddChild("burst").Add<Particles>();
        burst.Effect = host.Assets.Get<Effect>("new_best");
        burst.Play();
        Show(30);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.True(burst.IsPlaying);
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);

        void Show(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                host.Step();
                host.Painter.Draw(surface.Canvas);
            }
        }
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
