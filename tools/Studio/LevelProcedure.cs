namespace Lumaret.Studio;

/// <summary>Begins the game with a level.</summary>
public sealed class LevelProcedure(int number) : Procedure
{
    protected override void OnEnter() => LevelVisit.Begin(number);
}
