using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Journey.Presentation;

/// <summary>The sky with its islands, and over it either the home page or what one builds with.</summary>
public sealed class HomeStage : Component
{
    private const float FadeSeconds = 0.3f, SkyFadeSeconds = 0.8f, MostSecondsToWait = 3;

    private bool isShown, hasBoard;
    private Routine? leaving, dawning;

    public required CanvasGroup Group { get; set; }

    public required Image Sky { get; set; }

    /// <summary>Lies over the sky and becomes the next one.</summary>
    public required Image NextSky { get; set; }

    public required SceneObject Clouds { get; set; }

    public required IslandSoundManager Sounds { get; set; }

    /// <summary>The name of the island in sight.</summary>
    public required Label IslandName { get; set; }

    public required IslandPages Islands { get; set; }

    public required IslandBuildController Builder { get; set; }

    public required HomePageMono Page { get; set; }

    public void Show()
    {
        if (isShown)
            return;
        isShown = Group.Touchable = Object.Active = true;
        leaving?.Stop();
        Object.StopTweens();
        Group.FadeTo(1, FadeSeconds);
        Islands.Show();
    }

    public void ShowPage()
    {
        Show();
        Builder.Close();
        Page.Show();
        Sounds.IsSilent = false;
    }

    public void ShowBuilder()
    {
        Show();
        Page.Hide();
        Builder.Open();
        Sounds.IsSilent = ThemeIslandManager.Instance.IsAutoBuildIsland; // nobody has come to look at the island
    }

    /// <summary>The game goes on. What is seen here stays until there is a board beneath.</summary>
    public void Leave()
    {
        if (!isShown)
            return;
        isShown = hasBoard = false;
        Sounds.Play([]);
        leaving = Run(LeaveForBoard());
    }

    protected override void OnCreate()
    {
        // A new round, one that goes on, a level: each begins in its own way.
        Listen<GameStartAnimatorStartEvent>((_, _) => hasBoard = true);
        Listen<GameStartEvent>((_, _) => hasBoard = true);
        Listen<ChessBlockInitEvent>((_, _) => hasBoard = true);
        Islands.Changed += ShowIsland;
    }

    private void ShowIsland()
    {
        IslandName.Text = Islands.Name;
        if (Islands.Current?.Island is not { } island)
            return;
        Sounds.Play(island.Sounds);
        foreach (var cloud in Clouds.AllBelow<Image>())
            cloud.TintTo(island.Clouds, SkyFadeSeconds);
        dawning?.Stop();
        dawning = Run(Dawn(Host.Assets.Get<Sprite>(island.Sky)));
    }

    private IEnumerator<Wait> Dawn(Sprite sky)
    {
        Sky.Sprite ??= sky;
        NextSky.Object.Active = false;
        if (sky == Sky.Sprite)
            yield break;
        yield return Wait.Until(() => Host.Atlas.Waiting == 0); // it is large, and nothing must stand still for it
        NextSky.Object.Active = true;
        (NextSky.Sprite, NextSky.Tint) = (sky, NextSky.Tint.WithAlpha(0));
        NextSky.Object.StopTweens();
        NextSky.FadeTo(1, SkyFadeSeconds).OnComplete(() =>
        {
            Sky.Sprite = sky;
            NextSky.Object.Active = false;
        });
    }

    private IEnumerator<Wait> LeaveForBoard()
    {
        double since = Time.Now;
        yield return Wait.Until(() => (hasBoard && Host.Atlas.Waiting == 0) || Time.Now - since > MostSecondsToWait);
        Group.Touchable = false;
        Group.FadeTo(0, FadeSeconds).Eased(Ease.InQuad).OnComplete(() => Object.Active = Page.Object.Active = false);
    }
}
