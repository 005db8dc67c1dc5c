using Lumaret.Generation;

namespace Lumaret.Journey;

/// <summary>What rules can ask about how the player has fared, by the name of the member that asks.</summary>
internal static class JourneySpecialStrategy
{
    /// <summary>Wins in a row: the least number, or the least and the greatest.</summary>
    private const string Wins = "continuous_win";

    private const int EndlessWins = 999;

    /// <summary>Levels that a player has to have won before his wins in a row count.</summary>
    private const int WinsOfABeginner = 30;

    private static readonly (string Name, Func<int, JourneyConditionData, bool> Holds)[] Known =
    [
        ("continuous_lose", static (count, _) => count < 0), // asks nobody; texts rely on it as a switch
        ("revive", static (count, level) => level.History.ReviveCountRound >= count),
        ("leave_journey_hour", static (hours, level) => level.History.GameOverTime is var end && end != default && TimeTools.DiffHours(end) >= hours),
        ("last_level_play_times", static (count, level) => level.History.PreLoseCount >= count - 1),
        ("continous_lose_level_in_1st_time", static (count, level) =>
            level.History.FirstLoseContinuousCount > count || (level.History.FirstLoseContinuousCount == count && level.History.RoundLostCount == 0)),
    ];

    /// <returns>Null when the object asks nothing that is known.</returns>
    public static Func<JourneyConditionData, bool>? Create(JsonTree when)
    {
        if (when[Wins] != null)
        {
            var range = DefaultJsonHelper.GetIntListValue(when, Wins, null) ?? [DefaultJsonHelper.GetIntValue(when, Wins, 0), EndlessWins];
            return range is not [var least, var most] ? null : level =>
                level.TotalPass >= WinsOfABeginner && least <= level.History.ScriptContinuousWin && level.History.ScriptContinuousWin <= most;
        }
        foreach (var (name, holds) in Known)
        {
            if (when[name] == null)
                continue;
            int number = DefaultJsonHelper.GetIntValue(when, name, 0);
            return level => holds(number, level);
        }
        return null;
    }
}
