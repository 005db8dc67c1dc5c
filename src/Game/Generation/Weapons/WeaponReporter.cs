using Lumaret.Core;

namespace Lumaret.Generation.Weapons;

/// <summary>Tells how the weapons do. It only keeps the last offer so far.</summary>
public sealed class WeaponReporter : SingletonPrefsData<WeaponReporter>
{
    /// <summary>What the last offer was.</summary>
    public WeaponResultData? cacheWeaponResultData { get; set; }

    public override string GetModuleKey() => "WeaponReporter";

    public void Init(GameData gameDataGetter) { }

    public void RecodeGameOver(GameData gameData) { }

    public void ReportGameOver(GameData gameData) { }

    public void ResetDataOnGameOver() { }

    public void OnApplicationPause() { }
}
