/*
 * Runs the game without a window and measures what a resting frame costs: bytes allocated on the
 * current thread, and scene objects left behind by mode changes. Show steps the host and then
 * draws, so both halves of a frame are measured, while Count walks the scene tree. The readings
 * begin only after a stretch of warm-up, since what is made once would otherwise count as a cost
 * of each frame.
 */
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;
using SkiaSharp;

namespace Lumaret.Tests;

public class SteadyFrameTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_round_at_rest_allocates_nothing_even_while_sparks_fly(bool isDrawnInMemory)
    {
        const int width = 135, height = 240; // more pixels only take longer
        using var host = new HeadlessHost(LumaretGame.Setup with { Width = width, Height = height });
        LumaretGame.Start(host);
        using var surface = isDrawnInMemory
            ? SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888))
            : SKSurface.CreateNull(width, height);
        Show(host, surface, 180);
        var burst = host.Root.AddChild("burst").Add<Particles>();
        burst.Effect = host.Assets.Get<Effect>("new_best");
        burst.Play();
        // The burst runs for 30 frames before the first reading, which keeps what it allocates
        // once at its start out of the sum.
        Show(host, surface, 30);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(host, surface, 10);
        // The counter never falls when garbage is collected, so the difference is all that the ten
        // frames allocated.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        // Had the burst ended or the procedure changed, the zero above would say nothing about
        // sparks over a resting round.
        Assert.True(burst.IsPlaying);
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
    }

    [Theory]
    [InlineData(7)]  // apples hop
    [InlineData(21)] // gems twinkle
    public void A_level_at_rest_allocates_only_when_something_begins_to_move(int level)
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        using var surface = SKSurface.CreateNull(540, 960);
        ClassicHand.Start(host).EnterLevel(level);
        Show(host, surface, 300);
        int frames = 0;
        for (int i = 0; i < 120; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            Show(host, surface, 1);
            // Frames are counted, not bytes: a frame that allocates much weighs no more than one
            // that allocates little.
            if (GC.GetAllocatedBytesForCurrentThread() > before)
                frames++;
        }
        Assert.InRange(frames, 0, 4);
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
            // Only odd turns end in the common mode, so each entry follows a full trip there and
            // back, six in all.
            if (i % 2 == 1)
                counts.Add(Count(host.Root));
        }
        // The first trip is left out because it may create what is then kept. One object lost on
        // each trip would make the last count 4 higher than the second.
        Assert.Equal(counts[1], counts[^1]);
    }

    private static void Show(HeadlessHost host, SKSurface surface, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            host.Step();
            host.Painter.Draw(surface);
        }
    }

    private static int Count(SceneObject item) => 1 + item.Children.Sum(Count);
}
