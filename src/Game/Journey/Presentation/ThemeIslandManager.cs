using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The islands that the player builds up. Without their settings there are none.</summary>
public sealed class ThemeIslandManager : SingletonScript<ThemeIslandManager>
{
    public void Init() => RefreshNV();

    public void RefreshNV() { }

    public void OnResourceLoaded() { }

    /// <summary>Takes the player to the island to build there. With nothing to build it is over at once.</summary>
    public void ShowIslandBuilder() => OnBuildEndBackToGame();

    /// <summary>The player has built enough: the next round begins.</summary>
    public void OnBuildEndBackToGame() => Host.Current.Timers.Register(0.5f, () =>
    {
        GameEntry.Event.Fire(this, HideIslandEvent.Create());
        GameEntry.Event.Fire(this, HideHomePageEvent.Create());
        GameEntry.Event.Fire(this, StartNewGameEvent.Create());
    });
}
