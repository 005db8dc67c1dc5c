using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>The journey: it brings the saved data, the levels and those who go along with them together.</summary>
public sealed class RazazorArov
{
    private JourneyLoop? loop;

    public RazazorArov() => Levels = new LevelSystem(GameData);

    public JGameData GameData { get; } = new();

    public LevelSystem Levels { get; }

    /// <summary>The rest is made at the first visit.</summary>
    public bool IsSetUp => loop != null;

    internal JourneyLoop Loop => loop ?? throw new InvalidOperationException("The journey has not been set up.");

    /// <summary>Reads the saved data.</summary>
    public void Init() => GameData.Init();

    /// <param name="levels">Those to be played.</param>
    /// <param name="companions">Who goes along with the levels, in the order in which they are told.</param>
    public void SetUp(ILevelSource levels, ITraySource trays, IReadOnlyList<IRoundCompanion> companions) =>
        loop = new JourneyLoop(GameData, levels, trays, companions);

    public void Enter() => Loop.Enter();

    public void Update() => GameData.JPlayerData.RazazorArovTime += Host.Current.Time.Delta;

    public void Leave() => Loop.Release();
}
