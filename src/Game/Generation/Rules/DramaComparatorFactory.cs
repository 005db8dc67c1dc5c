/*
 * Translates the named conditions of a rule into comparators that each read one number from the
 * round's data. CreateMultiComparator finds the value for each name and pairs it with the rule's
 * numbers; the delegates run later, at each test. A null list throws while the rule is built,
 * because MultiComparator copies the sequence into an array at once, whereas an unknown name only
 * disables its own rule.
 */
using System.Globalization;

namespace Lumaret.Generation;

/// <summary>A number of the round that rules can ask for.</summary>
/// <param name="Scale">What the rule's two numbers are shares of.</param>
internal sealed record RoundValue(Func<BlockGeneratorData, float> Read, Func<BlockGeneratorData, float> Scale)
{
    public RoundValue(Func<BlockGeneratorData, float> read) : this(read, static _ => 1)
    {
    }
}

/// <summary>Turns the "When" of a rule into something that can be tested.</summary>
public static class DramaComparatorFactory
{
    /// <summary>
    /// A condition named "ava_weapon" is dropped, so a rule with nothing else matches every round.
    /// </summary>
    private const string BlockUseStart = "block", BlockUseEnd = "_used_num_range", Always = "ava_weapon";

    private static readonly RoundValue Unknown = new(static _ => float.NaN); // lies in no range

    /// <summary>
    /// ScoreRate divides first: 500 points against a best of 2000 read as 0.25.
    /// cur_score_pcnt_range keeps the 500 and gives 2000 as the scale for the rule's bounds. With a
    /// best of 0 the float division yields infinity or NaN and does not throw.
    /// </summary>
    private static readonly Dictionary<string, RoundValue> Values = new()
    {
        ["HisBestScore"] = new(static d => d.HistoryBestScore),
        ["ScoreRate"] = new(static d => (float)d.CurScore / d.HistoryBestScore),
        ["cur_score_range"] = new(static d => d.CurScore),
        ["cur_score_pcnt_range"] = new(static d => d.CurScore, static d => d.HistoryBestScore),
        ["Complexity"] = new(static d => Math.Max(0, d.CurGenComplexity)),
        ["round_count"] = new(static d => d.RoundCount),
        ["user_day"] = new(static d => d.ActiveDay),
        ["block_speed"] = new(static d => d.LastPutBlockTakeTime),
        ["block_generate_count"] = new(static d => d.BlockGenCount),
        ["block_num_range"] = new(static d => d.PutBlockCount),
        ["cur_streak_num_range"] = new(static d => d.StreakNum),
        ["round_best_streak_num_range"] = new(static d => d.StreakNumMax),
        ["cur_combo_num_range"] = new(static d => d.ComboMaxNum),
        ["allclear_num_range"] = new(static d => d.ClearBoardCount),
        ["round_laugh_num_range"] = new(static d => d.ManLaughTime),
        ["clear_num_range"] = new(static d => d.ClearLineTime),
        ["grey_solved_num_range"] = new(static d => d.GreyBlockSolvedCount),
        ["putback_num_range"] = new(static d => d.BlockPutBackTime),
        ["firstclear_block_num_range"] = new(static d => d.FirstClearBlockCount),
    };

    /// <param name="id">Names the rule in the log when it cannot be fulfilled.</param>
    public static MultiComparator CreateMultiComparator(int id, IReadOnlyDictionary<string, List<float>> when) =>
        new(when.Where(c => c.Key != Always).Select(c => new Comparator(FindValue(id, c.Key), c.Value ?? throw new FormatException($"{c.Key} has no numbers."))));

    private static RoundValue FindValue(int id, string key)
    {
        // In "block12_used_num_range" the slice 5..7 gives 12. "block_used_num_range" leaves an
        // empty slice, which does not parse, so the name counts as unknown. A shape without an
        // entry reads as 0.
        if (Values.TryGetValue(key, out var value))
            return value;
        // "block12_used_num_range" asks how often shape 12 was offered.
        if (key.StartsWith(BlockUseStart, StringComparison.Ordinal) && key.EndsWith(BlockUseEnd, StringComparison.Ordinal)
            && int.TryParse(key[BlockUseStart.Length..key.IndexOf('_')], CultureInfo.InvariantCulture, out int shape))
            return new(d => d.BlocksCount.GetValueOrDefault(shape));
        // Returning a value instead of throwing keeps the table's other rules in force.
        Logging.LogError($"Rule {id} asks for \"{key}\", which is not known. It is never chosen.");
        return Unknown;
    }
}
