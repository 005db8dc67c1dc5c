using System.Globalization;
using Lumaret.Core;

namespace Lumaret.Journey;

public enum JLevelMode
{
    /// <summary>So many points.</summary>
    Score = 0,

    /// <summary>So many items of some kinds, which sit on blocks.</summary>
    Collection = 1,
}

/// <summary>A level as the level files have it. What they write in short is decoded here.</summary>
public sealed record DRLevelData
{
    private const int Colours = 4;

    /// <summary>Its number in the file, from 0.</summary>
    public int LevelId { get; init; }

    /// <summary>"score", or what is collected: "tovrin" (gems), "apple", "mailbox".</summary>
    public string LevelType { get; init; } = "";

    /// <summary>"0,1500" for 1500 points, "110,12;112,8" for 12 blocks of one kind and 8 of another.</summary>
    public string LevelGoal { get; init; } = "";

    /// <summary>The first board, a number for each cell: the block × 100 + 10 × x + y. Without a block it is some colour.</summary>
    public IReadOnlyList<int> LevelInit { get; init; } = [];

    /// <summary>Weights for how many gems a new tray brings: none, one and so on.</summary>
    public IReadOnlyList<float> TovrinFrequency { get; init; } = [];

    /// <summary>For each goal, the weight with which a gem of a new tray is one of its kind.</summary>
    public IReadOnlyList<int> TovrinRate { get; init; } = [];

    /// <summary>For each goal, how many gems may come beyond those needed.</summary>
    public IReadOnlyList<int> TovrinLimit { get; init; } = [];

    /// <summary>Whether trays bring gems.</summary>
    public bool HasGemTrays => Says("tovrin");

    /// <summary>Whether it can be won at all. One that cannot counts as missing.</summary>
    public bool HasGoal => GetLevelMode() == JLevelMode.Score ? GetLevelScoreTarget() > 0 : GetCollectTargetSetting().Count > 0;

    /// <summary>Whether who has begun one can go on with the other.</summary>
    public bool IsSameConfig(DRLevelData? other) =>
        other != null && (LevelType, LevelGoal) == (other.LevelType, other.LevelGoal) && LevelInit.SequenceEqual(other.LevelInit);

    public JLevelMode GetLevelMode() => Says("score") ? JLevelMode.Score : JLevelMode.Collection;

    /// <summary>The points that a score level asks for; 0 when that cannot be read.</summary>
    public int GetLevelScoreTarget() => ReadPair(LevelGoal)?.Second ?? 0;

    /// <summary>
    /// What a collection level asks for. Two goals of a kind are one, with the sum; what cannot be read or has no block that
    /// counts for it is left out.
    /// </summary>
    public List<CollectItemInfo> GetCollectTargetSetting()
    {
        var goals = new List<CollectItemInfo>();
        foreach (string text in LevelGoal.Split(';'))
            if (ReadPair(text) is not (var item, > 0 and var count) || !JBlockHelper.Instance.HasTarget(item))
                Logging.LogError($"Level {LevelId} has a goal that nobody can reach: \"{text}\"");
            else if (goals.Find(goal => goal.ItemId == item) is { } same)
                same.ItemNeedCount += count;
            else
                goals.Add(new CollectItemInfo { ItemId = item, ItemNeedCount = count });
        return goals;
    }

    /// <summary>Makes the first board. Of blocks for the same cell the last one counts; deeper layers are left out.</summary>
    public int[,] GetLevelInitBoard(Random chance)
    {
        int[,] board = new int[BoardMask.Size, BoardMask.Size];
        foreach (int cell in LevelInit)
        {
            var (block, x, y) = (cell / 100, cell / 10 % 10, cell % 10);
            if (cell < 0 || x >= BoardMask.Size || y >= BoardMask.Size)
                Logging.LogError($"Level {LevelId} has a block that lies beside the board: {cell}");
            else if (block == 0)
                board[x, y] = chance.Next(1, Colours + 1);
            else if (JBlockHelper.Instance.GetBlockSettingData(block).Depth == 0)
                board[x, y] = block;
        }
        return board;
    }

    private bool Says(string kind) => LevelType.Contains(kind, StringComparison.OrdinalIgnoreCase);

    private static (int First, int Second)? ReadPair(string text) =>
        text.Split(',') is [var first, var second] && int.TryParse(first, CultureInfo.InvariantCulture, out int a)
        && int.TryParse(second, CultureInfo.InvariantCulture, out int b) ? (a, b) : null;
}
