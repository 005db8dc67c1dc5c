using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Journey;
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
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(160); // the first island costs 120
        ThemeIslandManager.Instance.ShowIslandBuilder();
        screen.Host.Run(1.5f);
        var sky = screen.Find("home_stage").Find("sky")!.Get<Image>();
        var firstSky = sky.Sprite;
        screen.Press(screen.Find("hold").ToWorld(default));
        for (int frames = 0; frames < 3000 && ThemeIslandManager.Instance.ItemHaveCount > 10; frames++)
            screen.Host.Step();
        Assert.Equal("Lighthouse Bay", screen.Find("island_name").Get<Label>().Text);
        Assert.Equal(0, screen.Find("bay").ToWorld(default).X, 1f);
        Assert.NotEqual(firstSky, sky.Sprite);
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
