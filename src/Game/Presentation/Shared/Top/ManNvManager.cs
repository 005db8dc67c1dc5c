using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>What makes the character laugh in one mode.</summary>
public sealed record ManLaughChance(IReadOnlyList<int> StreakTimes, IReadOnlyList<int> WeaponIds, bool LastBlockGreyToWhite)
{
    /// <summary>What a setting leaves out, or says in another kind of value, never makes him laugh.</summary>
    public static ManLaughChance Read(JsonTree? setting) => new(
        LitJsonTool.GetIntArrayValue(setting, "streak_times"),
        LitJsonTool.GetIntArrayValue(setting, "weapon_id"),
        setting?["last_block_grey_to_white"] is { Kind: JsonKind.Bool, Text: "true" });
}

/// <summary>Decides at which moments the character laughs.</summary>
public sealed class ManNvManager : SingletonScript<ManNvManager>, IRoundCompanion
{
    private readonly RemoteSettings<Chances> chances = new("laugh", Parse, "{}");
    private GameData? classic;

    public void SetGameData(GameData game) => classic = game;

    /// <summary>Reads the settings anew.</summary>
    public void RefreshNv() => chances.Refresh(NVDataManager.Instance.GetManLaughSetting());

    /// <summary>Lines were cleared in a streak.</summary>
    public void OnStreakChance(GameMode gameMode, int streakNum) => LaughIf(ChanceOf(gameMode).StreakTimes.Contains(streakNum));

    /// <summary>The tray that a weapon has made for a purpose has been played.</summary>
    public void OnWeaponOverChance(GameMode gameMode, int weaponId) => LaughIf(ChanceOf(gameMode).WeaponIds.Contains(weaponId));

    /// <summary>The last group fits again.</summary>
    public void OnBlockGreyToWhiteChance(GameMode gameMode) => LaughIf(ChanceOf(gameMode).LastBlockGreyToWhite);

    void IRoundCompanion.OnGroupRemoved()
    {
        if (classic?.HasLastGroupComeFree() == true)
            OnBlockGreyToWhiteChance(GameMode.Common);
    }

    void IRoundCompanion.BeforeTray()
    {
        if (classic is { DramaData: { WeaponSuccess: true, WeaponId: var weapon } })
            OnWeaponOverChance(GameMode.Common, weapon);
    }

    private ManLaughChance ChanceOf(GameMode gameMode) => gameMode == GameMode.Common ? chances.Value.Classic : chances.Value.Journey;

    private void LaughIf(bool laughs)
    {
        if (laughs)
            Host.Current.Timers.Register(0.5f, () => GameEntry.Event.Fire(this, ManLaughEvent.Create()));
    }

    private static Chances Parse(string text)
    {
        var tree = JsonTree.Parse(text);
        return new(ManLaughChance.Read(tree["laugh_in_classic"]), ManLaughChance.Read(tree["laugh_in_journey"]));
    }

    private sealed record Chances(ManLaughChance Classic, ManLaughChance Journey);
}
