/*
 * Runs a classic game on a headless host for tests, with a ViewResponder in place of views. The
 * constructor lets the caller prepare the host, starts the game, subscribes to the events to be
 * noted and then runs half a second.
 */
using Lumaret.Core;
using Lumaret.Studio;

namespace Lumaret.Tests.Core;

/// <summary>A classic game without views.</summary>
internal sealed class ClassicGame : HeadlessGame
{
    private readonly HeadlessClassic classic;

    /// <param name="prepare">Done before the game starts.</param>
    public ClassicGame(string? dataFolder = null, int seed = 7, Action<Host>? prepare = null) : base(dataFolder, seed)
    {
        prepare?.Invoke(Host);
        classic = HeadlessClassic.StartOn(Host);
        _ = new ViewResponder();
        // Noting begins after the start, and the run below may add events, so tests that compare
        // Events clear it first.
        Note<BlockGroupPutEndEvent>();
        Note<GameEffectShowEvent>();
        Note<BlockGroupRemoveEvent>();
        Note<BlockGroupReGeneratorEvent>();
        Note<GameWarningShowEvent>();
        Note<BlockGroupStateChangeEvent>();
        Note<GameOverTriggerEvent>();
        Note<GameOverEvent>();
        Note<GameStartEvent>();
        Run(0.5f);
    }

    public GameData Data => classic.Game.GameData;

    public override GameRound Round => classic.Game.Loop.Round;

    protected override BaseGameData GameData => Data;
}
