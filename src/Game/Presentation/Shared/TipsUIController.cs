using System.Numerics;

namespace Lumaret.Presentation.Shared;

/// <summary>Shows what praises, counts and warns above the board. What a caller has to wait for tells its seconds.</summary>
public class TipsUIController : Component
{
    /// <summary>The pause in the place of a combo tip.</summary>
    protected const float PauseSeconds = 0.55f;

    public virtual void Init() { }

    /// <summary>Shows the streak's number when lines were cleared in one.</summary>
    /// <returns>The seconds until the points may follow.</returns>
    public virtual float TryShowComboEffect(int clearLineCount, int curStreakNum, int streakLeftStep, Vector2 putCenter) => PauseSeconds;

    public virtual void ShowScore(IReadOnlyList<int> clearLines, int score, int curStreakNum, Vector2 scorePos, float delay) { }

    /// <summary>Praises two lines and more.</summary>
    public virtual float ShowCompliment(int lineCount, Vector2 complimentPos, float delay, int clearColorId, int curStreakNum, bool isPlaySound) => 0;

    /// <summary>The board has been cleared to the last block.</summary>
    public virtual float ShowUnbelievable(float delay) => 0;

    public virtual void ShowNewBast(float delay) { }

    public virtual void ShowNoPlaceLeft() { }

    public virtual void HideTipNoPlaceLeft() { }
}
