using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Journey.Presentation;

/// <summary>The sky with its islands, and over it either the home page or what one builds with.</summary>
public sealed class HomeStage : Component
{
    private const float FadeSeconds = 0.3f, MostSecondsToWait = 3;

    private bool isShown, hasBoard;
    private Routine? leaving;

    public required CanvasGroup Group { get; set; }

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
        Page.Show();
    }

    /// <summary>The game goes on. What is seen here stays until there is a board beneath.</summary>
    public void Leave()
    {
        if (!isShown)
            return;
        isShown = hasBoard = false;
        leaving = Run(LeaveForBoard());
    }

    protected override void OnCreate()
    {
        // A new round, one that goes on, a level: each begins in its own way.
        Listen<GameStartAnimatorStartEvent>((_, _) => hasBoard = true);
        Listen<GameStartEvent>((_, _) => hasBoard = true);
        Listen<ChessBlockInitEvent>((_, _) => hasBoard = true);
        Islands.Changed += () => IslandName.Text = Islands.Name;
    }

    private IEnumerator<Wait> LeaveForBoard()
    {
        double since = Time.Now;
        yield return Wait.Until(() => (hasBoard && Host.Atlas.Waiting == 0) || Time.Now - since > MostSecondsToWait);
        Group.Touchable = false;
        Group.FadeTo(0, FadeSeconds).Eased(Ease.InQuad).OnComplete(() => Object.Active = Page.Object.Active = false);
    }
}
