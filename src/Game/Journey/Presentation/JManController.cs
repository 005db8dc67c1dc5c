using System.Numerics;
using Lumaret.Engine.Motion;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The character beside the goals. He jumps for joy when a level is won.</summary>
public sealed class JManController : ManController
{
    private const float DuckSeconds = 0.18f;

    private Vector2 home;

    protected override void OnCreate()
    {
        base.OnCreate();
        home = Object.Position;
        Listen<JTopInitEvent>((_, _) => Object.MoveTo(home, DuckSeconds).Eased(Ease.OutBack));
        Listen<ShowClearLinesEffectEvent>((_, _) => DozeLater());
        Listen<JGameOverEvent>(OnLevelOver);
    }

    /// <summary>Hides behind the board until the next level, for he is to be seen on a form.</summary>
    public void Duck() => Object.MoveTo(home - new Vector2(0, Object.Size.Y), DuckSeconds).Eased(Ease.InQuad);

    private void OnLevelOver(object? sender, JGameOverEvent level)
    {
        if (level.IsWin)
            this.AttachTimer(0.5f, () => SetAnimation(Panic));
    }
}
