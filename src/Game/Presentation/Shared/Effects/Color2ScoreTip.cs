using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Points that rise from where they were won.</summary>
public sealed class Color2ScoreTip : AutoInstanceEffectBase
{
    private const float Seconds = 1;

    public required Animator ScoreAnimation { get; set; }

    public required Label ScoreNormal { get; set; }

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
                ScoreNormal.Text = GetScoreString(points.Score, points.ClearLineCount);
                Object.Position = points.LocalPosition;
                Object.Active = true;
                ScoreAnimation.Play("show");
            })
            .Wait(Seconds)
            .Call(() => Object.Active = false);
    }
}
