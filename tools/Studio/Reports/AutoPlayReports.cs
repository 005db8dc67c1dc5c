/*
 * Turns played rounds into text files: a log of steps for each round, and summaries of all rounds
 * together. Write gathers the weapon uses of all rounds, and for three of the summaries it sorts
 * them by the complexity at their deal into the ranges of WeightArena, with one block of text for
 * each bound. The private methods only select and format; ReportFile does the writing.
 */
using System.Globalization;

namespace Lumaret.Studio;

/// <summary>What those who tune levels and weapons read about rounds that were played for them.</summary>
public static class AutoPlayReports
{
    /// <summary>
    /// Limits the steps of all rounds together in stepData.txt. The logs of single rounds and the
    /// list of shapes are not cut.
    /// </summary>
    private const int MostSteps = 800;

    /// <summary>
    /// Upper bounds, which have to ascend, since each range begins where the one before it ends.
    /// The first is open downwards, and what lies above the last is in no range. A complexity of
    /// 350 falls under 450 in Below, but under 350 in UpTo.
    /// </summary>
    private static readonly int[] WeightArena = [180, 350, 450, 600, 700, 800, 900, 1000];

    /// <summary>
    /// With the option Create a missing documents folder is made; otherwise its path would come
    /// back empty and the reports would land relative to the working directory.
    /// </summary>
    public static string Folder => Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyDocuments, Environment.SpecialFolderOption.Create), "VerdelEditorLog");

    /// <summary>Replaces the reports that lie in the folder.</summary>
    public static void Write(string folder, IReadOnlyList<PlayedRound> rounds)
    {
        foreach (var older in Directory.CreateDirectory(folder).GetFiles("autoPlayStepData0_*.txt"))
            older.Delete(); // there may have been more rounds
        // Files count from 1, but RoundDataForPm counts from 0: the round in
        // autoPlayStepData0_1.txt is [round:0] there.
        for (int i = 0; i < rounds.Count; i++)
            ReportFile.Write(folder, $"autoPlayStepData0_{i + 1}.txt", StepLog(rounds[i]));
        WeaponUse[] weapons = [.. rounds.SelectMany(static round => round.Weapons)];
        ReportFile.Write(folder, "stepData.txt", StepData(rounds));
        ReportFile.Write(folder, "successWeapon.txt", WeightArena.Select((bound, i) => SuccessWeapon(bound, Below(weapons, i))));
        ReportFile.Write(folder, "newWeight.txt", WeightArena.Select((bound, i) => NewWeight(bound, Below(weapons, i))));
        ReportFile.Write(folder, "RoundDataForPm.txt", rounds.Select(RoundDataForPm));
        ReportFile.Write(folder, "weaponDataForPm.txt", WeightArena.Select((bound, i) => WeaponDataForPm(bound, UpTo(weapons, i))));
    }

    /// <summary>A bound itself belongs to the next range.</summary>
    private static WeaponUse[] Below(WeaponUse[] weapons, int range) =>
        Array.FindAll(weapons, use => use.Complexity < WeightArena[range] && (range == 0 || use.Complexity >= WeightArena[range - 1]));

    /// <summary>A bound itself belongs to the range that it ends.</summary>
    private static WeaponUse[] UpTo(WeaponUse[] weapons, int range) =>
        Array.FindAll(weapons, use => use.Complexity <= WeightArena[range] && (range == 0 || use.Complexity > WeightArena[range - 1]));

    private static IEnumerable<string> StepLog(PlayedRound round)
    {
        // Steps count from 1 here and from 0 in StepData. The closing line comes only for a round
        // that is over.
        for (int i = 0; i < round.Steps.Count; i++)
            yield return $"\n[step:{i + 1}]{Pairs(round.Steps[i])}\n";
        if (round.IsOver)
            yield return $"\n[结果:失败][目标完成度: 0][放置次数: {round.Steps.Count}]\n";
    }

    private static IEnumerable<string> StepData(IReadOnlyList<PlayedRound> rounds) =>
    [
        .. rounds.SelectMany(static round => round.Steps).Take(MostSteps).Select(static (step, i) => $"第{i}步：\n{Pairs(step)}; \n"),
        "块ID：\n",
        .. rounds.SelectMany(static round => round.Weapons).SelectMany(static use => use.Shapes).Select(static shape => $"{shape},"),
    ];

    private static string Pairs(PlayedStep step) =>
        $"[weapon:{step.Weapon}][block:{step.Shape}][put:{step.X},{step.Y}][canClear:{(step.Lines > 0 ? "true" : "false")}][lines:{step.Lines}][complexity:{step.Complexity}]";

    private static string SuccessWeapon(int bound, WeaponUse[] uses)
    {
        return $"\n复杂度区间：＜{bound}:\n\n成功：\n{Count(static use => use.IsSuccess)}\nCombo成功：\n{Count(static use => use is { IsSuccess: true, Combo3Number: > 0 })}\n失败：\n{Count(static use => !use.IsSuccess)}";

        // A count of 0 leaves its line empty; 3 gives a tab and "3,". A success with a combo is
        // counted under both headings.
        string Count(Func<WeaponUse, bool> test) => uses.Count(test) is > 0 and var count ? $"\t{count}," : "";
    }

    /// <summary>
    /// Each use gets a line with its change in complexity, positive when the board became rougher:
    /// from 200 to 212.5 gives 12.5.
    /// </summary>
    private static string NewWeight(int bound, WeaponUse[] uses) =>
        $"复杂度区间：＜{bound}:\n{string.Concat(uses.Select(static use => $"\t复杂度变化值：{Number(use.ComplexityAfter - use.Complexity)}\n"))}"
        + $"\t\t 成功次数：{uses.Count(static use => use.IsSuccess)}失败次数：{uses.Count(static use => !use.IsSuccess)}\n";

    private static string RoundDataForPm(PlayedRound round, int index)
    {
        // A round without steps gives an empty array. DefaultIfEmpty then makes the top complexity
        // 0, where Max alone would throw.
        int[] complexity = [.. round.Steps.Select(static step => step.Complexity)];
        (string Name, object Value)[] fields =
        [
            ("RoundId", index),
            ("PlaceBlockNumber", round.Steps.Count),
            ("EliminateNumber", round.Steps.Sum(static step => step.Lines)),
            ("Combo3Number", round.Weapons.Sum(static use => use.Combo3Number)),
            ("StreakNumber", round.Streaks),
            ("DieComplexity", round.DieComplexity),
            ("TopComplexity", complexity.DefaultIfEmpty().Max()),
            ("Complexity", string.Join(',', complexity)),
        ];
        return $"[round:{index}]{string.Concat(fields.Select(static field => $"[{field.Name}: {field.Value} ]"))}\n\n";
    }

    private static string WeaponDataForPm(int bound, WeaponUse[] uses)
    {
        // Ordinal order keeps the weapons in the same sequence whatever the language of the
        // system.
        var weapons = uses.GroupBy(static use => use.Name).OrderBy(static weapon => weapon.Key, StringComparer.Ordinal).Select(static weapon =>
        {
            WeaponUse[] worked = [.. weapon.Where(static use => use.IsSuccess)];
            // Only successful uses can count as rougher, and only from a rise of 1 on, but they
            // are shown against all tries. With 10 tries, 8 successes and 3 such rises the text
            // says 3/10, while combos and deaths are given out of 8. The average time covers
            // failed tries, too.
            int all = weapon.Count(), rougher = worked.Count(static use => use.ComplexityAfter - use.Complexity >= 1);
            return $"\n\t {weapon.Key}试图出现的次数：{all}; 实际出现的次数：{worked.Length}; 熵增的比例：{rougher}/{all}; combo3的比例：{worked.Count(static use => use.Combo3Number > 0)}/{worked.Length}"
                + $"; 死亡比例{worked.Count(static use => use.IsDeath)}/{worked.Length}; 调用平均耗时{Number(weapon.Average(static use => use.Milliseconds))}";
        });
        return $"复杂度 <= {bound}:\n\n\t武器总出现的次数:{uses.Length}{string.Concat(weapons)}\n";
    }

    /// <summary>
    /// At most two decimals, with a point in every culture: 12.5 stays "12.5" and 3 becomes "3".
    /// </summary>
    private static string Number(double value) => value.ToString("0.##", CultureInfo.InvariantCulture);
}
