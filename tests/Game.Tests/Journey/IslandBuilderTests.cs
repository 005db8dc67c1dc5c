/*
 * Checks the island builder on the classic screen: what is seen when one island is finished and
 * the next begins, how building runs by itself, and how the home page replaces it. Each test first
 * gives HammerCoinManager some waiting hammers, then has ThemeIslandManager show the builder, and
 * lets the host run before it looks at the scene or the recorded sounds.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Journey;

public sealed class IslandBuilderTests
{
    [Fact]
    public void After_a_complete_island_the_next_one_comes_into_sight_under_its_own_sky()
    {
        using var screen = new ClassicScreen();
        // After the first island 40 hammers are left over for the second.
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(160); // the first island costs 120
        ThemeIslandManager.Instance.ShowIslandBuilder();
        screen.Host.Run(1.5f);
        var sky = screen.Find("home_stage").Find("sky")!.Get<Image>();
        var firstSky = sky.Sprite;
        screen.Press(screen.Find("hold").ToWorld(default));
        // Stops with some hammers still in hand, so that the button has a count to show. The limit
        // of 3000 frames ends the test if building stalls.
        for (int frames = 0; frames < 3000 && ThemeIslandManager.Instance.ItemHaveCount > 10; frames++)
            screen.Host.Step();
        Assert.Equal($"x{ThemeIslandManager.Instance.ItemHaveCount}", screen.Find("hold").Get<IslandBuildButton>().CountText.Text);
        Assert.Equal("Lighthouse Bay", screen.Find("island_name").Get<Label>().Text);
        Assert.Equal(0, screen.Find("bay").ToWorld(default).X, 1f);
        Assert.NotEqual(firstSky, sky.Sprite);
    }

    [Fact]
    public void A_game_that_builds_by_itself_waits_for_the_island_and_is_silent_until_the_home_page_comes()
    {
        using var screen = new ClassicScreen();
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.BUILD_TOPIC, "build_auto", """{"build_auto": true}""");
        // The setting was changed after the manager had started, so it has to be read again.
        ThemeIslandManager.Instance.RefreshNV();
        screen.Host.Sounds.Clear();
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(40);
        ThemeIslandManager.Instance.ShowIslandBuilder();
        screen.Host.Run(0.9f);
        // Nothing may be spent before the island has arrived. One second later some hammers must
        // be gone, but not all.
        Assert.Equal(40, ThemeIslandManager.Instance.ItemHaveCount);
        screen.Host.Run(1);
        Assert.InRange(ThemeIslandManager.Instance.ItemHaveCount, 1, 39);
        Assert.DoesNotContain("island_meadow", screen.Host.Sounds);
        // Building has been going on in silence, and the island's sound must come with this event.
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        screen.Host.Run(0.2f);
        Assert.Contains("island_meadow", screen.Host.Sounds);
    }

    [Fact]
    public void The_home_page_takes_the_builders_place()
    {
        using var screen = new ClassicScreen();
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(40);
        ThemeIslandManager.Instance.ShowIslandBuilder();
        screen.Host.Run(1.5f);
        Assert.True(screen.Find("builder").IsActiveInTree);
        GameEntry.Event.Fire(this, ShowHomePageEvent.Create());
        screen.Host.Run(1.5f);
        Assert.False(screen.Find("builder").IsActiveInTree);
    }
}
