/*
 * Keeps the way into the journey in step with the player's data. Refresh rewrites the whole
 * button, on enabling and whenever levels have been set up anew. Beside it FollowEvent counts down
 * an event and refreshes only when the level configuration has changed. OnNewLevels adds a fade if
 * the player has been looking at the coming-soon panel.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Features;

namespace Lumaret.Journey.Presentation;

/// <summary>The way into the journey. It tells which level comes next and how hard it is, and of an event how long it lasts.</summary>
public sealed class AdventureButtonMono : Component
{
    private const float FadeSeconds = 0.5f;

    public required JHardLevelMono Look { get; set; }

    public required Label LevelText { get; set; }

    /// <summary>What is seen while there are levels.</summary>
    public required CanvasGroup LevelPanel { get; set; }

    public required SceneObject EventModePanel { get; set; }

    public required DoubleImageAddSlider Progress { get; set; }

    public required Label ProgressText { get; set; }

    public required Label LeftTimeText { get; set; }

    public required CanvasGroup ComingSoonPanel { get; set; }

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    protected override void OnCreate() => Listen<JourneyLevelInitEndEvent>((_, _) => OnNewLevels());

    protected override void OnEnable()
    {
        Refresh();
        Run(FollowEvent());
    }

    private void Refresh()
    {
        bool isOver = Player.IsJourneyLevelAllPassed;
        (ComingSoonPanel.Object.Active, LevelPanel.Object.Active, Object.Get<Button>().Interactable) = (isOver, !isOver, !isOver);
        var journey = JourneyManager.Instance;
        int level = journey.GetCurLevelNameId();
        // Once all levels are passed there is none to ask the type of, so the look is normal.
        Look.UpdateHardLevelInfo(isOver ? JourneyHardLevelType.Normal : JourneyHardLevelManager.Instance.GetLevelType(level));
        LevelText.Text = $"Level {level}";
        EventModePanel.Active = Player.IsJourneyEventMode;
        Progress.SetValue(journey.GetCurLevelProgress(out int done, out int count));
        ProgressText.Text = $"{done}/{count}";
    }

    /// <summary>Looks each second whether an event is over and another has begun.</summary>
    private IEnumerator<Wait> FollowEvent()
    {
        // Ends with the event mode; the next OnEnable starts it again.
        while (Player.IsJourneyEventMode)
        {
            if (JourneyManager.Instance.CheckChangeJourneyLevelConfig())
                Refresh();
            // Start plus duration less now: a seven-day event that began five days ago has two
            // days left.
            LeftTimeText.Text = TimeTools.GetTimeStrHM(Player.EventStartTime.AddDays(Player.EventDurationDays) - TimeTools.Now);
            yield return Wait.Seconds(1);
        }
    }

    private void OnNewLevels()
    {
        // Must be read before Refresh, which overwrites it.
        bool hasWaited = ComingSoonPanel.Object.Active;
        Refresh();
        if (!hasWaited || ComingSoonPanel.Object.Active)
            return;
        // Refresh has just switched the panel off; it comes back to fade out while the levels fade
        // in. At the end its alpha returns to 1, or it would be invisible the next time it is
        // needed.
        ComingSoonPanel.Object.Active = true;
        LevelPanel.Alpha = 0;
        LevelPanel.FadeTo(1, FadeSeconds);
        ComingSoonPanel.FadeTo(0, FadeSeconds).OnComplete(() => (ComingSoonPanel.Object.Active, ComingSoonPanel.Alpha) = (false, 1));
    }
}
