namespace Lumaret.Presentation.Shared;

/// <summary>A background that answers what happens on the board.</summary>
public abstract class BaseBgUIMono : Component
{
    /// <summary>A group has been placed.</summary>
    public abstract void OnGameUIEffectShow(int clearLineCount, int curStreakNum, int streakLeftStep);
}
