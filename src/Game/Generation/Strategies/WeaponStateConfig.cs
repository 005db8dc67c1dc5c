namespace Lumaret.Generation;

/// <summary>A segment of a round that changes its weapons by itself. The first state is where it starts.</summary>
public sealed record WeaponStateConfig(int ChapterId, IReadOnlyList<WeaponStateSetting> WeaponSetting)
{
    /// <summary>The segments that come with the game.</summary>
    public static IReadOnlyList<WeaponStateConfig> BuiltIn =>
        RecordJson.Read<List<WeaponStateConfig>>(Host.Current.Assets.Text("config/segment_machines.json")) ?? [];
}

public sealed record WeaponStateSetting(int StateId, IReadOnlyList<StateTransition> StateTransition, IReadOnlyList<WeaponPicker> WeaponPicker);

/// <param name="When">
/// Conditions on the board, and "PickerSuccess_2" for how often weapons of this state's second picker have succeeded since
/// the state began.
/// </param>
public sealed record StateTransition(Dictionary<string, List<float>> When, int NextState);

public sealed record WeaponPicker(Dictionary<string, List<float>> When, IReadOnlyList<WeaponChoice> Weapons);

public sealed record WeaponChoice(int WeaponId, int Weight);
