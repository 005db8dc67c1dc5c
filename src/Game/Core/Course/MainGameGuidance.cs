/*
 * Leads the player through the tutorial: GuidanceStart builds the loop and asks for the view, and
 * the loop begins to play only when the view reports that it has loaded.
 */
using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>The tutorial, played on the classic game's data.</summary>
public sealed class MainGameGuidance
{
    private MainGameGuidanceLoop? loop;
    private bool isGaming;

    /// <param name="onGuidanceComplete">Called when the player has finished or skipped it.</param>
    public void GuidanceStart(GameData data, IReadOnlyList<IRoundCompanion> companions, Action onGuidanceComplete)
    {
        loop = new MainGameGuidanceLoop(data, companions, onGuidanceComplete);
        // Listens before the start is announced, so that an answer given at once is not missed.
        GameEntry.Event.Subscribe<UILoadEndEvent>(OnInitUIEnd);
        loop.OnEnterClassic();
        GameEntry.Event.Fire(this, UILoadStartEvent.Create());
    }

    public void Release()
    {
        GameEntry.Event.Unsubscribe<UILoadEndEvent>(OnInitUIEnd);
        loop?.Release();
    }

    private void OnInitUIEnd(object? sender, UILoadEndEvent happened)
    {
        // Only the first load starts the loop.
        if (isGaming)
            return;
        isGaming = true;
        loop?.StartGame();
    }
}
