using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>A tray for a level, and how it came about.</summary>
public sealed record JourneyOffer
{
    /// <summary>Chosen by level and attempt, as the target is.</summary>
    public required string Plan { get; init; }

    /// <summary>How much harder than usual the level is, in tenths of its goal.</summary>
    public required float Fuuu { get; init; }

    /// <summary>The plan's choice, by the way to the goal.</summary>
    public required string Module { get; init; }

    /// <summary>The module's choice, by the board.</summary>
    public required string WeaponName { get; init; }

    /// <summary>The weapon that has dealt. It is another after a revive, or where an experiment leaves it to chance.</summary>
    public int WeaponId { get; init; }

    public bool IsSuccess { get; init; }

    public bool IsTimeOut { get; init; }

    /// <summary>What a rule for single trays was chosen for that has acted on this one.</summary>
    public string? SingleStepKey { get; init; }

    public int[] ShapeIds { get; init; } = [];
}

/// <summary>
/// Deals the trays of levels: the scheduler names a plan, the plan a module, the module a weapon, and the weapon chooses the
/// shapes. It asks no running game, so whoever plays levels can use it.
/// </summary>
public sealed class JourneyOffers
{
    private const int ReviveWeapon = 412;

    private readonly GameStrategyEntry entry = new();
    private readonly StrategyTexts texts = new();
    private readonly JourneySingleStepRules singleSteps = new();
    private readonly JourneySchedulerHelper scheduler;
    private readonly WeaponManager weapons;
    private (int, int, int, int) cases;

    /// <param name="owner">Sets apart what is saved when it is not the player who plays.</param>
    public JourneyOffers(string owner = "")
    {
        scheduler = new JourneySchedulerHelper(owner);
        WeaponRecords = new JourneyWeaponReports(owner);
        weapons = new WeaponManager(entry.WeaponComponent);
        entry.ComparatorComponent.Init(new JourneyConditionsHelper());
        entry.WeaponComponent.RegisterAllWeapons();
        ReadTexts();
    }

    public JourneyWeaponReports WeaponRecords { get; }

    /// <summary>Reads its texts again when the player has come into other variants.</summary>
    public void RefreshNv()
    {
        if (cases != JourneyStrategyNVDataManager.Cases)
            ReadTexts();
    }

    /// <summary>An attempt at a level begins, its first or another.</summary>
    public void StartNewGame() => scheduler.AddCurSingleFuuuTargetCycle();

    public JourneyOffer Deal(JourneyConditionData level)
    {
        string? singleStep = singleSteps.Update(level.Board, level.History);
        var (offer, weaponId) = Choose(level);
        if (singleSteps.WeaponName is { } name)
            (offer, weaponId) = (offer with { WeaponName = name }, GetWeaponId(name));
        offer = Use(weaponId, offer, level);
        level.History.JourneyCreateBlockGroupStep++;
        return offer with { SingleStepKey = singleStep, ShapeIds = singleSteps.Replace(offer.ShapeIds) };
    }

    /// <summary>Deals to a player who has saved a stuck level. Plan and module move on all the same, but another weapon deals.</summary>
    public JourneyOffer DealAfterRevive(JourneyConditionData level) => Use(ReviveWeapon, Choose(level).Offer, level);

    private (JourneyOffer Offer, int WeaponId) Choose(JourneyConditionData level)
    {
        entry.ComparatorComponent.UpdateData(new JourneyStrategyData(level));
        var plan = scheduler.GetRoundPlanSetting(level);
        // The way to the goal is still measured by the target of the tray before this one.
        string module = entry.RoundPlanComponent.GetWeaponPickerName(new RoundPlanSetting { SelectPlanName = plan.SelectPlanName });
        string name = entry.WeaponPickerComponent.GetWeaponName(module);
        var history = level.History;
        (history.JourneyFuuuTarget, history.CurrScriptName, history.IsNewJourneyFirstStepGame) = (plan.Fuuu, plan.SelectPlanName, false);
        return (new JourneyOffer { Plan = plan.SelectPlanName, Fuuu = plan.Fuuu, Module = module, WeaponName = name }, GetWeaponId(name));
    }

    private int GetWeaponId(string name) => entry.WeaponComponent.GetWeaponWithStrategyName(name).WeaponId;

    private JourneyOffer Use(int weaponId, JourneyOffer offer, JourneyConditionData level)
    {
        weaponId = weapons.Choose(weaponId, out _);
        var result = weapons.UseWeapon(weaponId, new WeaponInputData
        {
            BoardArr = level.Board,
            CurBoardOutEdge = WeaponHelper.GetOutEdgeNum(level.Board),
            CurComplexity = level.CurComplexity,
            InEdgeNum = WeaponHelper.GetInEdgeNum(level.Board),
        });
        (level.History.CurWeaponId, level.History.CurWeaponSuccess) = (weaponId, result.IsSuccess);
        WeaponRecords.RecordWeaponOnGenBlock(weaponId, result.IsSuccess, result.IsTimeOut, level.CurComplexity);
        return offer with { WeaponId = weaponId, IsSuccess = result.IsSuccess, IsTimeOut = result.IsTimeOut, ShapeIds = result.GenBlockData.GetBlockIds() };
    }

    private void ReadTexts()
    {
        cases = JourneyStrategyNVDataManager.Cases;
        Read(JourneyStrategyNVDataManager.BlockWeights, text => entry.BlockWeightComponent.Init(text, "", new DefaultBlockWeightHelper(entry)));
        Read(JourneyStrategyNVDataManager.Modules, text => entry.WeaponPickerComponent.Init(text, new DefaultWeaponPickerHelper(entry)));
        Read(JourneyStrategyNVDataManager.Plans, text => entry.RoundPlanComponent.Init(text, new DefaultRoundPlanHelper(entry, "target_range")));
        Read(JourneyStrategyNVDataManager.Levels, scheduler.Config.ReadLevels);
        Read(JourneyStrategyNVDataManager.LevelAdjustments, scheduler.Config.ReadLevelAdjustments);
        Read(JourneyStrategyNVDataManager.Attempts, scheduler.Config.ReadAttempts);
        Read(JourneyStrategyNVDataManager.Players, scheduler.Config.ReadPlayers);
        Read(JourneyStrategyNVDataManager.PlansByTarget, scheduler.Config.ReadPlansByTarget);
        Read(JourneyStrategyNVDataManager.SingleTrays, singleSteps.Read);
    }

    private void Read(Parameter source, Action<string> build) => texts.Read(source.Variation, source.Text, source.Default, build);
}
