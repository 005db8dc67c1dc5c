namespace Lumaret.Generation;

/// <summary>Chance for the strategies: that of the running game.</summary>
public static class DefaultRandomHelper
{
    /// <param name="max">Is never drawn itself.</param>
    public static int Range(int min, int max) => Host.Current.Random.Next(min, max);

    /// <summary>Both ends can be drawn.</summary>
    public static float Range(float min, float max) => min + (float)Host.Current.Random.NextDouble() * (max - min);
}
