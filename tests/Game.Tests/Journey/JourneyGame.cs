/*
 * Lets a test play a journey level without views. The constructor starts the journey on the host,
 * registers the events to be noted and lets the start run out, so a test can act at once. Data and
 * Round are read anew from the running journey at each access and follow it from level to level.
 */
using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Studio;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Journey;

/// <summary>A level without views.</summary>
internal sealed class JourneyGame : HeadlessGame
{
    private readonly HeadlessJourney journey;

    public JourneyGame(string type, string goal, string? dataFolder = null, params int[] board)
        : this(new DRLevelData { LevelType = type, LevelGoal = goal, LevelInit = board }, dataFolder)
    {
    }

    /// <param name="level">Null for those that the player meets.</param>
    public JourneyGame(DRLevelData? level, string? dataFolder = null, int seed = 7) : base(dataFolder, seed)
    {
        // With null the journey chooses the level itself and so goes on from what the data folder
        // holds.
        journey = HeadlessJourney.StartOn(Host, level == null ? null : new GivenLevel(level));
        Note<BlockGroupPutEndEvent>();
        Note<JChessBlockDestroyEvent>();
        Note<JShowCollectItemFlay>();
        Note<JShowComboEffectEvent>();
        Note<JShowScoreTipEvent>();
        Note<ShowClearLinesEffectEvent>();
        Note<BlockGroupRemoveEvent>();
        Note<BlockGroupReGeneratorEvent>();
        Note<BlockGroupStateChangeEvent>();
        Note<JGameOverEvent>();
        Run(0.1f);
    }

    public JGameData Data => journey.Journey.GameData;

    public override GameRound Round => journey.Journey.Loop.Round;

    protected override BaseGameData GameData => Data;
}
