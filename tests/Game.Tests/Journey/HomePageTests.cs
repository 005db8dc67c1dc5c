/*
 * Runs the complete game headlessly from its home page and checks what a player keeps, sees and is
 * shown there. Start brings up a host past the guide, and every host of one test shares the folder
 * and the clock, so a later one continues from the save of an earlier one. The tests cover hammers
 * that survive a kill at any of twenty moments, the hint, the banner and a resting page that
 * allocates no memory.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Ads;
using SkiaSharp;

namespace Lumaret.Tests.Journey;

/// <summary>The whole game, from the page on which it begins for who knows it.</summary>
public sealed class HomePageTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly ReadingClock clock = new();

    /// <summary>
    /// Counts all hammers wherever they are, with every island taken as 120. One complete island, a
    /// quarter of the next and 6 waiting give 120 + 30 + 6 = 156. The managers are asked anew each
    /// time, so the sum is that of the running game.
    /// </summary>
    internal static int Hammers => ThemeIslandManager.Instance.GetCompleteIslandId().Count * 120
        + (int)MathF.Round(ThemeIslandManager.Instance.GetCurIslandProgress() * 120) + HammerCoinManager.Instance.GetWaitBuildCollectionCount();

    public void Dispose() => folder.Dispose();

    [Fact]
    public async Task Whenever_the_game_is_killed_each_hammer_of_a_round_is_built_in_or_waits()
    {
        const int earned = 36, moments = 20;
        using (var host = Start())
        {
            new ClassicHand(host).EnterClassic();
            // Four hammers come for each one collected, so 9 are added to earn 36.
            HammerCoinManager.Instance.AddClassicCollectCount(earned / 4);
            HammerCoinManager.Instance.ClassicGameOver();
            GameEntry.UI.OpenUIForm(UIFormId.CollectionGameOverForm, new GameOverFormData(2000, 900, 3, false));
            host.Run(3);
            for (int moment = 0; moment < moments; moment++)
            {
                // The way leads from the game over form to the builder, so the collect button is
                // tried first and the hammers are held once it is gone.
                if (host.Shown("collect") is { } button)
                    host.Click(button.ToWorld(default));
                else if (host.Shown("hold") is { } hammers)
                    host.Pointers.Press(0, hammers.ToWorld(default));
                host.Run(0.6f);
                await host.Store.Writing; // the disk keeps up with what is played
                // After the clock has moved on, one more step can start another write. It is
                // awaited too, so the copied file is complete.
                clock.Pass(TimeSpan.FromSeconds(3));
                host.Step();
                await host.Store.Writing;
                File.Copy(Path.Combine(folder.Path, Host.StoreFile), Path.Combine(folder.Path, $"{moment}.json"));
            }
        }
        for (int moment = 0; moment < moments; moment++)
        {
            // The copy must be in place before the start, as the game reads its save then. The
            // host of the round before is already disposed and no longer writes to it.
            File.Copy(Path.Combine(folder.Path, $"{moment}.json"), Path.Combine(folder.Path, Host.StoreFile), overwrite: true);
            using var next = Start();
            // A start builds in whatever was waiting, so all 36 must be found and none may still
            // wait.
            Assert.Equal((earned, 0), (Hammers, HammerCoinManager.Instance.GetWaitBuildCollectionCount()));
        }
    }

    [Theory]
    [InlineData("classic")]
    [InlineData("adventure")]
    public void The_hint_points_at_the_way_into_the_journey_wherever_that_lies(string first)
    {
        using var host = Start();
        host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "homepage_button", $"{{\"main_button\": \"{first}\"}}");
        GlobalPlayerData.LTData.IsJourneyOpen = true;
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        host.Run(0.5f);
        float button = host.Shown("adventure")!.ToWorld(default).X;
        // The main button takes the left side, so adventure lies right of the middle exactly when
        // classic comes first.
        Assert.Equal(first == "classic", button > 0);
        Assert.InRange(host.Shown("hint")!.Find("finger")!.ToWorld(default).X, button - 130, button + 130);
        Assert.True(host.Shown("hint_words")!.ToWorld(Vector2.UnitX).X > host.Shown("hint_words")!.ToWorld(default).X); // can be read
    }

    [Theory]
    [InlineData("classic")]
    [InlineData("adventure")]
    public void The_banner_is_out_of_sight_on_the_page_and_comes_back_with_the_game(string way)
    {
        using var host = Start();
        host.Single<RemoteConfiguration>().Set("Application.AppLovinUnit.Banner", """["b1"]""");
        var network = ScriptedAds.StartOn(host);
        GlobalPlayerData.LTData.IsJourneyOpen = GlobalPlayerData.LTData.HomePageGuidanceShowed = true;
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        host.Run(6);
        // The banner finishes loading while the page is open, the moment at which it could wrongly
        // appear.
        network.Tell(AdStep.Loaded, AdFormat.Banner, "b1");
        host.Run(0.1f);
        Assert.False(network.Banners["b1"]);
        host.Click(host.Shown(way)!.ToWorld(default));
        host.Run(2);
        Assert.True(network.Banners["b1"]);
        GameEntry.Procedure.ChangeState<ProcedureHomePage>();
        host.Run(1);
        Assert.False(network.Banners["b1"]);
    }

    [Fact]
    public void A_page_at_rest_allocates_nothing()
    {
        using var host = Start();
        using var surface = SKSurface.CreateNull(540, 960);
        // The first 240 frames let opening animations end and fill what is made once, so that only
        // the resting page is measured.
        Show(240);
        // Shows that the page is really there, and stands before the first reading so that its own
        // allocations are not counted.
        Assert.NotNull(host.Shown("classic"));
        long before = GC.GetAllocatedBytesForCurrentThread();
        Show(10);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Show(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                host.Step();
                host.Painter.Draw(surface);
            }
        }
    }

    private HeadlessHost Start()
    {
        // With the same folder and clock a second start sees the save and the time that the first
        // one left.
        var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 3, Clock = clock });
        LumaretGame.Start(host);
        // The highest guide level makes this a player who has finished the guide.
        host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        host.Run(0.7f);
        return host;
    }
}
