/*
 * Presents what a level asks for and then sends it flying to the top bar. OnOpen gathers one
 * arrival for the points or for each goal and starts Present, which times the clips, launches the
 * flights and closes the form. OnClose lands every arrival before it calls back, so the places in
 * the top bar are showing when the level begins, even if a flight was cut short.
 */
using System.Globalization;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <param name="OnClose">Called once, when the goals are in their places and the level can be played.</param>
public sealed record JourneyLevelTipFormData(JLevelData Level, Action OnClose);

/// <summary>The banner that begins a level: it names what the level asks for, which then flies to its places in the top bar.</summary>
public sealed class JourneyLevelTipForm : UGuiForm
{
    private const float FrameSeconds = 0.0333f, CloseSeconds = 0.25f, FlightSeconds = 0.5f, RestSeconds = 0.6f;

    private static readonly Vector2 Bend = new(350, -550);

    /// <summary>
    /// Filled by ShowGoals on opening and emptied by OnClose, so nothing is carried over to the
    /// next level.
    /// </summary>
    private readonly List<Arrival> arrivals = [];
    private Action? onClose;

    /// <summary>Moves the banner and the darkness behind it.</summary>
    public required ClipPlayer FadeAnimator { get; set; }

    public required JHardLevelMono HardLevel { get; set; }

    public required Label TitleText { get; set; }

    public required JGoalRow Goals { get; set; }

    /// <summary>The points of a level that asks for points.</summary>
    public required ClipPlayer ScoreItem { get; set; }

    public required Label ScoreText { get; set; }

    protected override void OnInit(object? userData)
    {
        HasBaseFade = false;
        base.OnInit(userData);
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        var (level, callback) = userData as JourneyLevelTipFormData ?? throw new ArgumentException("The banner needs a level.", nameof(userData));
        onClose = callback;
        TitleText.Text = $"Level {level.CurLevel + 1}";
        HardLevel.UpdateHardLevelInfo(level.CurHardLevelType);
        ShowGoals(level);
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ButtonClick));
        AudioManager.Instance.PlayJourneyLevelTipAudio();
        Run(Present());
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Landing twice does no harm, as it only sets the same states again; this also covers what
        // had no flight.
        foreach (var arrival in arrivals)
            arrival.Land();
        arrivals.Clear();
        // The field is emptied before the call, so a second close finds nothing to call, and a
        // callback that opens the form again does not lose its own.
        var callback = onClose;
        onClose = null;
        if (!isShutdown)
            callback?.Invoke();
    }

    private void ShowGoals(JLevelData level)
    {
        bool isScore = level.CurMode == JLevelMode.Score;
        Goals.Show(isScore ? [] : level.CurCollectSetting);
        ScoreText.Text = level.CurNeedScore.ToString(CultureInfo.InvariantCulture);
        // The flight of an earlier level has carried it away from its place in the banner.
        ScoreItem.Object.Position = default;
        if (isScore)
            arrivals.Add(new Arrival(ScoreItem, "score_item", static top => top.Score.Target));
        foreach (var goal in Goals.Goals)
            arrivals.Add(new Arrival(goal.Animator, "item", top => top.GetCollectItemTransform(goal.ItemId)));
        // Hidden for a level with goals too, where it is not among the arrivals; Present shows
        // only those that are.
        ScoreItem.Object.Active = false;
        foreach (var arrival in arrivals)
            arrival.Item.Active = false;
    }

    private IEnumerator<Wait> Present()
    {
        FadeAnimator.Play("JourneyCollect_open");
        yield return Wait.Seconds(4 * FrameSeconds);
        foreach (var arrival in arrivals)
        {
            arrival.Item.Active = true;
            arrival.Play("appear");
            yield return Wait.Seconds(FrameSeconds);
        }
        // Each further arrival adds a frame: with three it is 32 frames, about 1.07 seconds.
        yield return Wait.Seconds((29 + arrivals.Count) * FrameSeconds); // time to read
        FadeAnimator.Play("JourneyCollect_close");
        foreach (var arrival in arrivals)
            arrival.Play("close");
        yield return Wait.Seconds(CloseSeconds);
        // The flights start one frame apart, and the wait after the loop counts from the last
        // start.
        foreach (var arrival in arrivals)
        {
            Fly(arrival);
            yield return Wait.Frame;
        }
        yield return Wait.Seconds(FlightSeconds);
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ButtonClick));
        yield return Wait.Seconds(RestSeconds);
        Close(ignoreFade: true);
    }

    /// <summary>What has no place in the top bar stays where it is.</summary>
    private void Fly(Arrival arrival)
    {
        // Looked up only now, so it follows the top bar as it is at the start of the flight.
        if (arrival.End is not { } place)
            return;
        // Both inner points lie two thirds of the way towards one shared bend. From (0, 0) to (0,
        // 600) the bend is (350, -550), and the points are about (233, -367) and (233, -167).
        Vector2 start = arrival.Item.ToWorld(default), end = place.ToWorld(default), bend = start + Bend;
        arrival.Play("close_fly");
        arrival.Item.FlyAlong(Route.Bent(start, Vector2.Lerp(start, bend, 2 / 3f), Vector2.Lerp(end, bend, 2 / 3f), end), FlightSeconds).Eased(Ease.InQuad).OnComplete(() =>
        {
            AudioManager.Instance.PlayJourneyCollectToTopAudio();
            arrival.Land();
        });
    }

    /// <summary>One thing that the level asks for.</summary>
    /// <param name="FindEnd">Gives its place in the top bar.</param>
    private sealed record Arrival(ClipPlayer Animator, string Clips, Func<JTopController, SceneObject?> FindEnd)
    {
        public SceneObject Item => Animator.Object;

        /// <summary>
        /// Null when there is no top bar, or when it has no place for this goal.
        /// </summary>
        public SceneObject? End => JTopController.Instance is { } top ? FindEnd(top) : null;

        public void Play(string clip) => Animator.Play($"{Clips}_{clip}");

        public void Land()
        {
            // Ends a flight that is still under way when the form closes early.
            Item.StopTweens();
            Item.Active = false;
            if (End is { } place)
                place.Active = true;
        }
    }
}
