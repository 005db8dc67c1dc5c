using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Generation;

/// <summary>The strategies of the classic game: their tables, their conditions and the weapons.</summary>
public sealed class GameStrategyManager : SingletonScript<GameStrategyManager>
{
    /// <summary>Pools of shapes.</summary>
    public static readonly Parameter BlockWeights = new(NavrelTopic.BlockWeightTopic, "lv_difficulty_base") { File = "block_weight" };

    private static readonly Parameter
        Modules = new(NavrelTopic.RoundPlanTopic, "module_list"),
        Plans = new(NavrelTopic.RoundPlanTopic, "script_list"),
        Schedule = new(NavrelTopic.DifficultyStrategyTopic, "inter_lv_macro_strategy");

    private readonly LumaretStrategyData strategyData = new();
    private readonly StrategyTexts texts = new();
    private GameStrategyEntry entry = new();

    public WeaponManager WeaponManager => new(entry.WeaponComponent);

    /// <summary>Set by whoever starts a game whose offers are to be told of.</summary>
    public IOfferReporter? Reporter { get; set; }

    protected override void OnSingletonInit() => Init();

    /// <summary>Begins anew: tables, weapons and segments.</summary>
    public void Init()
    {
        entry = new GameStrategyEntry();
        entry.ComparatorComponent.Init(new LumaretConditionHelper());
        entry.WeaponComponent.RegisterAllWeapons();
        entry.StateWeaponComponent.Init(entry.ComparatorComponent);
        RefreshNv();
    }

    /// <summary>Reads the tables again; weapons and segments go on as they are.</summary>
    public void RefreshNv()
    {
        Read(BlockWeights, text => entry.BlockWeightComponent.Init(text, "", new DefaultBlockWeightHelper(entry)));
        Read(Modules, text => entry.WeaponPickerComponent.Init(text, new DefaultWeaponPickerHelper(entry)));
        Read(Plans, text => entry.RoundPlanComponent.Init(text, new DefaultRoundPlanHelper(entry)));
        Read(Schedule, text => entry.SchedulerComponent.Init(text, new DefaultSchedulerHelper(entry)));
    }

    /// <summary>Shows the strategies how the round stands. Call it before each offer.</summary>
    public void UpDataGeneratorData(GameData game)
    {
        strategyData.LumaretConditionData.UpdateData(game);
        entry.ComparatorComponent.UpdateData(strategyData);
    }

    public string GetWeaponStrategyName(int weaponId) => entry.WeaponComponent.GetWeaponById(weaponId).WeaponStrategyName;

    /// <summary>The next weapon of a segment that chooses by itself; -1 when there is none.</summary>
    public int GetStateWeaponId(int chapterId) => entry.StateWeaponComponent.GetWeaponId(chapterId);

    public void RecodeWeaponSuccess(bool success, int chapterId)
    {
        if (success)
            entry.StateWeaponComponent.WeaponSuccess(chapterId);
    }

    public void RoundOver() => entry.StateWeaponComponent.RoundOver();

    private void Read(Parameter source, Action<string> build) => texts.Read(source.Variation, source.Text, source.Default, build);
}
