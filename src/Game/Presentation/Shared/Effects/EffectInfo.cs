namespace Lumaret.Presentation.Shared;

/// <summary>Which template shows an effect, and how long its caller waits for it.</summary>
/// <param name="Duration">Seconds.</param>
public sealed record EffectInfo(int Id, string AssetsPath, float Duration, GameUILevel Level = GameUILevelManager.FirstLevel)
{
    /// <summary>Stands for an effect whose row has not been read.</summary>
    public static readonly EffectInfo None = new(0, "", 0);
}
