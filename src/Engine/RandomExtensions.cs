namespace Lumaret.Engine;

/// <summary>Draws as the game's rules word them.</summary>
public static class RandomExtensions
{
    /// <summary>A whole number from <paramref name="min"/> up to, and without, <paramref name="max"/>; <paramref name="min"/> when they are equal.</summary>
    public static int Range(this Random random, int min, int max) => random.Next(min, max);

    /// <summary>A number between both ends, which can be drawn, too.</summary>
    public static float Range(this Random random, float min, float max) => min + (max - min) * (float)random.NextDouble(); // rounding can make it 1
}
