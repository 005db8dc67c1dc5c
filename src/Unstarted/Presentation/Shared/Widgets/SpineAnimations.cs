using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets the clips of an animator play those of the figure on its object.</summary>
public sealed class SpineAnimator : Component, IAnimated
{
    private Figure? figure;
    private (int Animation, bool IsLoop) played;

    /// <summary>The number of the figure's clip, from 1 in the order of its file; 0 plays none.</summary>
    public int PlayAnimationName { get; set; }

    public bool IsLoop { get; set; }

    /// <summary>Whether a clip that was asked for has not come to its end.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Called in each frame in which a clip moves this component; only a change begins something anew.</summary>
    public void OnAnimated()
    {
        if (played == (PlayAnimationName, IsLoop))
            return;
        played = (PlayAnimationName, IsLoop);
        figure ??= Object.Get<Figure>();
        string? name = PlayAnimationName > 0 ? figure.Clips?.Names.ElementAtOrDefault(PlayAnimationName - 1) : null;
        IsPlaying = name != null;
        if (name != null)
            figure.Play(name, onComplete: () => IsPlaying = false, loop: IsLoop);
        else
            figure.ClearTracks();
    }
}

/// <summary>What a clip can ask the figure on the same object to do, by number.</summary>
public sealed class SpineSetting : Component
{
    public int PlayId { get; set; }

    public required Figure Figure { get; set; }

    public required string PlayAnimationName { get; set; }

    public bool IsLoop { get; set; }
}

/// <summary>Plays the settings on its object that have the number which a clip calls.</summary>
public sealed class SpineAnimationEventHandler : Component
{
    public void PlaySpine(int id)
    {
        foreach (var setting in Object.Components.OfType<SpineSetting>().Where(s => s.PlayId == id))
        {
            setting.Figure.ClearTracks();
            setting.Figure.Play(setting.PlayAnimationName, loop: setting.IsLoop);
        }
    }
}

/// <summary>Lets a figure move now and then, and keeps it still meanwhile.</summary>
public sealed class SpineAnimationScheduler : Component
{
    private GameTimer? animationTimer;

    public required Figure Figure { get; set; }

    /// <summary>The clips to choose from, with blanks between them.</summary>
    public required string AnimationNames { get; set; }

    public bool Loop { get; set; }

    /// <summary>The least and the most seconds until the first time.</summary>
    public System.Numerics.Vector2 Interval { get; set; } = new(5, 10);

    /// <summary>So many seconds more lie between the others.</summary>
    public float NextInterval { get; set; } = 5;

    protected override void OnEnable()
    {
        Figure.Speed = 0;
        Wait(0);
    }

    protected override void OnDisable() => animationTimer?.Cancel();

    private void Wait(float more) =>
        animationTimer = this.AttachTimer(float.Lerp(Interval.X, Interval.Y, Host.EffectRandom.NextSingle()) + more, Play);

    private void Play()
    {
        Figure.Speed = 1;
        string[] names = AnimationNames.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (names.Length > 0)
            Figure.Play(names[Host.EffectRandom.Next(names.Length)], loop: Loop);
        Wait(NextInterval);
    }
}
