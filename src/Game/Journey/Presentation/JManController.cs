using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The character beside the goals. He jumps for joy when a level is won.</summary>
public sealed class JManController : ManController
{
    protected override void OnCreate()
    {
        base.OnCreate();
        Listen<ShowClearLinesEffectEvent>((_, _) => DozeLater());
        Listen<JGameOverEvent>(OnLevelOver);
    }

    private void OnLevelOver(object? sender, JGameOverEvent level)
    {
        if (level.IsWin)
            this.AttachTimer(0.5f, () => SetAnimation(Panic));
    }
}
