namespace Lumaret.Presentation.Shared;

/// <summary>Spins its object about its upright axis, as a coin on a table.</summary>
public sealed class Rotate : Component
{
    private const float DegreesPerSecond = 100;

    private float angle, width;

    protected override void OnStart() => width = Object.Scale.X;

    protected override void OnUpdate()
    {
        angle = (angle + DegreesPerSecond * Time.Delta) % 360;
        Object.Scale = Object.Scale with { X = width * MathF.Cos(float.DegreesToRadians(angle)) };
    }
}
