using System.Numerics;

namespace Lumaret.Presentation.Shared;

/// <summary>What an effect is shown with.</summary>
/// <param name="Delay">Seconds until it begins.</param>
/// <param name="LocalPosition">In the effect's parent.</param>
public record EffectDataBase(float Delay = 0, Vector2 LocalPosition = default);

public sealed record ComboEffectData(int CurStreakNum, Vector2 LocalPosition, GameUILevel ColorUILevel, float Delay = 0) : EffectDataBase(Delay, LocalPosition);

/// <param name="CurClearColorId">The colour of the group that has cleared the lines.</param>
public sealed record ComplimentEffectData(int ClearLineCount, int CurClearColorId, bool IsPlaySound, float Delay = 0, Vector2 LocalPosition = default) : EffectDataBase(Delay, LocalPosition);

/// <param name="ClearLineCount">A look may mark points for lines, or those in a streak.</param>
public sealed record ScoreEffectData(int Score, int ClearLineCount, int CurStreakNum, float Delay = 0, Vector2 LocalPosition = default) : EffectDataBase(Delay, LocalPosition);
