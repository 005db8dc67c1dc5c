using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Presentation.Old;

/// <summary>The score on a plank, which is a gilded one for a new best score, and a ribbon while a streak runs.</summary>
public sealed class OldTopUIMono : BaseTopUIMono
{
    public required SceneObject GroupNormal { get; set; }

    public required SceneObject GroupNewBest { get; set; }

    public required TopComboEffect Banner { get; set; }

    public override void SetScoreUI(int curUIScore, bool isNewHigh)
    {
        ShowPlank(isNewHigh);
        base.SetScoreUI(curUIScore, isNewHigh);
    }

    public override void InitScore(int curUIScore, int bestScore, bool isNewHigh)
    {
        ShowPlank(isNewHigh);
        ScoreText.SetScoreImmediately(curUIScore);
        BestScoreText.SetScoreImmediately(bestScore);
    }

    public override void InitTopComboState(int leftStreakStep, int curStreakNum)
    {
        if (leftStreakStep <= 0 || curStreakNum <= 0)
        {
            Banner.DisappearState();
            return;
        }
        Banner.ActiveState(curStreakNum);
        if (leftStreakStep == 1)
            Banner.SlowState();
    }

    public override void SetTopStreakState(int leftStreakStep, int curStreakNum)
    {
        if (leftStreakStep <= 0 || curStreakNum <= 0)
            Banner.DisappearState();
        else if (leftStreakStep == TopComboEffect.MostSteps)
            Banner.ActiveState(curStreakNum);
        else if (leftStreakStep == 1)
            Banner.SlowState();
    }

    public override void HideStreakEffect() => Banner.DisappearState();

    public override void ShowCrownCollected() { }

    private void ShowPlank(bool isNewHigh) => (GroupNormal.Active, GroupNewBest.Active) = (!isNewHigh, isNewHigh);
}

/// <summary>
/// A ribbon with the streak's number, in a finer cloth the higher that is, and red when the next placement has to clear a
/// line. As long as it hangs there, the board's frame is of brass.
/// </summary>
public sealed class TopComboEffect : Component
{
    private const string Warning = "red";

    /// <summary>The placements that a streak survives after a cleared line.</summary>
    public const int MostSteps = 3;

    private bool isShown;

    public required Animator Animator { get; set; }

    public required Image IdleBg { get; set; }

    public required Label ComboText { get; set; }

    public required Animator Frame { get; set; }

    /// <summary>The light that runs along the frame.</summary>
    public required Animator FrameLight { get; set; }

    /// <summary>Bursts when the streak grows.</summary>
    public required Particles ActiveBoom { get; set; }

    /// <summary>Glitters while the streak is safe.</summary>
    public required Particles IdleStar { get; set; }

    public required ComboToast Toast { get; set; }

    public void ActiveState(int curStreakNum)
    {
        string colour = ColourOf(curStreakNum);
        ComboText.Text = $"Combo x{curStreakNum}";
        IdleBg.Sprite = ClothOf(colour);
        ActiveBoom.Colour = IdleStar.Colour = colour;
        ActiveBoom.Play();
        IdleStar.Play();
        Animator.Play("show");
        Toast.ShowOnce();
        if (isShown)
            return;
        isShown = true;
        Frame.Play("frame_game_frame");
        FrameLight.Play("frame_shine");
    }

    /// <summary>The next placement has to clear a line.</summary>
    public void SlowState()
    {
        IdleBg.Sprite = ClothOf(Warning);
        IdleStar.Stop();
        Animator.Play("slow");
    }

    public void DisappearState()
    {
        if (!isShown)
            return;
        isShown = false;
        Toast.Fall();
        IdleStar.Stop();
        Animator.Play("hide");
        Frame.Play("frame_game_hide");
        FrameLight.Play("Init");
    }

    protected override void OnCreate()
    {
        foreach (string colour in (ReadOnlySpan<string>)[ColourOf(1), ColourOf(4), ColourOf(9), Warning])
            ClothOf(colour); // asked for now, it is there when the streak has grown
    }

    private static string ColourOf(int streak) => streak switch { <= 3 => "cyan", <= 8 => "purple", _ => "orange" };

    private Sprite ClothOf(string colour) => Host.Assets.Get<Sprite>($"old/banner:{colour}");
}
