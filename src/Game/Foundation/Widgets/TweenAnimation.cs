using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Foundation;

public enum TweenKind
{
    Move,
    Scale,
    Turn,
    Fade,
}

/// <summary>A movement that a template prepares and code starts by its id, see <see cref="DoTweenTools"/>.</summary>
public sealed class TweenAnimation : Component
{
    private Tween? tween;
    private Action? completed;

    public string Id { get; set; } = "";

    public TweenKind Kind { get; set; }

    /// <summary>Where it leads: a position, a scale, or in X the degrees or the alpha.</summary>
    public Vector2 To { get; set; }

    public float Seconds { get; set; } = 1;

    public float Delay { get; set; }

    public Ease Ease { get; set; } = Ease.OutQuad;

    /// <summary>How often it runs; -1 is without end.</summary>
    public int Times { get; set; } = 1;

    /// <summary>Whether every second time runs backwards.</summary>
    public bool BackAndForth { get; set; }

    /// <summary>Starts it. One that still runs jumps to its end first and tells nobody.</summary>
    public void Play(Action? onComplete = null)
    {
        completed = null;
        tween?.Complete();
        completed = onComplete;
        tween = Begin().Delayed(Delay).Eased(Ease).Repeated(Times < 0 ? Tween.Forever : Times, BackAndForth).OnComplete(() => completed?.Invoke());
    }

    private Tween Begin() => Kind switch
    {
        TweenKind.Move => Object.MoveTo(To, Seconds),
        TweenKind.Scale => Object.ScaleTo(To, Seconds),
        TweenKind.Turn => Object.TurnTo(To.X, Seconds),
        _ => (Object.TryGet<CanvasGroup>() ?? Object.Add<CanvasGroup>()).FadeTo(To.X, Seconds),
    };
}
