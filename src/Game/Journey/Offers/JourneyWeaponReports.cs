using System.Globalization;
using Lumaret.Platform;

namespace Lumaret.Journey;

/// <summary>
/// Counts for each weapon of an attempt how it does on smooth and on rough boards. The counts are saved with each tray, for a
/// level can be left and taken up again, and are reported at the attempt's end.
/// </summary>
/// <param name="owner">Sets apart what is saved when it is not the player who plays.</param>
public sealed class JourneyWeaponReports(string owner) : DataPrefs
{
    // Upper bounds of complexity, which belong to the next range. Boards beyond the last one count in the first column.
    private static readonly int[] ComplexityRangeList = [-100, 100, 200, 300, 400, 500, 600, 700];

    /// <summary>How a weapon has done on boards of one range.</summary>
    public sealed class WeaponComplexityRangeData
    {
        public int WeaponId { get; set; }

        public int ComplexityMax { get; set; }

        public int TryCount { get; set; }

        public int EffectiveCount { get; set; }

        public int TimeOutCount { get; set; }

        /// <summary>Attempts that ended with its tray.</summary>
        public int DeadCount { get; set; }

        /// <summary>By how much boards became rougher with its trays, added up.</summary>
        public float ComplexityChange { get; set; }
    }

    /// <summary>The attempt so far, saved by the names of its members.</summary>
    public sealed class AttemptData
    {
        /// <summary>In the order of their first use.</summary>
        public List<WeaponComplexityRangeData> Ranges { get; set => field = [.. value.OfType<WeaponComplexityRangeData>()]; } = [];

        /// <summary>Where the last tray was counted, or -1.</summary>
        public int LastRange { get; set; } = -1;

        public float LastComplexity { get; set; }
    }

    private AttemptData Attempt { get => Kept(new AttemptData()); set => Keep(value); }

    public override string GetModuleKey() => "JourneyWeaponRecordManager" + owner;

    /// <param name="complexity">Of the board that the tray was dealt for.</param>
    public void RecordWeaponOnGenBlock(int weaponId, bool isSuccess, bool isTimeOut, float complexity)
    {
        var attempt = Attempt;
        EndTray(attempt, complexity);

        int range = Array.FindIndex(ComplexityRangeList, max => complexity < max);
        int bound = ComplexityRangeList[Math.Max(range, 0)];
        attempt.LastRange = attempt.Ranges.FindIndex(r => r.WeaponId == weaponId && r.ComplexityMax == bound);
        if (attempt.LastRange < 0)
        {
            attempt.LastRange = attempt.Ranges.Count;
            attempt.Ranges.Add(new WeaponComplexityRangeData { WeaponId = weaponId, ComplexityMax = bound });
        }
        attempt.LastComplexity = complexity;
        var counts = attempt.Ranges[attempt.LastRange];
        counts.TryCount++;
        counts.EffectiveCount += isSuccess ? 1 : 0;
        counts.TimeOutCount += isTimeOut ? 1 : 0;
        Attempt = attempt;
    }

    /// <summary>Reports each weapon of the attempt and begins anew.</summary>
    /// <param name="isReplayGame">The player has given the attempt up for another one.</param>
    /// <param name="complexity">Of the board after the last placement.</param>
    public void ReportRoundOverWeaponData(bool isGameWin, bool isReplayGame, int complexity, JGameData game)
    {
        var attempt = Attempt;
        var report = JourneyReportDataManager.Instance.JReportData;
        if (EndTray(attempt, complexity) is { } last && !isGameWin)
            last.DeadCount++;
        foreach (var weapon in attempt.Ranges.GroupBy(static range => range.WeaponId))
        {
            PlatformBridge.logESEvent("JourneyRoundWeaponData", new()
            {
                ["WeaponID"] = weapon.Key,
                ["IsReplayGame"] = isGameWin ? 2 : isReplayGame ? 4 : 3,
                ["Script"] = game.JStrategyData.CurrScriptName,
                ["JourneyLevelID"] = game.JLevelData.CurLevel,
                ["JourneyParaName"] = report.JourneyParaConfigName,
                ["JourneyListName"] = report.JourneyLevelConfigName,
                ["WeaponComplexityChange"] = Join(range => MathTools.DivisionRound2(range.ComplexityChange, range.TryCount)),
                ["WeaponShouldShowNum"] = Join(range => range.TryCount),
                ["WeaponSuccessNum"] = Join(range => range.EffectiveCount),
                ["WeaponTimeoutNum"] = Join(range => range.TimeOutCount),
                ["WeaponDieNum"] = Join(range => range.DeadCount),
            });

            // Those who read the reports are used to the comma at the end.
            string Join(Func<WeaponComplexityRangeData, double> value) => string.Concat(ComplexityRangeList.Select(bound =>
                (weapon.FirstOrDefault(range => range.ComplexityMax == bound) is { } range ? value(range) : 0).ToString(CultureInfo.InvariantCulture) + ","));
        }
        Attempt = new AttemptData();
    }

    /// <summary>Notes what has become of the board with the last tray.</summary>
    /// <returns>Where it was counted, or null when there was none.</returns>
    private static WeaponComplexityRangeData? EndTray(AttemptData attempt, float complexity)
    {
        var last = attempt.Ranges.ElementAtOrDefault(attempt.LastRange);
        if (last != null)
            last.ComplexityChange += complexity - attempt.LastComplexity;
        return last;
    }
}
