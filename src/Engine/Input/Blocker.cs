using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Input;

/// <summary>Swallows every press beneath it. An object that gets one covers the whole window.</summary>
public sealed class Blocker : PointerTarget
{
    protected internal override void OnCreate() => Object.Fill = Fill.Screen;
}
