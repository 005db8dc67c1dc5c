/*
 * Shows how far the player has come in a series and leads on to the next. ShowSeries hides all
 * parts and then picks a view: ShowWay while the series runs, Finish for a win that the line has
 * not yet reached, ShowEnd for a series that is over otherwise. Map.ShownLevel keeps where the
 * line last stood, so only the way gained since then is drawn. The continue button runs GoOn,
 * which moves the map to the next series and calls ShowSeries again.
 */
using System.Numerics;
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The way through a series of levels as a line on a chart of stars. At its end the player wins a drawing for his album.</summary>
public sealed class JourneyMapForm : UGuiForm
{
    private const int LevelsBetweenStops = 3; // the line goes on at every third level
    private const float WholeLineSeconds = 8;
    private const float SecondsBetweenSteps = 1;

    private ClipPlayer[] stars = [];
    /// <summary>
    /// Taken once before any flight, so ShowSeries can bring the drawing back from the album.
    /// </summary>
    private Vector2 drawingPlace;

    public required Button BackButton { get; set; }

    public required Button SouvenirButton { get; set; }

    public required Button StartButton { get; set; }

    public required Button ContinueButton { get; set; }

    public required Label CurrLevelText { get; set; }

    public required Label MaxLevelText { get; set; }

    public required MapLine MapLine { get; set; }

    public required SceneObject MapStarRoot { get; set; }

    /// <summary>The drawing, which "Finish" lets appear and "Zoom" bring nearer.</summary>
    public required ClipPlayer MapCollection { get; set; }

    public required Image MapDrawing { get; set; }

    public required SceneObject CompleteText { get; set; }

    public required SceneObject EndedText { get; set; }

    private static JourneyMap Map => JourneyMap.Instance;

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        // GoOn shuffles this array in place, so its order means nothing.
        stars = [.. MapStarRoot.AllBelow<ClipPlayer>()];
        drawingPlace = MapDrawing.Object.Position;
        BackButton.Clicked += () => LeaveFor(GameMode.Common);
        StartButton.Clicked += () => LeaveFor(GameMode.Journey);
        SouvenirButton.Clicked += OnSouvenirButtonClicked;
        ContinueButton.Clicked += OnContinueButtonClicked;
    }

    protected override void OnOpen(object? userData)
    {
        base.OnOpen(userData);
        AppLovinMediationAdapter.Instance.HideBanner();
        ShowSeries();
        foreach (var star in stars)
        {
            star.Object.Active = true;
            Run(Twinkle(star));
        }
    }

    protected override void OnClose(bool isShutdown)
    {
        base.OnClose(isShutdown);
        // Stops the twinkling as well as Finish or GoOn halfway, which would otherwise change
        // parts of a closed form.
        Host.Routines.StopAll(this);
        AppLovinMediationAdapter.Instance.ReShowBanner();
    }

    private void ShowSeries()
    {
        // Each view turns on only what it needs and relies on the rest being off.
        foreach (var part in new[] { StartButton.Object, ContinueButton.Object, MaxLevelText.Object, MapCollection.Object, CompleteText, EndedText, MapLine.Object })
            part.Active = false;
        CurrLevelText.Text = "";
        if (Map.Series is not { } series)
        {
            Logging.LogWarning("JourneyMapCfg Is Null!");
            return;
        }
        MapDrawing.Object.Position = drawingPlace;
        MapDrawing.Sprite = JourneySouvenirItemUIController.GetIcon(Map.GetSouvenir(series.Id));
        MapLine.Object.Active = true;
        // Starts where the player last saw it; the cast keeps the fraction, so 6 of 20 gives 0.3.
        MapLine.Progress = (float)Map.ShownLevel / series.MaxLevelNumber;
        if (!Map.IsOver)
            ShowWay(series);
        else if (Map.IsWon && Map.ShownLevel < series.MaxLevelNumber)
            Run(Finish(series));
        else
            ShowEnd(series);
    }

    private void ShowWay(DRJourney series)
    {
        int number = JourneyManager.Instance.GetCurLevelNameId();
        JourneyManager.Instance.GetCurLevelProgress(out int level, out _);
        CurrLevelText.Text = $"LEVEL {number}";
        // Turns the place within the series into the running number of its last level: at level
        // 45, the fifth of 20, it is 45 - 5 + 20 = 60.
        MaxLevelText.Text = $"Complete <color=#F6FF00>level {number - level + series.MaxLevelNumber}</color> to claim the drawing.";
        MaxLevelText.Object.Active = StartButton.Object.Active = true;
        // Whole-number division rounds the levels already done down to a stop: at level 8 it is 7
        // / 3 = 2, so the line ends at 6, and for levels 1 to 3 it stays at 0.
        DrawLine(series, (level - 1) / LevelsBetweenStops * LevelsBetweenStops);
    }

    private void DrawLine(DRJourney series, int level, Action? onEnd = null)
    {
        MapLine.DrawLine((float)Map.ShownLevel / series.MaxLevelNumber, (float)level / series.MaxLevelNumber, WholeLineSeconds, onEnd);
        // Set after the old value has served as the start, but without waiting for the line to
        // arrive. A form closed during Finish therefore opens with ShowEnd next time.
        Map.ShownLevel = level;
    }

    /// <summary>The series has been won since the player looked last.</summary>
    private IEnumerator<Wait> Finish(DRJourney series)
    {
        bool isDrawn = false;
        DrawLine(series, series.MaxLevelNumber, () => isDrawn = true);
        // The length of the drawing is left to the line, whose callback sets the flag.
        yield return Wait.Until(() => isDrawn);
        MapCollection.Object.Active = true;
        MapCollection.Play("Finish");
        MapLine.Object.Active = false;
        AudioManager.Instance.PlayJourneyLevelCompleteAudio();
        yield return Wait.Seconds(SecondsBetweenSteps);
        CompleteText.Active = true;
        yield return Wait.Seconds(SecondsBetweenSteps);
        // Without a following series there is nowhere to go on to, and the button stays hidden.
        ContinueButton.Object.Active = series.NextJourneyId > 0;
    }

    private void ShowEnd(DRJourney series)
    {
        // A won series shows its drawing, one that ended unwon the line as far as it came.
        MapCollection.Object.Active = CompleteText.Active = Map.IsWon;
        MapLine.Object.Active = EndedText.Active = !Map.IsWon;
        ContinueButton.Object.Active = series.NextJourneyId > 0;
    }

    private void OnContinueButtonClicked()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        // A twinkle still waiting for its start would play "Idle" over the "Open" of its star, and
        // a second press would leave two GoOn routines running.
        Host.Routines.StopAll(this);
        Run(GoOn());
    }

    /// <summary>The drawing flies into the album, and the stars of the next series open.</summary>
    private IEnumerator<Wait> GoOn()
    {
        ContinueButton.Object.Active = CompleteText.Active = EndedText.Active = false;
        if (Map.IsWon)
        {
            MapCollection.Play("Zoom");
            yield return Wait.Seconds(SecondsBetweenSteps);
            MapDrawing.Object.FlyTo(SouvenirButton.Object.ToWorld(default), SecondsBetweenSteps);
            MapDrawing.Object.ScaleTo(0.1f, SecondsBetweenSteps);
            yield return Wait.Seconds(SecondsBetweenSteps);
            // Only the size is restored here; ShowSeries sets the position.
            MapDrawing.Object.Scale = Vector2.One;
        }
        // Comes after the flight, so the old drawing stays until it is in the album, and before
        // ShowSeries, which reads the new series.
        Map.GoOn();
        foreach (var star in stars)
            star.Object.Active = false;
        ShowSeries();
        Host.EffectRandom.Shuffle(stars);
        for (int i = 0; i < stars.Length; i++)
        {
            // The callback runs later and needs its own star; the loop's i is shared by all turns
            // and will have moved on.
            var star = stars[i];
            star.Object.Active = true;
            star.Play("Open", onComplete: () => star.Play("Idle"));
            // The pauses shrink as the stars open: 0.06 seconds after the first, 0.04 after the
            // one at index 20.
            yield return Wait.Seconds(0.06f - 0.001f * i);
        }
    }

    private IEnumerator<Wait> Twinkle(ClipPlayer star)
    {
        // A random start of up to 1.5 seconds keeps the stars out of step.
        yield return Wait.Seconds(1.5f * Host.EffectRandom.NextSingle());
        star.Play("Idle");
    }

    private void OnSouvenirButtonClicked()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        GameEntry.UI.OpenUIForm(UIFormId.JourneySouvenir);
    }

    private void LeaveFor(GameMode mode)
    {
        AudioManager.Instance.PlayButtonClickAudio();
        // No change is announced when the player is already in that mode; the form closes either
        // way.
        if (GameEntry.GameMode != mode)
            GameEntry.Event.Fire(this, GameModeChangeEvent.Create(mode));
        Close();
    }
}
