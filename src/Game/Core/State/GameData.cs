/*
 * Joins what a round consists of behind one object: board and tray come from the base class,
 * counts, scores, offers and the last placement from the records held here, and the streak from
 * the score manager. The getters read these on each call and keep no copy. Init puts loaded
 * objects in place of the initial ones, so take references to the records only after it.
 */
namespace Lumaret.Core;

/// <summary>
/// The whole state of the classic game. The round changes it, and saves it after each event; views, boosters and reports read it.
/// </summary>
public partial class GameData : BaseGameData, IGameDataGetter
{
    private readonly GameScoreManager scoreManager = new();

    public PlayerData PlayerData { get; private set; } = new();

    public ScoreData ScoreData { get; private set; } = new();

    public DramaData DramaData { get; private set; } = new();

    public BoardData BoardData { get; private set; } = new();

    /// <summary>
    /// Null unless the last offer's weapon succeeded; resetting the round's offers makes it null
    /// again.
    /// </summary>
    public override int? SuccessfulWeapon => DramaData.WeaponSuccess ? DramaData.WeaponId : null;

    protected override string BasicDataKey => "GameBaseData";

    public override string GetModuleKey() => "GameData";

    public int GetStreakLeft() => GetStreakData().InStreakLeftStep;

    public int GetStreakNum() => GetStreakData().SequenceStep;

    public bool IsInStreak() => GetStreakData().IsInCombo;

    public StreakScoreRule GetStreakData() => scoreManager.GetStreakData();

    /// <summary>
    /// Copies into the rule that the manager already holds, which stores it at its next step or
    /// reset.
    /// </summary>
    public void SetComboData(StreakScoreRule lastStreakData) => GetStreakData().CopyFrom(lastStreakData);

    public int GetHisBestScore() => ScoreData.HistoryBestScore;

    public int GetRealTimeScore() => ScoreData.CurScore;

    public void SetScore(int score) => ScoreData.CurScore = score;

    /// <summary>
    /// Worked out anew from the board. A midpoint rounds to the even digit: 0.125 gives 0.12.
    /// </summary>
    public float GetComplexity() => MathF.Round(Roughness.ComplexityOf(BoardMask.Of(GetChessBoard())), 2);

    public int GetBoardBlockNum() => BasicData.Mask.Count;

    public int GetDramaId() => DramaData.DramaId;

    public int GetSegmentId() => DramaData.ChapterId;

    public BasicData GetBasicData() => BasicData;

    public int GetCurPutCount() => PlayerData.PutBlockCount;

    public int GetCurGenBlockCount() => PlayerData.BlockGenCount;

    public int GetClearCount() => PlayerData.ClearLineCount;

    public int GetCurRefreshMaxCombo() => PlayerData.CurRefreshMaxCombo;

    public int GetRoundCount() => PlayerData.RoundCount;

    public bool IsGuidanceComplete() => PlayerData.IsGuidanceComplete();

    /// <summary>Whether some group of the tray fits nowhere.</summary>
    /// <param name="placedSlot">A slot whose group lies on the board already, or -1.</param>
    public bool HasGrayBlock(int placedSlot = -1) => Groups().Any(group => group.Index != placedSlot && !BlockGroupCanPlace(group.ShapeId));

    /// <summary>
    /// Empty is no block, so the range starts above it. A colour's id is its TextureId plus one.
    /// </summary>
    protected override bool HasBlock(int id) => id is (> BlockIds.Empty and <= BlockIds.LastColour) or BlockIds.Star;
}
