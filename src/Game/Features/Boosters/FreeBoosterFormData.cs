using System.Numerics;

namespace Lumaret.Features;

/// <summary>What the offer of boosters for a video needs to know.</summary>
/// <param name="Position">The booster's button on the screen, to which the reward flies.</param>
public sealed record FreeBoosterFormData(BoosterDataBase BoosterData, Vector2 Position);
