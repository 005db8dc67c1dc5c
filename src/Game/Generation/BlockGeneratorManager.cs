/*
 * Makes the next tray offer from the state of the round. UpDataGeneratorData has to run first: it
 * refreshes weaponInputData, scoreData and generatorBlockData from the live game, and the data it
 * returns is handed to OfferNewBlockGroups. From there ChooseChapter names a chapter, UseChapter
 * finds its weapon, and UsePlan runs that weapon on the board read earlier. Each step writes its
 * part into the shared ResultData, which is reset at the start of an offer. Subclasses can replace
 * how scripts and weapons are chosen, or the whole offer.
 */
using Lumaret.Core;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Generation;

/// <summary>
/// Answers every empty tray. The round's script follows its progress towards the target score and names a chapter, the
/// chapter chooses a weapon by the board, and the weapon chooses the shapes.
/// </summary>
public class BlockGeneratorManager
{
    /// <summary>Segments that choose their weapons by themselves have higher ids.</summary>
    public const int MaxNormalChapter = 100000;

    private readonly BlockGeneratorData generatorBlockData = new();
    private readonly WeaponInputData weaponInputData = new();
    /// <summary>
    /// Kept from the last look at the round, because TakeScript needs it only while the round has
    /// no target score.
    /// </summary>
    private DramaScoreData scoreData;

    /// <summary>The offer being made.</summary>
    protected BlockGeneratorResultData ResultData { get; } = new();

    /// <summary>Looks at the round. Call it before each offer and hand the result over to it.</summary>
    public BlockGeneratorData UpDataGeneratorData(GameData game)
    {
        ReadRound(game);
        scoreData = DramaScoreData.Create(game);
        return generatorBlockData.BuildData(game);
    }

    /// <summary>Settles from which score on this round is endless.</summary>
    public void StartNewGame(GameData game)
    {
        // The endless rule is tested on freshly built data. Its answers go into the round's own
        // record, from which BuildData copies them for every later offer.
        EndlessModeManager.Instance.UseEndlessChapter(UpDataGeneratorData(game), out int endlessScore, out int chapterId);
        game.DramaData.CurRoundEndlessScore = endlessScore;
        game.DramaData.CurRoundEndlessChapterId = chapterId;
    }

    /// <returns>The offer. The next one writes over it.</returns>
    public virtual BlockGeneratorResultData OfferNewBlockGroups(BlockGeneratorData data)
    {
        var reporter = GameStrategyManager.Instance.Reporter;
        bool isReported = GameEntry.GameMode != GameMode.Editor;
        if (isReported)
            reporter?.ReportCurWeaponSituation(data.ReviveChapterId != null);

        // Must precede ChooseChapter, which may already write the target score and script into the
        // result.
        ResultData.SetDefault(data);
        int chapter = ChooseChapter(data, out bool isSecondChance);
        UseChapter(chapter, data);

        if (chapter > MaxNormalChapter)
            reporter?.RecodeChapterEnter(chapter, data.CurScore, data.BlockGenCount);
        if (isReported)
        {
            reporter?.OnWeaponTrigger(ResultData.ChapterWeaponId, ResultData.WeaponSuccess);
            reporter?.RecodeWeaponResult(ResultData, isSecondChance);
        }
        return ResultData;
    }

    /// <summary>
    /// A revive wins over endless mode, and endless mode over the script. Only null means no
    /// revive, so a chapter id of 0 would still be used. With EndlessScore 5000, a score of 5000 is
    /// already endless; with -1 the first test fails and the script decides. The first two ways
    /// return without settling a script or target.
    /// </summary>
    private int ChooseChapter(BlockGeneratorData data, out bool isSecondChance)
    {
        isSecondChance = data.ReviveChapterId != null;
        if (data.ReviveChapterId is { } chapter)
        {
            ReportBeforeScript(data, "SecondChance");
            return chapter;
        }
        if (data.EndlessScore >= 1 && data.CurScore >= data.EndlessScore)
        {
            ReportBeforeScript(data, "EndlessScore");
            return data.EndlessChapterId;
        }
        // TakeScript is evaluated before the call, so data already holds the target score when the
        // strategy is selected.
        return NVOfferNewBlockHelper11101.Instance.SelectStrategyId(TakeScript(data), data);
    }

    /// <summary>A chapter comes before the round has a script.</summary>
    private static void ReportBeforeScript(BlockGeneratorData data, string reason)
    {
        if (data.DramaId == -1)
            PlatformBridge.logESEvent("LumaretTest", new Dictionary<string, object> { ["Drama-1"] = reason });
    }

    /// <summary>Settles the round's target and script when this is its first offer by a script.</summary>
    protected int TakeScript(BlockGeneratorData data)
    {
        // Any target below 1 counts as not chosen. The new one is also written to data, so that
        // the script choice below can see it.
        if (data.DramaScore < 1)
            ResultData.DramaScore = data.DramaScore = DramaScoreManager.Instance.GetScore(scoreData);
        // A script once settled is kept; otherwise a special one goes before the ordinary choice.
        int script = data.DramaId != -1 ? data.DramaId
            : SessionManager.Instance.CheckSpecialDrama(data, out int special) ? special
            : ChooseScript(data);
        if (script == -1)
        {
            Logging.LogWarning("The script of this round is configured as -1.");
            script = 0;
        }
        // Script 0 is recorded as DefaultScriptId but returned as 0; any other id is recorded and
        // returned unchanged.
        ResultData.DramaId = script == 0 ? UserLayeringManager.DefaultScriptId : script;
        return script;
    }

    /// <summary>The script of an ordinary round.</summary>
    protected virtual int ChooseScript(BlockGeneratorData data) => UserLayeringManager.Instance.SelectScriptId(data);

    protected virtual int ChooseWeapon(int chapterId, BlockGeneratorData data) => ChapterManager.Instance.GetUseWeapon(chapterId, data);

    protected BlockGeneratorResultData UseChapter(int chapterId, BlockGeneratorData data)
    {
        ResultData.ChapterId = chapterId;
        // Chapter 100000 still goes through ChooseWeapon; 100001 is the first whose weapon comes
        // from the strategy manager.
        ResultData.ChapterWeaponId = chapterId > MaxNormalChapter
            ? GameStrategyManager.Instance.GetStateWeaponId(chapterId)
            : ChooseWeapon(chapterId, data);
        UsePlan(ResultData.ChapterWeaponId);
        // Needs the WeaponSuccess that UsePlan has just set.
        GameStrategyManager.Instance.RecodeWeaponSuccess(ResultData.WeaponSuccess, chapterId);
        return ResultData;
    }

    private void UsePlan(int weaponId)
    {
        var weapons = GameStrategyManager.Instance.WeaponManager;
        // Choose may put another weapon in place of the requested one. WeaponId then names the one
        // that ran, while ChapterWeaponId keeps the one the chapter asked for.
        weaponId = weapons.Choose(weaponId, out bool isRandom);
        ResultData.IsUseSpecialWeapon = isRandom ? 1 : 0;
        var result = weapons.UseWeapon(weaponId, weaponInputData);
        ResultData.GenWeaponData = result.GenBlockData;
        ResultData.WeaponId = weaponId;
        ResultData.WeaponSuccess = result.IsSuccess;
        ResultData.WeaponTimeOut = result.IsTimeOut;
    }

    private void ReadRound(GameData game)
    {
        // One board array serves the weapon and all the measures below, so they describe the same
        // position.
        int[,] board = game.BasicData.GetHPBoardArr();
        weaponInputData.BoardArr = board;
        weaponInputData.CurScore = game.ScoreData.CurScore;
        weaponInputData.CurBoardOutEdge = WeaponHelper.GetOutEdgeNum(board);
        weaponInputData.CurComplexity = WeaponHelper.GetWeightValue(board);
        weaponInputData.ClearLineTime = game.PlayerData.ClearLineTime;
        weaponInputData.InEdgeNum = WeaponHelper.GetInEdgeNum(board);
        weaponInputData.IsInStreak = game.IsInStreak();
        weaponInputData.ClearLineCount = game.PlayerData.ClearLineCount;
        weaponInputData.RandomRescueComplexity = game.DramaData.RandomRescueComplexity;
        weaponInputData.WeaponInRoundTotal = game.DramaData.WeaponInRoundTotal;
        weaponInputData.CurGenComplexity = game.BoardData.CurGenComplexity;
        weaponInputData.GenBlockCount = game.PlayerData.BlockGenCount;
    }
}
