/*
 * Runs a repeating timer whose callback, Sweep, sets the next one before it moves the light. Game
 * over cancels the timer and hides the light; a replay after that shows it and starts the series
 * again. The two flags are separate because a movement may still be under way when the light is
 * hidden.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Classic;

/// <summary>Lets a light sweep across the top of the screen now and then, from the first replay on.</summary>
public sealed class TopMask : Component
{
    private const float SweepSeconds = 3, IntervalSeconds = 20;
    private const float Brightness = 100 / 255f;

    private GameTimer? next;
    private Vector2 start;
    private bool isHiding, isRunning;

    public required Image Light { get; set; }

    protected override void OnCreate()
    {
        start = Light.Object.Position;
        Listen<GameOverFormShowEvent>(HideLight);
        Listen<GameReplayEvent>(ShowLight);
    }

    private void HideLight(object? sender, GameOverFormShowEvent happened)
    {
        isHiding = true;
        Light.Object.Active = false;
        next?.Cancel();
    }

    private void ShowLight(object? sender, GameReplayEvent happened)
    {
        if (!isHiding)
            return;
        isHiding = false;
        Light.Object.Active = true;
        Sweep();
    }

    private void Sweep()
    {
        next?.Cancel();
        if (isHiding)
            return;
        next = this.AttachTimer(IntervalSeconds, Sweep);
        // The timer is already set here, so a replay during an unfinished movement skips one sweep
        // and not the series.
        if (isRunning)
            return;
        isRunning = true;
        Light.Object.Position = start;
        Light.Tint = Light.Tint.WithAlpha(0);
        Light.FadeTo(Brightness, 1);
        Light.FadeTo(0, 1).Delayed(2);
        // The target mirrors X about zero, so a start at -400 ends at 400.
        Light.Object.MoveTo(start with { X = -start.X }, SweepSeconds).Eased(Ease.Linear).OnComplete(() => isRunning = false);
    }
}
