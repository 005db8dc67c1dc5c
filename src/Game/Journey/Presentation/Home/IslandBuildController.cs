/*
 * Spends hammers on the current building and shows the result with a delay. In OnUpdate, Build has
 * the rules settle a step at once and Throw sends a hammer with the progress reached; when it
 * lands, Arrive passes that on to wanted, and Rise draws the colours after it. A step that
 * completes a building sets isFeast, which holds back further building until Celebrate is through.
 * Celebrate also leads on to the next island and takes up the next building.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>
/// The player builds: hammers stream from the button into the island for as long as he holds it. What they do is settled and
/// saved when they leave his hand, and seen when they arrive.
/// </summary>
public sealed class IslandBuildController : Component
{
    private const float Zoom = 1.15f, TitleRise = 92, RisingPerSecond = 9;
    private const float FlightSeconds = 0.42f, SecondsUntilAuto = 1, SecondsUntilHint = 3;

    private BuildingMono? building;
    /// <summary>
    /// What is drawn, and what landed hammers have reached. The rules are ahead of both while
    /// hammers fly.
    /// </summary>
    private float shown, wanted; // the building's progress
    private float openSeconds, idleSeconds;
    private int hammersInAir;
    /// <summary>
    /// canBuild is the last answer of the rules, isFeast lasts from the completing step to the end
    /// of its celebration, and isBuilt tells whether the latest step completed a building.
    /// </summary>
    private bool isOpen, canBuild, isFeast, isBuilt;

    /// <summary>Set while a complete island has not been celebrated yet; to be called then.</summary>
    public Action? AfterFeast { get; set; }

    public required IslandPages Islands { get; set; }

    public required IslandBuildButton Button { get; set; }

    /// <summary>How far the island is.</summary>
    public required DoubleImageAddSlider Slider { get; set; }

    /// <summary>The island's name, which makes room.</summary>
    public required SceneObject Title { get; set; }

    /// <summary>Asks the player to hold the button.</summary>
    public required SceneObject Hint { get; set; }

    public required Animator Animator { get; set; }

    public required Template Hammer { get; set; }

    /// <summary>Bursts around a building that is done.</summary>
    public required Particles Built { get; set; }

    private static ThemeIslandManager Rules => ThemeIslandManager.Instance;

    public void Open()
    {
        Object.Active = isOpen = canBuild = true;
        (isFeast, hammersInAir, openSeconds, idleSeconds) = (false, 0, 0, 0);
        Animator.Play("open");
        Islands.Group.Touchable = false; // what hammers go into stays in sight
        ComeNear(Zoom, TitleRise, 0.5f);
        Button.ShowCount(Rules.ItemHaveCount, Rules.ItemHaveCountMax);
        Slider.SetValue(Rules.GetCurIslandProgress());
        Hint.Active = Rules.IsGuidanceDue();
        TakeBuilding();
    }

    public void Close()
    {
        if (!isOpen)
            return;
        isOpen = false;
        Islands.Group.Touchable = true;
        ComeNear(1, 0, 0.4f);
        // Asks isOpen only at the end of the animation, so a builder that was opened again
        // meanwhile stays.
        Animator.Play("close", onComplete: () => Object.Active = isOpen);
    }

    protected override void OnCreate()
    {
        Rules.OnBuildingComplete += OnBuildingComplete;
        Button.Pressed += () =>
        {
            Hint.Active = false;
            Rules.SetIslandGuidance();
        };
    }

    /// <summary>
    /// The rules are shared and would otherwise go on calling a destroyed component.
    /// </summary>
    protected override void OnDestroy() => Rules.OnBuildingComplete -= OnBuildingComplete;

    protected override void OnUpdate()
    {
        // Stands before the return, so that the colours go on rising during a feast and while the
        // builder closes.
        Rise();
        openSeconds += Time.Delta;
        if (!isOpen || !canBuild || isFeast || (Rules.IsAutoBuildIsland && openSeconds < SecondsUntilAuto))
            return;
        int hammers = Rules.ItemHaveCount;
        // With hammers left, holding the button builds. With none, the step waits until the last
        // one has landed: with two in the air nothing is built, with zero Build(0) lets the rules
        // say whether there is more to do.
        if (hammers > 0 ? Button.IsHeld : hammersInAir == 0)
            Build(hammers);
        else if ((idleSeconds += Time.Delta) > SecondsUntilHint)
            Hint.Active = hammers > 0;
    }

    private void ComeNear(float zoom, float titleRise, float seconds)
    {
        Islands.Object.StopTweens();
        Islands.Object.ScaleTo(zoom, seconds);
        Title.StopTweens();
        Title.MoveYTo(titleRise, seconds);
    }

    private void OnBuildingComplete(int number) => isBuilt = true;

    private void Build(int hammers)
    {
        idleSeconds = 0;
        // Cleared just before the rules are called, so that it speaks of this step alone.
        isBuilt = false;
        canBuild = Rules.AddBuildingProcess(); // without a hammer the visit is over in a moment
        // Set when the step is settled, not when its hammer lands; otherwise hammers would be
        // spent on the next building while this one is still being finished.
        isFeast = isBuilt;
        if (Rules.ItemHaveCount < hammers)
            Button.ShowCount(Rules.ItemHaveCount, Rules.ItemHaveCountMax);
        // A completed building is given 1 instead of the rules' current progress, and it is this 1
        // that makes Arrive start the celebration.
        if (Rules.ItemHaveCount < hammers && building != null)
            Throw(building, isBuilt ? 1 : Rules.GetCurBuildingProcess());
        else if (isBuilt)
            Run(Celebrate()); // it has cost nothing, or cannot be seen
    }

    private void Throw(BuildingMono building, float progress)
    {
        hammersInAir++;
        var hammer = Hammer.Place(Object);
        // Aims at the height the colours will have reached: for a building 300 high and a progress
        // of 0.5, 150 above its foot.
        Vector2 from = Button.Object.ToWorld(new Vector2(-110, 20)), to = building.Object.ToWorld(new Vector2(0, building.Object.Size.Y * progress));
        // From -210 to 210, so that hammers spread to both sides. The path leaves by the full
        // amount and comes in from above by 0.4 of it, at most 84.
        float side = (float)(Host.EffectRandom.NextDouble() - 0.5) * 420;
        hammer.FlyAlong(Route.Bent(from, from + new Vector2(side, 260), to + new Vector2(side * 0.4f, 180), to), FlightSeconds)
            .Eased(Ease.InQuad).OnComplete(() => Arrive(hammer, progress));
    }

    private void Arrive(SceneObject hammer, float progress)
    {
        hammersInAir--;
        hammer.Get<Animator>().Play("hit", onComplete: hammer.Destroy);
        AudioManager.Instance.PlayBuildingHammerAudio(progress);
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.PickBlock));
        // Each hammer carries the progress of its own step, so the colours never run ahead of the
        // hammers that have landed.
        wanted = progress;
        Shake();
        if (progress >= 1)
            Run(Celebrate());
    }

    /// <summary>The colours rise evenly, not hammer by hammer.</summary>
    private void Rise()
    {
        if (building == null || shown >= wanted)
            return;
        // Covers a share of the rest that depends on the time passed, not on the frame rate: at 60
        // frames per second about 14% a frame. Such an approach never quite arrives, so the last
        // 0.002 are skipped.
        shown = wanted - shown < 0.002f ? wanted : float.Lerp(shown, wanted, 1 - MathF.Exp(-RisingPerSecond * Time.Delta));
        building.Show(shown);
        Islands.Bubble.Show(building, shown);
    }

    private void Shake()
    {
        // Hits come faster than a shake ends; one that falls into a running movement adds none of
        // its own.
        if (building == null || Host.Tweens.IsMoving(building.Object))
            return;
        Host.Tweens.Sequence(building.Object)
            .Then(building.Object.ScaleTo(new Vector2(1.02f, 0.97f), 0.05f))
            .Then(building.Object.ScaleTo(new Vector2(0.99f, 1.02f), 0.07f))
            .Then(building.Object.ScaleTo(1, 0.07f));
    }

    private IEnumerator<Wait> Celebrate()
    {
        if (building is { } done)
        {
            // Skips what Rise has still to do, so that the building is complete when it jumps.
            shown = wanted = 1;
            done.Show(1);
            Islands.Bubble.Object.Active = false;
            Jump(done.Object);
            Built.Object.Position = Object.FromWorld(done.Object.ToWorld(new Vector2(0, done.Object.Size.Y / 2)));
            Built.Play();
        }
        // While AfterFeast is set the island is complete, so the bar fills up instead of asking
        // the rules.
        Slider.DOValue(AfterFeast != null ? 1 : Rules.GetCurIslandProgress(), 0.4f);
        AudioManager.Instance.PlayBuildingDoneAudio();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.NewRecord));
        yield return Wait.Seconds(1);
        // Looked at only after the second of waiting, so a callback that HomeLayer sets in that
        // time still counts.
        if (AfterFeast is { } goOn)
        {
            const float secondsWithoutBar = 1, feastSeconds = 3, secondsToNext = 1.2f;
            // Cleared at once, so that an island is celebrated only once; goOn keeps the call for
            // later.
            AfterFeast = null;
            Animator.Play("feast");
            AudioManager.Instance.PlayNewBestScoreAudio();
            yield return Wait.Seconds(secondsWithoutBar);
            Slider.SetValue(Rules.GetCurIslandProgress()); // of the next
            Islands.PrepareNext();
            yield return Wait.Seconds(feastSeconds - secondsWithoutBar);
            goOn();
            yield return Wait.Seconds(secondsToNext);
        }
        // Must come before TakeBuilding, which reads the building from the pages.
        Islands.Refresh();
        TakeBuilding();
        if (building != null)
            Jump(building.Object);
        // From here on OnUpdate may build again.
        isFeast = false;
    }

    private void TakeBuilding()
    {
        // May be null. Then nothing is thrown or drawn, and Build goes straight to the
        // celebration.
        building = Islands.Current?.CurrentBuilding;
        shown = wanted = Rules.GetCurBuildingProcess();
    }

    private void Jump(SceneObject item)
    {
        // A shake may still be running; without the stop and the reset the jump would begin from a
        // squeezed shape. The moves of 26 up and down cancel out.
        item.StopTweens();
        item.Scale = Vector2.One;
        Host.Tweens.Sequence(item)
            .Then(item.ScaleTo(new Vector2(1.05f, 0.9f), 0.13f))
            .Then(item.ScaleTo(new Vector2(0.97f, 1.05f), 0.17f)).With(item.MoveBy(new Vector2(0, 26), 0.17f).Eased(Ease.OutQuad))
            .Then(item.ScaleTo(new Vector2(1.02f, 0.98f), 0.17f)).With(item.MoveBy(new Vector2(0, -26), 0.17f).Eased(Ease.InQuad))
            .Then(item.ScaleTo(1, 0.2f));
    }
}
