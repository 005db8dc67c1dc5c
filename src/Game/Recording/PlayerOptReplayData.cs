using Lumaret.Core;
using Newtonsoft.Json;

namespace Lumaret.Recording;

/// <summary>A round as it was played. The names and the order of the members are the form in which records are kept and sent.</summary>
public sealed class PlayerOptReplayData
{
    /// <summary>1 when the classic game had boosters at the round's end.</summary>
    public int BoosterUnlockStatus { get; set; }

    /// <summary>The rounds of the player's life, at the end of this one.</summary>
    public int LTRoundCount { get; set; }

    public int HistoryBestScoreBeforePlay { get; set; }

    public int HistoryBestScore { get; set; }

    public int CurrentScore { get; set; }

    public int DramaId { get; set; }

    public int ReviveCount { get; set; }

    public int TargetScore { get; set; }

    public Dictionary<BoosterType, int>? BoosterOnGameStart { get; set; }

    /// <summary>Only in a record that does not begin on an empty board.</summary>
    public PlayerOptLevelData? levelData { get; set; }

    [JsonRequired]
    public List<PlayerOptReplayStepBase> Steps { get; set; } = [];

    /// <summary>In ms since 1970.</summary>
    public long StartTime { get; set; }

    public int PlayMode { get; set; } = (int)Platform.GameMode.Common;
}

public sealed class PlayerOptLevelData
{
    public int level_id { get; set; }

    public string? level_type { get; set; }

    public int level_degree { get; set; }

    public string? level_goal { get; set; }

    /// <summary>The cells that are taken at first, each as 10 · x + y.</summary>
    public int[]? level_init { get; set; }

    public int[]? block_init { get; set; }

    public static PlayerOptLevelData Of(BoardMask board) => new()
    {
        level_init = [.. from x in Enumerable.Range(0, BoardMask.Size)
                         from y in Enumerable.Range(0, BoardMask.Size)
                         where board[x, y]
                         select 10 * x + y],
    };

    /// <summary>The board that the round begins on. Numbers that mean no cell are left out.</summary>
    public BoardMask ReadBoard() =>
        new((level_init ?? []).Where(static cell => cell is >= 0 and < 10 * BoardMask.Size && cell % 10 < BoardMask.Size).Aggregate(0UL, static (all, cell) => all | BoardMask.Cell(cell / 10, cell % 10)));
}
