using Lumaret.Core;
using Lumaret.Studio;

namespace Lumaret.Tests.Core;

/// <summary>A classic game without views.</summary>
internal sealed class ClassicGame : HeadlessGame
{
    private readonly HeadlessClassic classic;

    public ClassicGame(string? dataFolder = null, int seed = 7) : base(dataFolder, seed)
    {
        classic = HeadlessClassic.StartOn(Host);
        _ = new ViewResponder();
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
