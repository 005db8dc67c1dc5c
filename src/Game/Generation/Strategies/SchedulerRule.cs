using Newtonsoft.Json;

namespace Lumaret.Generation;

/// <summary>A plan for one round.</summary>
/// <param name="FuuTarget">Makes the target score smaller, by a tenth for each 1.</param>
/// <param name="SpecialPurpose">Handed on to the plan, which may answer it with a module of its own.</param>
public sealed record SchedulerRule(string ScriptName, SpecialValue Ts, float FuuTarget, Condition? SpecialPurpose);

/// <summary>The scheduler's choice. It is stored, so that a round goes on with it after a restart.</summary>
public sealed class RoundPlanSetting
{
    public int RoundId { get; set; } = -1;

    public string SelectPlanName { get; set; } = "";

    /// <summary>The score that counts as 100 percent.</summary>
    public float Ts { get; set; }

    [JsonIgnore]
    public Condition? SpecialPlaneCondition { get; set; }
}
