using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Engine.Templates;

namespace Lumaret.Slice;

/// <summary>A panel that pops up over everything and goes when its button is clicked.</summary>
public sealed class Card : Component
{
    /// <summary>Called when it has gone.</summary>
    public event Action? Closed;

    public required CanvasGroup Dim { get; set; }

    public required SceneObject Panel { get; set; }

    public required Button Close { get; set; }

    protected override void OnCreate()
    {
        Close.Clicked += Leave;
        Dim.Alpha = 0;
        Dim.FadeTo(1, 0.2f);
        Panel.Scale = Vector2.Zero;
        Panel.ScaleTo(1, 0.3f).Eased(Ease.OutBack);
    }

    private void Leave()
    {
        Dim.FadeTo(0, 0.2f);
        Panel.ScaleTo(0, 0.2f).Eased(Ease.InBack).OnComplete(() =>
        {
            Object.Destroy();
            Closed?.Invoke();
        });
    }
}

/// <summary>Opens a card when its object's button is clicked.</summary>
public sealed class OpensCard : Component
{
    public required Template Card { get; set; }

    protected override void OnCreate() => Object.Get<Button>().Clicked += () => Card.Place(Host.Root);
}
