using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Templates;

namespace Lumaret.Presentation.Shared;

/// <summary>Sparkles where the player taps, except on the tray's groups.</summary>
public sealed class ScreenTap : Component
{
    private readonly Stack<SceneObject> pool = [];
    private readonly Queue<(SceneObject Effect, double Start)> activated = [];
    private readonly List<Vector2> positions = [];
    private bool isOnGroup;

    public required Template FxSample { get; set; }

    /// <summary>
    /// Seconds until an effect is used again. In real time, or it would go on when a card that stopped the game has closed.
    /// </summary>
    public float FxLifeTime { get; set; } = 1;

    protected override void OnCreate()
    {
        Listen<BlockGroupPointerDownEvent>((_, _) => isOnGroup = true);
        Listen<BlockGroupPointerUpEvent>((_, _) => isOnGroup = false);
    }

    protected override void OnUpdate()
    {
        while (activated.TryPeek(out var oldest) && Time.RealNow - oldest.Start > FxLifeTime)
        {
            activated.Dequeue();
            oldest.Effect.Active = false;
            pool.Push(oldest.Effect);
        }
        positions.AddRange(Host.Pointers.PressedNow);
    }

    protected override void OnLateUpdate()
    {
        if (!isOnGroup) // the group tells of the press after the updates have seen it
            foreach (var position in positions)
                Show(position);
        isOnGroup = false;
        positions.Clear();
    }

    private void Show(Vector2 position)
    {
        var effect = pool.TryPop(out var free) ? free : FxSample.Place(Object);
        effect.Position = Object.FromWorld(position);
        effect.Active = true;
        activated.Enqueue((effect, Time.RealNow));
    }
}
