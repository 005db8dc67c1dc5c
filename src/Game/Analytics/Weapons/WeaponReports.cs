using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Analytics;

/// <summary>
/// Tells how the weapons do in classic rounds: what each offers, what the player makes of it until the next offer, and how
/// often each is used. Offers do not depend on it.
/// </summary>
public sealed partial class WeaponReports : SingletonPrefsData<WeaponReports>, IOfferReporter
{
    private const int InstinctPuzzle = 991, Rescue = 3;
    private const int MostSolveResults = 10;

    private readonly WeaponBandCounts usingData = new();
    private WeaponReportData reportData = new();
    private WeaponStateEnterData stateEnter = new();
    private WeaponResultData lastOffer = new();

    /// <summary>The classic round. Without one, as in the journey, there is nothing to tell.</summary>
    private static IGameDataGetter? Game => MainGameManager.Instance.MainGameDataGetter;

    /// <summary>The weapons whose every offer is reported.</summary>
    private static int[] ReportedWeapons =>
        ArrayTools.SplitStringToIntArray(PlatformBridge.getConfigString("Application.ESReport.RefreshReport", ""), ',');

    /// <summary>Whether the last offer was a puzzle that ought to be hard.</summary>
    private bool IsPuzzleOpen => lastOffer is { IsSuccess: true, WeaponId: InstinctPuzzle or Rescue };

    /// <summary>How often each weapon has offered what it was made for.</summary>
    public IReadOnlyDictionary<int, int> SuccessesInRound => reportData.WeaponSuccessInRound;

    public override string GetModuleKey() => "WeaponReporter";

    /// <summary>Tells what has become of the last offer.</summary>
    public void ReportCurWeaponSituation(bool isSecondChance)
    {
        if (Game is { } game && ReportedWeapons.Contains(lastOffer.WeaponId))
            ReportOffer(game);
        if (IsPuzzleOpen)
            ReportPuzzle(isSolved: !reportData.IsUserBooster && !isSecondChance && !lastOffer.IsSecondChance);
    }

    /// <summary>A segment that chooses by itself makes an offer. Only its first in a round counts.</summary>
    public void RecodeChapterEnter(int chapterId, int score, int genBlockCount)
    {
        reportData.SegmentBeginScore.TryAdd(chapterId, score);
        reportData.SegmentBeginRefresh.TryAdd(chapterId, genBlockCount);
    }

    public void RecodeStateEnter(int chapterId, int stateId)
    {
        ArrayTools.DicAddCounter(reportData.StateEnterCount, chapterId * 100 + stateId);
        if (Game is { } game)
        {
            stateEnter = new WeaponStateEnterData
            {
                ChapterID = chapterId,
                StateID = stateId,
                CurScore = game.GetRealTimeScore(),
                Complexity = game.GetComplexity(),
                RefreshCount = game.GetCurGenBlockCount(),
            };
        }
    }

    /// <param name="weaponId">The weapon that was due, whichever has served.</param>
    public void OnWeaponTrigger(int weaponId, bool isSuccess)
    {
        reportData.CurRefreshCount++;
        ArrayTools.DicAddCounter(reportData.WeaponInRound, weaponId);
        if (isSuccess)
            ArrayTools.DicAddCounter(reportData.WeaponSuccessInRound, weaponId);
    }

    /// <summary>After an offer: keeps what will have to be known at the next one.</summary>
    public void RecodeWeaponResult(BlockGeneratorResultData result, bool isSecondChance)
    {
        if (Game is not { } game)
            return;
        if (result is { WeaponId: InstinctPuzzle, WeaponSuccess: true })
            ArrayTools.DicAddCounter(GlobalPlayerData.LTData.LTWeaponTotalCountDic, InstinctPuzzle);
        if (lastOffer is { WeaponId: InstinctPuzzle, IsSuccess: true } && !isSecondChance && !reportData.IsUserBooster)
        {
            ArrayTools.DicAddCounter(GlobalPlayerData.LTData.LTWeaponSolvedCountDic, InstinctPuzzle);
            AddWeapon991SolveCount(isSolved: true);
        }

        lastOffer = new WeaponResultData
        {
            WeaponId = result.WeaponId,
            LastWeaponId = result.LastWeaponId,
            IsSuccess = result.WeaponSuccess,
            IsTimeOut = result.WeaponTimeOut,
            GenBlockData = string.Join(',', result.GenWeaponData.GetBlockIds()),
            ClearCount = game.GetClearCount(),
            Complexity = game.GetComplexity(),
            StreakNum = game.GetStreakNum(),
            SegmentId = result.ChapterId,
            RefreshBoard = WeaponTools.GetCurBoard(game.GetChessBoard()),
            Score = game.GetRealTimeScore(),
            BlockGenCount = result.BlockGenCount,
            GreyBlockSolvedCount = result.GreyBlockSolvedCount,
            IsSecondChance = isSecondChance,
        };
        reportData.IsUserBooster = false;
        SaveReportData();
        usingData.OnWeaponResult(result.WeaponId, result.WeaponSuccess, result.WeaponTimeOut, lastOffer.Complexity);
    }

    /// <summary>The round has ended on the last offer.</summary>
    public void RecodeGameOver(GameData gameData)
    {
        if (IsPuzzleOpen)
            ReportPuzzle(isSolved: false);
        if (lastOffer is { WeaponId: InstinctPuzzle, IsSuccess: true })
            AddWeapon991SolveCount(isSolved: false);
        usingData.OnGameOver(gameData.GetComplexity());
    }

    public void ResetDataOnGameOver()
    {
        reportData.ResetRound();
        stateEnter = new WeaponStateEnterData { ChapterID = stateEnter.ChapterID, StateID = stateEnter.StateID };
        lastOffer = new WeaponResultData();
        usingData.Clear();
    }

    /// <summary>Keeps a round that may be resumed after a restart.</summary>
    public void OnApplicationPause()
    {
        SaveReportData();
        SaveData("WeaponStateEnterData", stateEnter);
        SaveData("WeaponResultData", lastOffer);
    }

    protected override void OnSingletonInit()
    {
        reportData = GetData("WeaponReporterData", reportData);
        stateEnter = GetData("WeaponStateEnterData", stateEnter);
        lastOffer = GetData("WeaponResultData", lastOffer);
        GameEntry.Event.Subscribe<BoosterUseEvent>(OnBoosterUse);
    }

    private void OnBoosterUse(object? sender, BoosterUseEvent happened)
    {
        reportData.IsUserBooster = true;
        SaveReportData();
    }

    private void AddWeapon991SolveCount(bool isSolved)
    {
        var results = reportData.Weapon991SolveResult;
        bool isFull = results.Count >= MostSolveResults;
        if (isFull)
            results.RemoveAt(0);
        results.Add(isSolved);
        SaveReportData();
        if (isFull)
            EsCustomBaseDataManager.Instance.SetWeapon991SolveRate(MathF.Round(results.Count(solved => solved) / (float)results.Count, 3));
    }

    private void SaveReportData() => SaveData("WeaponReporterData", reportData);
}
