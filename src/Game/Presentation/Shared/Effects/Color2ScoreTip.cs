using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Points that rise from where they were won.</summary>
public sealed class Color2ScoreTip : AutoInstanceEffectBase
{
    private const float Seconds = 1;

    public required Animator ScoreAnimation { get; set; }

    public required Label ScoreNormal { get; set; }

    /// <summary>Whether a plus marks points in a streak, rather than those for lines.</summary>
    public bool MarksStreak { get; set; }

    /// <summary>Lies behind points with a plus, for a look that has such a plate.</summary>
    public SceneObject? PlusPlate { get; set; }

    /// <summary>Lies behind those without.</summary>
    public SceneObject? PlainPlate { get; set; }

    public static string GetScoreString(int score, int clearLineCount) =>
        $"{(clearLineCount >= 1 ? "+" : "")}{score}";

    public override void ShowEffect(EffectDataBase? data)
    {
        if (data is not ScoreEffectData points)
        {
            Logging.LogError($"Points cannot be shown with {data}");
            return;
        }
        Object.Active = false;
        Host.Tweens.Sequence(this)
            .Wait(points.Delay)
            .Call(() =>
            {
                int marked = MarksStreak ? points.CurStreakNum : points.ClearLineCount;
                ScoreNormal.Text = GetScoreString(points.Score, marked);
                PlusPlate?.Active = marked > 0;
                PlainPlate?.Active = marked <= 0;
                Object.Position = points.LocalPosition;
                Object.Active = true;
                ScoreAnimation.Play("show");
            })
            .Wait(Seconds)
            .Call(() => Object.Active = false);
    }
}
