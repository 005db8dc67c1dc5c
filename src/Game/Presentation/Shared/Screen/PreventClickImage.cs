using Lumaret.Core;

namespace Lumaret.Presentation.Shared;

/// <summary>Swallows all presses while the game runs a sequence that nobody may disturb, but never for long.</summary>
public sealed class PreventClickImage : Component
{
    private const float MostSeconds = 10;

    private readonly List<GameTimer> releases = [];

    /// <summary>Covers the screen and takes the presses.</summary>
    public required SceneObject PreventImage { get; set; }

    protected override void OnCreate()
    {
        Listen<PreventClickImageShowEvent>(OnShow);
        Listen<PreventClickImageHideEvent>(OnHide);
        PreventImage.Active = false;
    }

    protected override void OnDestroy() => CancelReleases();

    private void OnShow(object? sender, PreventClickImageShowEvent happened)
    {
        PreventImage.Active = true;
        Host.Pointers.LoseAll(); // a group that was pressed before could still be dropped
        // The first of several ends the wait for all of them.
        releases.Add(Host.Timers.Register(MostSeconds, Release));
    }

    private void OnHide(object? sender, PreventClickImageHideEvent happened) => Release();

    private void Release()
    {
        PreventImage.Active = false;
        CancelReleases();
    }

    private void CancelReleases()
    {
        foreach (var release in releases)
            release.Cancel();
        releases.Clear();
    }
}
