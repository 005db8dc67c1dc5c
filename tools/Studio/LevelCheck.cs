/*
 * Checks a level of the journey for things that would make it unfair or tedious, and can lower its
 * gem goals. Complain runs the checks one after the other and yields a sentence for each that
 * fails, so a sound level yields nothing. The goals are read from the level's text by ReadGoals;
 * CheckTovrinNums returns a changed copy and leaves the level itself as it was.
 */
using System.Globalization;
using Lumaret.Journey;

namespace Lumaret.Studio;

/// <summary>Tells the maker of a level what players would suffer from.</summary>
public static class LevelCheck
{
    private const int Mailbox = 120, LettersOfMailbox = 3;
    private const int GroupsToEase = 2 * GameConfig.DepthCount; // two trays
    private const int FewestGems = 80, MostGems = 90; // of a goal that has been too large

    public static IEnumerable<string> Complain(DRLevelData level, Random random)
    {
        foreach (var (item, missing) in JGameData.GetMissingItems(level))
            yield return $"asks for {DrawnLevel.WriteGoal(item, missing)} more than board and trays bring";
        if (!JourneyTrays.CanBegin(level))
            yield return "is lost before the first drop";
        if (CountMissingMailboxes(level) is > 0 and var mailboxes)
            yield return $"is long without {mailboxes} more mailboxes";
        // The same level comes back when its gems are few enough, so a different goal text means
        // that some were taken. The suggested counts depend on the random draw and can differ
        // between two runs.
        if (CheckTovrinNums(level, random) is var lighter && lighter.LevelGoal != level.LevelGoal)
            yield return $"asks for too many gems: \"goal {string.Join(' ', ReadGoals(lighter).Select(static goal => DrawnLevel.WriteGoal(goal.Id, goal.Count)))}\" would do";
        if (!new LayeredBoard(level).CheckWeightByFitClear(GroupsToEase))
            yield return "begins on a crowded board that no clear can ease";
    }

    /// <summary>How many more would keep a goal of letters from taking long.</summary>
    private static int CountMissingMailboxes(DRLevelData level)
    {
        // An entry of the board holds the block in its hundreds and the cell in its last two
        // digits.
        int letters = ReadGoals(level).Where(static goal => goal.Id == Mailbox).Sum(static goal => goal.Count), mailboxes = level.LevelInit.Count(static cell => cell / 100 == Mailbox);
        int needed = DivideUp(letters, LettersOfMailbox);
        // For 15 letters 5 mailboxes are needed, so a board with 2 lacks 3. Up to 9 letters pass,
        // and so does a board without any mailbox.
        return mailboxes > 0 && needed > LettersOfMailbox ? Math.Max(needed - mailboxes, 0) : 0;
    }

    /// <summary>Takes from all gem goals in turn when they are too many together.</summary>
    public static DRLevelData CheckTovrinNums(DRLevelData level, Random random)
    {
        var goals = ReadGoals(level);
        // Places in the list of goals, so that a lowered count goes back where it came from.
        int[] gems = [.. goals.Index().Where(static goal => JBlockHelper.Instance.GetBlockSettingData(goal.Item.Id).IsGem).Select(static goal => goal.Index)];
        int all = gems.Sum(i => goals[i].Count);
        if (all <= MostGems)
            return level;
        int[] limits = [.. level.TovrinLimit];
        // Goals of 60 and 40 gems make 100. If 85 is drawn, 15 must go: the first goal gives 8 and
        // the second 7, which leaves 52 and 33.
        for (int turn = 0, left = all - random.Next(FewestGems, MostGems + 1); left > 0; turn++)
        {
            int place = turn % gems.Length, i = gems[place];
            if (goals[i].Count == 1)
                continue; // it would be no goal any more
            goals[i] = goals[i] with { Count = goals[i].Count - 1 };
            // The limits are counted along the gem goals alone, hence the place among those and
            // not the one among all goals.
            if (place < limits.Length)
                limits[place] = Math.Max(limits[place] - 1, 0);
            left--;
        }
        return level with { LevelGoal = string.Join(';', goals.Select(static goal => $"{goal.Id},{goal.Count}")), TovrinLimit = limits };
    }

    /// <summary>
    /// A level played for score has no pairs of item and count to split, so it gets an empty list
    /// and passes the checks on letters and gems.
    /// </summary>
    private static List<(int Id, int Count)> ReadGoals(DRLevelData level) => level.GetLevelMode() == JLevelMode.Score ? [] :
        [.. level.LevelGoal.Split(';').Select(static goal => goal.Split(',')).Select(static pair => (int.Parse(pair[0], CultureInfo.InvariantCulture), int.Parse(pair[1], CultureInfo.InvariantCulture)))];

    private static int DivideUp(int amount, int by) => (amount + by - 1) / by;
}
