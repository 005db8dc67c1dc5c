/*
 * Checks the built-in difficulty tables against each other. Two tests parse the raw texts with
 * Rows and compare scripts, chapters and weapon conditions as plain data. The third goes through
 * the live managers and counts how often weak rounds bring a special script. xUnit builds a new
 * instance for each test, so each one starts with its own seeded host.
 */
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Tests.Generation;

/// <summary>The scripts and chapters that come with the game fit together. How they play is measured, not tested.</summary>
public sealed class DifficultyTableTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Seed = 1 });

    public void Dispose() => host.Dispose();

    [Fact]
    public void Every_script_begins_kindly_ends_the_round_and_names_known_chapters()
    {
        var chapters = Rows("difficulty_drama_segment", "difficulty_strategy").Select(c => Number(c, "StrategyId")).ToHashSet();
        var scripts = Rows("difficulty_drama", "difficulty_script");
        // Script ids may recur in several rows and are counted once each. A row without an id
        // would count as 0, the default that Number hands over.
        Assert.Equal((47, 67), (chapters.Count, scripts.DistinctBy(s => Number(s, "ScriptId")).Count()));
        Assert.All(scripts, script =>
        {
            var (ends, names) = (LitJsonTool.GetIntArrayValue(script, "ProgressSeg"), LitJsonTool.GetIntArrayValue(script, "StrategyId"));
            Assert.InRange(ends.Count, 3, 9);
            Assert.Equal(ends.Count, names.Count);
            // Strictly rising bounds are required: [5, 40] passes, but [40, 5] and [5, 5] differ
            // from their sorted, distinct form. The closing -1 is left out because it would break
            // the order.
            Assert.Equal(ends[..^1].Order().Distinct(), ends[..^1]);
            Assert.Equal(-1, ends[^1]);
            Assert.InRange(names[0], 1001, 1012);
            Assert.InRange(names[^1], 3901, 3902);
            Assert.Subset(chapters, names.ToHashSet());
        });
    }

    [Fact]
    public void Every_chapter_has_a_weapon_for_every_board_and_streak()
    {
        int[] weapons = [0, 1, 93, 97, 99, 400, 405, 409, 412, 932, 971, 1200, 1201, 1202, 1203];
        foreach (var chapter in Rows("difficulty_drama_segment", "difficulty_strategy"))
        {
            var rules = chapter["WhenAction"]!.Values.ToList();
            Assert.All(rules, rule => Assert.Subset(weapons.ToHashSet(), LitJsonTool.GetIntArrayValue(rule["Action"], "Weapon").ToHashSet()));
            var ranges = rules.ConvertAll(rule => Conditions.Select(key => LitJsonTool.GetIntArrayValue(rule["When"], key)).ToArray());
            // One streak value stands for both the current and the best streak, so a pair in which
            // they differ is not covered here.
            for (int complexity = 0; complexity < 800; complexity += 10)
                for (int streak = 0; streak < 40; streak++)
                    Assert.Contains(ranges, r => Holds(r[0], complexity) && Holds(r[1], streak) && Holds(r[2], streak));
        }
    }

    [Fact]
    public void The_kind_round_after_weak_ones_ends_too()
    {
        var round = new BlockGeneratorData { HistoryBestScore = 1000, CurScore = 200, DramaScore = 1000 };
        // 1600 points are 160 % of the target, which puts the round into the script's last part.
        var beyondBest = new BlockGeneratorData { CurScore = 1600, DramaScore = 1000 };
        int kindRounds = 0;
        for (int played = 0; played < 10; played++)
        {
            SessionManager.Instance.UpdateSessionCount(round.SessionCount, round);
            if (!SessionManager.Instance.CheckSpecialDrama(round, out int script))
                continue;
            kindRounds++;
            Assert.InRange(NVOfferNewBlockHelper11101.Instance.SelectStrategyId(script, beyondBest), 3901, 3902);
        }
        Assert.InRange(kindRounds, 5, 7);
    }

    private static readonly string[] Conditions = ["Complexity", "cur_streak_num_range", "round_best_streak_num_range"];

    /// <summary>
    /// A list without exactly two entries sets no limit, so a missing condition holds for any
    /// value. Both ends are included and a high of -1 is open: [5, -1] holds from 5 upwards.
    /// </summary>
    private static bool Holds(List<int> range, int value) => range is not [var low, var high] || (low <= value && (value <= high || high == -1));

    private static List<JsonTree> Rows(string table, string key) => [.. JsonTree.Parse(ConfigTexts.Get(table))[key]!.Values];

    private static int Number(JsonTree row, string key) => LitJsonTool.GetIntValue(row, key, 0);
}
