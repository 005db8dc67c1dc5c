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

/// <summary>Decides at which moments of a game the character laughs.</summary>
public sealed class ManNvManager(BaseGameData game, GameMode mode) : IRoundCompanion
{
    private const string BuiltIn = """
        {"laugh_in_classic": {"streak_times": [8, 16, 24, 32, 40], "weapon_id": [], "last_block_grey_to_white": false},
        "laugh_in_journey": {"streak_times": [], "weapon_id": [], "last_block_grey_to_white": false}}
        """;

    private static readonly Setting<Chances> Laughs = new(new(NavrelTopic.CHARACTER_STRATEGY_TOPIC, "laugh", BuiltIn), Parse);

    /// <summary>Lines were cleared in a streak, and its number is shown.</summary>
    public static void OnStreakChance(GameMode mode, int streakNum) => LaughIf(ChanceOf(mode).StreakTimes.Contains(streakNum));

    /// <summary>The last group fits again.</summary>
    void IRoundCompanion.OnGroupRemoved()
    {
        if (game.HasLastGroupComeFree())
            LaughIf(ChanceOf(mode).LastBlockGreyToWhite);
    }

    /// <summary>The tray that a weapon has made for a purpose has been played.</summary>
    void IRoundCompanion.BeforeTray()
    {
        if (game.SuccessfulWeapon is { } weapon)
            LaughIf(ChanceOf(mode).WeaponIds.Contains(weapon));
    }

    private static ManLaughChance ChanceOf(GameMode mode) => mode == GameMode.Common ? Laughs.Value.Classic : Laughs.Value.Journey;

    private static void LaughIf(bool laughs)
    {
        if (laughs)
            Host.Current.Timers.Register(0.5f, static () => GameEntry.Event.Fire(null, ManLaughEvent.Create()));
    }

    private static Chances Parse(string text)
    {
        var tree = JsonTree.Parse(text);
        return new(ManLaughChance.Read(tree["laugh_in_classic"]), ManLaughChance.Read(tree["laugh_in_journey"]));
    }

    private sealed record Chances(ManLaughChance Classic, ManLaughChance Journey);
}
