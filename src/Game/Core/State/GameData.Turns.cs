using Lumaret.Analytics;
using Lumaret.Features;
using Lumaret.Generation;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Core;

/// <summary>The steps of a turn: place, clear, judge and deal.</summary>
public partial class GameData
{
    private readonly BlockGeneratorManager blockGenerator = new();

    /// <summary>Nobody is told of rounds that a tool plays.</summary>
    private static GameReporter? Reporter => GameEntry.GameMode == GameMode.Editor ? null : GameReporter.Instance;

    /// <summary>Notes before a placement whether the group that will be left fits nowhere; that it fits again later is a feat.</summary>
    public void BeforePutBlockGroup(int groupDataIndex)
    {
        var others = BasicData.CurBottomBlocks.Where((group, slot) => group != null && slot != groupDataIndex).ToList();
        if (others is [{ } last])
            PlayerData.CurLastTwoBlockHasGrey = !BlockGroupCanPlace(last.ShapeId);
    }

    public override IReadOnlyList<PutBlock> PutBlockGroup(BlockGroupData groupData, int x, int y)
    {
        Reporter?.BeforePutBlock(this);
        BoardData.SetCurPutBlock(groupData.ShapeId, x, y);
        if (PlayerData.IsFirstDownBlockGroup)
            PlayerData.RefreshBlockPreference[groupData.Index]++;
        PlayerData.IsFirstDownBlockGroup = false;
        var put = base.PutBlockGroup(groupData, x, y);
        Reporter?.AfterPutBlockBeforeDataReset(this);
        return put;
    }

    /// <summary>All full lines of the board: columns first, each kind in its order.</summary>
    public IReadOnlyList<int> GetAllCanClearLines()
    {
        var board = BasicData.Mask;
        var positions = Enumerable.Range(0, BoardMask.Size).ToList();
        return [.. positions.Select(LineId.Column).Concat(positions.Select(LineId.Row)).Where(board.IsFull)];
    }

    /// <summary>Clears lines and counts the placement, which can have cleared none.</summary>
    public void DOClearLine(IReadOnlyList<int> clearLines)
    {
        ClearLine(clearLines);
        AddStreakStep(clearLines.Count > 0);
        CountClearedLines(clearLines.Count, GetStreakNum());
        Reporter?.AfterClearLine(clearLines);
        PlayerData.GuideType = 0;
    }

    /// <param name="streakNum">The streak's number after this placement.</param>
    public void CountClearedLines(int lineCount, int streakNum)
    {
        bool waitsForFirst = PlayerData is { RoundCount: 0, IsFirstClearLineCurRound: true };
        if (PlayerData.SetClearLine(lineCount, streakNum) is { } placements)
            NVReporterManager.Instance.ReportCombo3Interval(placements);
        if (waitsForFirst && !PlayerData.IsFirstClearLineCurRound)
            EventDataManger.Instance.LogFirstClearLine(PlayerData.FirstClearLineBlockCount);
    }

    /// <summary>Whether the tray is used up.</summary>
    public bool CheckNeedGenBlock()
    {
        var left = BasicData.CurBottomBlocks.OfType<BlockGroupData>().ToList();
        if (left is [{ } last])
            JudgeLastGroup(last);
        return left.Count == 0;
    }

    /// <summary>Asks whether a booster wants the next tray to come from its own chapter.</summary>
    public void CheckUseBoosterChapter(BoosterModuleManager boosterModuleManager)
    {
        boosterModuleManager.TryUseBoosterChapter(PlayerData.PutBlockCount, out int chapterId);
        DramaData.BoosterChapterId = chapterId;
    }

    /// <summary>Deals three new groups. The caller saves them with <see cref="AfterGenBlock"/>.</summary>
    public BlockGroupData?[] GenBlock()
    {
        BoardData.CurGenBoardArr = (int[,])GetChessBoard().Clone();
        BoardData.CurGenComplexity = WeaponHelper.GetWeightValue(GetChessBoard());
        DramaData.CurGenEdgeNum = WeaponHelper.GetInEdgeNum(GetChessBoard());

        var input = blockGenerator.UpDataGeneratorData(this);
        GameStrategyManager.Instance.UpDataGeneratorData(this);
        var offer = blockGenerator.OfferNewBlockGroups(input);
        UpdateDramaData(offer);

        BlockColorManager.Instance.GenNewBlockGroup();
        for (int slot = 0; slot < BasicData.CurBottomBlocks.Length; slot++)
        {
            var block = offer.GenWeaponData.WeaponBlocks[slot];
            var group = BlockGroupData.Create(slot, block.Id, block.X, block.Y, BlockColorManager.Instance.GetColor(slot));
            group.Blocks = CollectionManager.Instance.GetCollectBlock(group.Blocks);
            BasicData.CurBottomBlocks[slot] = group;
            ArrayTools.DicAddCounter(DramaData.BlockIdCount, block.Id);
        }
        PlayerData.BlockGenCount++;
        return BasicData.CurBottomBlocks;
    }

    /// <summary>Judges the tray, and marks the groups that fit nowhere.</summary>
    /// <param name="isInRotate">Whether the player may turn the groups just now.</param>
    /// <param name="cannotPutBlockGroup">How many groups fit nowhere as they are.</param>
    /// <returns>Whether the round is stuck.</returns>
    public bool CheckGameOver(bool isInRotate, out int cannotPutBlockGroup)
    {
        var groups = GroupsWithShape().ToList();
        cannotPutBlockGroup = 0;
        int newlyGrey = 0;
        foreach (var group in groups)
        {
            bool isGrey = !BlockGroupCanPlace(group.ShapeId);
            cannotPutBlockGroup += isGrey ? 1 : 0;
            newlyGrey += isGrey && !group.IsGrey ? 1 : 0;
            PlayerData.GreyBlockSolvedCount += !isGrey && group.IsGrey ? 1 : 0;
            group.IsGrey = isGrey;
        }
        if (cannotPutBlockGroup < groups.Count)
        {
            PlayerData.GreyBlockCount += newlyGrey;
            return false;
        }
        return !isInRotate || !groups.Any(group => Shapes.Rotations(group.ShapeId).Any(BlockGroupCanPlace));
    }

    /// <summary>Deals a tray with which a stuck round goes on.</summary>
    public BlockGroupData?[] SecondChanceSuccess()
    {
        var tray = GenBlock();
        PlayerData.AddSecondChance();
        return tray;
    }

    /// <summary>The character may laugh when the last placement has made room for the group that is left.</summary>
    private void JudgeLastGroup(BlockGroupData last)
    {
        if (!PlayerData.CurLastTwoBlockHasGrey)
            return;
        if (BlockGroupCanPlace(last.ShapeId))
            ManNvManager.Instance.OnBlockGreyToWhiteChance(GameMode.Common);
        else
            PlayerData.CurLastTwoBlockHasGrey = false;
    }

    private void UpdateDramaData(BlockGeneratorResultData offer)
    {
        DramaData.DramaScore = offer.DramaScore;
        DramaData.DramaId = offer.DramaId;
        ArrayTools.DicAddCounter(DramaData.WeaponInScoreTotal, DramaData.KeyOf(offer.WeaponId, offer.ChapterId));
        ArrayTools.DicAddCounter(DramaData.StrategyIdCount, offer.WeaponId);
        DramaData.ChapterId = offer.ChapterId;
        DramaData.WeaponId = offer.WeaponId;
        DramaData.IsUseSpecialWeapon = offer.IsUseSpecialWeapon;
        DramaData.WeaponSuccess = offer.WeaponSuccess;
        DramaData.WeaponTimeOut = offer.WeaponTimeOut;
    }
}
