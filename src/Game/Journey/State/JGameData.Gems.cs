using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>How trays bring the gems that a level asks for.</summary>
public sealed partial class JGameData
{
    private const int UsualRate = 10;

    private bool BringsGems => JLevelData is { CurMode: JLevelMode.Collection, CurLevelConfig.HasGemTrays: true };

    /// <summary>New groups take the place of those that are left. Their items may come again.</summary>
    public override BlockGroupData?[] TakeTray(IReadOnlyList<BlockGroupData> dealt)
    {
        foreach (var group in Groups())
            foreach (var block in group.Blocks)
                if (GoalOf(block.BlockId) is { } goal)
                    goal.ItemGenCount--;
        return base.TakeTray(dealt);
    }

    /// <summary>Turns some blocks of a new tray into gems, one a group at most.</summary>
    public void AddGems()
    {
        if (!BringsGems || JLevelData.CurLevelConfig is not { } level)
            return;
        var goals = JLevelData.CurCollectSetting;
        int[] room = GetRoomForGems(level);
        var slots = Groups().ToList();
        ArrayTools.Shuffle(slots);
        foreach (var group in slots.Take(DrawIndex(level.TovrinFrequency.Count, i => level.TovrinFrequency[i])))
        {
            int drawn = DrawIndex(goals.Count, i => room[i] < 1 ? 0 : RateOf(i, level));
            if (drawn < 0)
                return;
            room[drawn]--;
            if (group.Blocks.Exists(static block => block.BlockId > BlockIds.LastColour) || ArrayTools.RandomChoice(group.Blocks) is not { } chosen)
                continue; // it carries a star
            chosen.BlockId = goals[drawn].ItemId;
            goals[drawn].ItemGenCount++;
        }
    }

    /// <summary>How many gems trays may still bring for each goal. A list of the level that is too short gives no more than what is needed.</summary>
    private int[] GetRoomForGems(DRLevelData level) =>
        [.. JLevelData.CurCollectSetting.Select((goal, i) => RateOf(i, level) > 0 && JBlockHelper.Instance.GetBlockSettingData(goal.ItemId).IsGem
            ? Math.Max(level.TovrinLimit.ElementAtOrDefault(i) + goal.ItemNeedCount - goal.ItemGenCount, 0) : 0)];

    private static int RateOf(int goal, DRLevelData level) => goal < level.TovrinRate.Count ? level.TovrinRate[goal] : UsualRate;

    /// <summary>An index drawn by weight; -1 when none has any.</summary>
    private static int DrawIndex(int count, Func<int, float> getWeight)
    {
        var weighty = Enumerable.Range(0, count).Where(i => getWeight(i) > 0).ToList();
        return ArrayTools.RandomChoice(weighty, i => getWeight(weighty[i]), -1);
    }
}
