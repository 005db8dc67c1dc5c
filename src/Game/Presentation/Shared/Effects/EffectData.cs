using System.Numerics;
using Lumaret.Presentation.Classic;

namespace Lumaret.Presentation.Shared;

/// <summary>What an effect is shown with.</summary>
/// <param name="Delay">Seconds until it begins.</param>
/// <param name="LocalPosition">In the effect's parent.</param>
public record EffectDataBase(float Delay = 0, Vector2 LocalPosition = default);

/// <param name="CurClearColorId">The colour of the group that has cleared the lines.</param>
public sealed record ComboEffectData(int ClearLineCount, int CurStreakNum, float Delay = 0, Vector2 LocalPosition = default, GameUILevel ColorUILevel = GameUILevel.Level1, int CurClearColorId = 0, bool IsPlaySound = false)
    : EffectDataBase(Delay, LocalPosition);

/// <param name="ClearLineCount">Points for lines have a plus before them.</param>
public sealed record ScoreEffectData(int Score, int ClearLineCount, float Delay = 0, Vector2 LocalPosition = default) : EffectDataBase(Delay, LocalPosition);
