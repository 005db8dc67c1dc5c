namespace Lumaret.Journey;

/// <summary>What one placement has come to.</summary>
/// <param name="Items">Those that it has brought for the goals.</param>
/// <param name="Complexity">Of the board afterwards.</param>
public sealed record JPlacement(int ShapeId, int Lines, int Items, float Complexity, bool HasEmptiedBoard);

/// <summary>What one attempt at a level counts for its reports, saved by the names of its members.</summary>
public sealed class JAttemptReport
{
    public List<JPlacement> Placements { get; set; } = [];

    /// <summary>The shapes of all trays.</summary>
    public List<int> DealtShapes { get; set; } = [];

    /// <summary>Complexity of the board at the last tray.</summary>
    public float GenBlockComplexity { get; set; }

    /// <summary>Dealt groups that fitted nowhere.</summary>
    public int UnavailableCount { get; set; }

    /// <summary>Trays of which a single group fitted.</summary>
    public int AlmostDieTimes { get; set; }

    /// <summary>The modules that have dealt, in the order in which they took over, and the level's progress in per cent at that moment.</summary>
    public List<string> Modules { get; set; } = [];

    public List<int> ModuleProgress { get; set; } = [];

    /// <summary>The weapon that was due for the last tray.</summary>
    public string LastWeaponName { get; set; } = "";

    /// <summary>Trays on which a rule for single trays has acted, by what it was chosen for.</summary>
    public Dictionary<string, int> SingleStepEffectCount { get; set; } = [];

    /// <summary>The level's progress in per cent when a revive was offered.</summary>
    public int ReviveShowJourneyProgress { get; set; }

    /// <summary>The weapon whose tray the player was stuck with then, or -1.</summary>
    public int SecondChanceShowWeapon { get; set; } = -1;

    /// <summary>The boosters that the player had when the attempt began.</summary>
    public int RoundRotateHaveNum { get; set; }

    public int RoundRotateUseNum { get; set; }

    public int RoundRotateGetNum { get; set; }

    public float Complexity => Placements is [.., var last] ? last.Complexity : 0;
}

/// <summary>What the journey counts for its reports, saved by the names of its members.</summary>
public sealed class JReportData
{
    public int JourneyTotalSuccessCount { get; set; }

    /// <summary>Levels lost or given up.</summary>
    public int JourneyTotalFailCount { get; set; }

    public int RealWinStreakNum { get; set; }

    /// <summary>Attempts at this level that have ended.</summary>
    public int RoundPlayCount { get; set; }

    /// <summary>The names of the files that the levels come from.</summary>
    public string JourneyParaConfigName { get; set; } = "";

    public string JourneyLevelConfigName { get; set; } = "";

    public JAttemptReport Attempt { get; set; } = new();
}

/// <summary>Keeps that record between runs.</summary>
public sealed class JourneyReportDataManager : SingletonPrefsData<JourneyReportDataManager>
{
    public JReportData JReportData { get; private set; } = new();

    public override string GetModuleKey() => "RazazorArov.JourneyReportDataManager";

    public void SaveReportData() => SaveData(nameof(JReportData), JReportData);

    protected override void OnSingletonInit() => JReportData = GetData(nameof(JReportData), JReportData);
}
