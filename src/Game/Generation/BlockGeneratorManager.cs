using Lumaret.Core;
using Lumaret.Generation.Strategies;
using Lumaret.Generation.Weapons;
using Lumaret.Startup;

namespace Lumaret.Generation;

/// <summary>
/// Answers every empty tray. The round's script follows its progress towards the target score and names a chapter, the
/// chapter chooses a weapon by the board, and the weapon chooses the shapes.
/// </summary>
public sealed class BlockGeneratorManager
{
    /// <summary>Segments that choose their weapons by themselves have higher ids.</summary>
    public const int MaxNormalChapter = 100000;

    private readonly BlockGeneratorData generatorBlockData = new();
    private readonly BlockGeneratorResultData resultData = new();
    private readonly WeaponInputData weaponInputData = new();
    private DramaScoreData scoreData;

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
        EndlessModeManager.Instance.UseEndlessChapter(UpDataGeneratorData(game), out int endlessScore, out int chapterId);
        game.DramaData.CurRoundEndlessScore = endlessScore;
        game.DramaData.CurRoundEndlessChapterId = chapterId;
    }

    /// <returns>The offer. The next one writes over it.</returns>
    public BlockGeneratorResultData OfferNewBlockGroups(BlockGeneratorData data)
    {
        resultData.SetDefault(data);
        if (data.EndlessScore >= 1 && data.CurScore >= data.EndlessScore)
            return UseChapter(data.EndlessChapterId, data);

        if (data.DramaScore < 1)
            resultData.DramaScore = data.DramaScore = DramaScoreManager.Instance.GetScore(scoreData);
        int script = data.DramaId == -1 ? ChooseScript(data) : data.DramaId;
        resultData.DramaId = script == 0 ? UserLayeringManager.DefaultScriptId : script;
        int chapter = NVOfferNewBlockHelper11101.Instance.SelectStrategyId(script, data, out var band);
        resultData.DramaProcess = band;
        return UseChapter(chapter, data);
    }

    /// <summary>The script for the whole round: one for a particular moment, else that of the player's layer.</summary>
    private static int ChooseScript(BlockGeneratorData data)
    {
        int script = SessionManager.Instance.CheckSpecialDrama(data, out int special) ? special : UserLayeringManager.Instance.SelectScriptId(data);
        if (script != -1)
            return script;
        Logging.LogWarning("The script of this round is configured as -1.");
        return 0;
    }

    private BlockGeneratorResultData UseChapter(int chapterId, BlockGeneratorData data)
    {
        resultData.ChapterId = chapterId;
        UsePlan(chapterId > MaxNormalChapter
            ? GameStrategyManager.Instance.GetStateWeaponId(chapterId)
            : ChapterManager.Instance.GetUseWeapon(chapterId, data));
        GameStrategyManager.Instance.RecodeWeaponSuccess(resultData.WeaponSuccess, chapterId);
        return resultData;
    }

    private void UsePlan(int weaponId)
    {
        var weapons = GameStrategyManager.Instance.WeaponManager;
        if (IsRandomWeaponDue())
        {
            weaponId = weapons.RandomWeapon();
            resultData.IsUseSpecialWeapon = 1;
        }
        var result = weapons.UseWeapon(weaponId, weaponInputData);
        resultData.GenWeaponData = result.GenBlockData;
        resultData.WeaponId = weaponId;
        resultData.WeaponSuccess = result.IsSuccess;
        resultData.WeaponTimeOut = result.IsTimeOut;
    }

    /// <summary>An experiment with players who have known the game for some days.</summary>
    private static bool IsRandomWeaponDue()
    {
        long age = TimeTools.GetCurrentMSTime() - GlobalGameData.Instance.FirstOpenAppTimeTick;
        return age > EventDataManger.Instance.RandomWeaponActiveDay() * TimeTools.OneDayMM
            && DefaultRandomHelper.Range(0f, 1f) <= EventDataManger.Instance.RandomWeaponSeed();
    }

    private void ReadRound(GameData game)
    {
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
