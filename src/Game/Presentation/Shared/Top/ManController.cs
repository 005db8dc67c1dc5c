/*
 * Plays the figure's animations in answer to events and timers. Each animation but the idle one
 * leads back to idle when it completes, and completed idles are counted towards a panic. The
 * handlers share one doze timer: enabling and placements restart it, a laugh holds it up, and a
 * lost game or disabling cancels it.
 */
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>The character beside the score. He idles, dozes off when nobody plays, and takes part in what happens.</summary>
public class ManController : Component
{
    private const float DozeSeconds = 10;
    private const int IdlesUntilPanic = 9;
    protected const string Panic = "panic";
    private const string Idle = "idle", Guffaw = "guffaw", Dejected = "dejected", Sleepy = "sleepy";

    private GameTimer? dozing;
    private int idleCount;
    private bool canLaugh = true;

    public required Figure ManSkeleton { get; set; }

    protected override void OnCreate()
    {
        Listen<ManLaughEvent>(OnLaugh);
        Listen<GameEffectShowEvent>(OnPlacement);
        Listen<GameOverTriggerEvent>(OnGameLost);
    }

    protected override void OnEnable()
    {
        DozeLater();
        SetAnimation(Idle);
    }

    protected override void OnDisable() => dozing?.Cancel();

    protected void SetAnimation(string name) => ManSkeleton.Play(name, fadeSeconds: 0.15f, onComplete: () => OnAnimationComplete(name));

    private void OnAnimationComplete(string name)
    {
        if (name != Idle)
        {
            SetAnimation(Idle);
            return;
        }
        // Completions one to nine only raise the count; the tenth sets it back to 0 and plays the
        // panic. Other animations in between don't reset it.
        if (++idleCount <= IdlesUntilPanic)
            return;
        idleCount = 0;
        SetAnimation(Panic);
    }

    private void OnLaugh(object? sender, ManLaughEvent happened)
    {
        if (!canLaugh)
            return;
        canLaugh = false;
        Host.Timers.Register(5, () => canLaugh = true);
        if (dozing is { } doze)
        {
            // The resume works on the captured timer, not on the field: a placement within the 3
            // seconds puts a new timer there, which has to run on its own.
            doze.Pause();
            Host.Timers.Register(3, doze.Resume);
        }
        SetAnimation(Guffaw);
        Host.Timers.Register(0.4f, static () =>
        {
            PlatformBridge.LogAppEvent("laugh", 1);
            AudioManager.Instance.PlayOldManLaugh();
        });
    }

    private void OnPlacement(object? sender, GameEffectShowEvent happened)
    {
        DozeLater();
        if (happened.IsShowBestScoreEffect)
            this.AttachTimer(1.9f, () => SetAnimation(Panic));
    }

    private void OnGameLost(object? sender, GameOverTriggerEvent happened)
    {
        // Otherwise he could doze off over the lost game. The next placement or enabling starts
        // the timer anew.
        dozing?.Cancel();
        SetAnimation(Dejected);
    }

    protected void DozeLater()
    {
        dozing?.Cancel();
        dozing = this.AttachTimer(DozeSeconds, Doze);
    }

    private void Doze()
    {
        SetAnimation(Sleepy);
        DozeLater();
    }
}
