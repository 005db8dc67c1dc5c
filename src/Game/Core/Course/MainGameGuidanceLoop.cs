using Lumaret.Platform;

namespace Lumaret.Core;

/// <summary>
/// Plays the tutorial's levels: boards and trays from a file, where each group has one cell to go to. The last level can
/// leave its board to the first round.
/// </summary>
public sealed class MainGameGuidanceLoop(GameData gameData, IReadOnlyList<IRoundCompanion> companions, Action completeGuidance)
    : MainGameLoop(gameData, new NoTrays(), companions)
{
    /// <summary>A level whose board and tray the first round goes on with.</summary>
    private const int KeepsBoard = 2;

    private const float SecondsBetweenLevels = 1.5f;

    private readonly List<TouchBlockData> touchBlockDatas = []; // still to be placed
    private GuidanceData? guidanceData;
    private bool curStepIsClear;

    private PlayerData Player => GameData.PlayerData;

    /// <summary>The player's level, or null after the last.</summary>
    private LevelDataItem? Level => guidanceData?.LevelData.ElementAtOrDefault(Player.GuideLevel);

    public override void OnEnterClassic()
    {
        base.OnEnterClassic();
        Listen<GuidanceSkipEvent>(OnSkip);
        ResourceTool.LoadAsset<string>(AssetUtility.GetConfigAsset("MainGameGuidanceDataV2"), OnLoaded, () => OnLoaded(""), priority: 1000);
    }

    public override void Release()
    {
        base.Release();
        Fire(GuidanceCompleteEvent.Create());
    }

    public override void StartGame()
    {
        Round.Stage = RoundStage.Playing;
        StartGuidance();
    }

    protected override void DOClearLines(BlockGroupPutEvent put, IReadOnlyList<int> lines)
    {
        GameData.ClearLine(lines);
        curStepIsClear = lines.Count > 0;
        GameData.AddStreakStep(curStepIsClear);
        GameData.CountClearedLines(lines.Count, streakNum: 0);
        FillLines(put, lines);
        Effect.IsGuidance = Player.GuideType != KeepsBoard;
    }

    protected override void DOAddScore(BlockGroupPutEvent put)
    {
        var score = GameData.ScoreData;
        int best = score.BestScore;
        base.DOAddScore(put);
        score.BestScore = best; // practice beats no record
        score.IsNewHigh = false;
    }

    protected override void DOShowEffect(BlockGroupPutEvent put)
    {
        Effect.IsShowBestScoreEffect = Effect.IsNewHigh = false;
        Effect.ClearScreenScore = 0;
        FireEffect();
    }

    protected override void DORemoveBlockGroup(BlockGroupPutEvent put)
    {
        base.DORemoveBlockGroup(put);
        touchBlockDatas.RemoveAll(touch => touch.BlockGroupIndex == put.BlockGroupEntityData.GroupData.Index); // whichever the player took first
    }

    /// <summary>Asks for the next group, or for the next level when all are placed.</summary>
    protected override void CheckGameOverOrGenBlock()
    {
        if (touchBlockDatas is [var next, ..])
        {
            if (GameData.GetBottomBlocks()[next.BlockGroupIndex] is { } group)
                Fire(GuidanceShowEvent.Create(next.BlockGroupIndex, CellOf(next.BlockGroupPutPos), group, Player.GuideType));
            return;
        }
        Tell(TutorialStep.Solved, Level?.GuideSecondText, curStepIsClear);
        Player.GuideLevel++;
        Round.After(SecondsBetweenLevels, StartGuidance);
    }

    /// <summary>A new round is no part of the tutorial: the player wants to be through with it.</summary>
    protected override void ReplayGame()
    {
        Player.GuideType = PlayerData.MaxGuideLevel;
        Finish();
    }

    private static ChessPositionData CellOf(int[] place) => new(place[0], place[1]);

    /// <summary>What lies on a place of the file: the third number, or any colour.</summary>
    private static int BlockOf(int[] place) =>
        place.Length > 2 ? place[2] : Host.Current.Random.Next(1, Look.Current.BlockColorCount + 1);

    /// <summary>A file that is missing or cannot be used has no levels, which ends the tutorial.</summary>
    private void OnLoaded(string text)
    {
        guidanceData = RemoteText.TryParse("tutorial", text, Read, out var read) ? read : new GuidanceData([]);
        if (Round.Stage == RoundStage.Playing)
            StartGuidance();
    }

    /// <summary>Sets up each level once: one that fails later would leave the player before an empty board, at each start.</summary>
    private GuidanceData Read(string text)
    {
        var read = RecordJson.ReadSome<GuidanceData>(text);
        read.LevelData.ForEach(SetUp);
        return read;
    }

    private void OnSkip(object? sender, GuidanceSkipEvent happened) => Finish();

    /// <summary>Sets up the player's level, once both the file and the view are there.</summary>
    private void StartGuidance()
    {
        if (guidanceData == null)
            return;
        Tell(TutorialStep.Begun, Level?.GuideFirstText);
        if (Level is not { } level)
        {
            Finish();
            return;
        }
        SetUp(level);
        if (level.GuideType == KeepsBoard)
        {
            Player.GuideType = KeepsBoard;
            Finish(level.GuideFirstText);
            return;
        }
        Fire(GuidanceBlockGroupGenEvent.Create([.. GameData.GetBottomBlocks().Select(group => group as MainGuidanceBlockGroupData)]));
        Fire(ChessBlockInitEvent.Create(GameData.BasicData));
        Fire(TopScoreChangeEvent.CreateInitScore(GameData.ScoreData.CurScore, GameData.ScoreData.BestScore));
        CheckGameOverOrGenBlock();
    }

    private void SetUp(LevelDataItem level)
    {
        GameData.BasicData.ResetData();
        foreach (int[] place in level.AllData)
            GameData.GetChessBoard()[place[0], place[1]] = BlockOf(place);
        GameData.ResetStreak();
        touchBlockDatas.Clear();
        foreach (var touch in level.TouchBlockData)
        {
            if (touch.BlockGroupId is < 1 or > Shapes.Count)
                throw new InvalidDataException($"There is no shape {touch.BlockGroupId}.");
            var (x, y) = CellOf(touch.BlockGroupPutPos);
            GameData.GetBottomBlocks()[touch.BlockGroupIndex] =
                MainGuidanceBlockGroupData.CreateGroupData(touch.BlockGroupIndex, touch.BlockGroupId, x, y, BlockOf(touch.BlockGroupPutPos));
            touchBlockDatas.Add(touch);
        }
        GameData.SetScore(level.AllData.Count);
    }

    private void Finish(IEnumerable<string>? lastWords = null)
    {
        if (Player.IsGuidanceComplete())
            return;
        Tell(TutorialStep.Over, lastWords);
        ChangeRound(RoundStage.Left);
        if (Player.GuideType != KeepsBoard)
        {
            GameData.SetScore(0);
            GameData.BasicData.ResetData();
            Fire(ChessBlockResetEvent.Create());
            Fire(BlockGroupRemoveAllEvent.Create());
        }
        Player.GuideLevel = PlayerData.MaxGuideLevel;
        GameData.BeginCounting();
        completeGuidance();
    }

    private void Tell(TutorialStep step, IEnumerable<string>? words, bool hasCleared = false) =>
        Fire(TutorialStepEvent.Create(step, Player.GuideLevel, hasCleared, words?.FirstOrDefault() ?? ""));

    /// <summary>Its levels bring their own.</summary>
    private sealed class NoTrays : ITraySource
    {
        public void RoundBegins() { }

        public IReadOnlyList<BlockGroupData> Deal() => throw new NotSupportedException("The tutorial deals no trays.");

        public void RoundOver() { }
    }
}
