using Lumaret.Analytics;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Core;

/// <summary>The steps of a turn, up to the next tray.</summary>
public partial class MainGameLoop
{
    /// <summary>A player shall see a new tray come, however fast it was made.</summary>
    private const float LeastSecondsForTray = 0.1f;

    private GameEffectShowEvent? effect;

    /// <summary>What the turn under way will show. It is handed over at the turn's end.</summary>
    protected GameEffectShowEvent Effect => effect ??= GameEffectShowEvent.Create();

    protected override void DOPutBlockGroup(BlockGroupPutEvent put)
    {
        var group = put.BlockGroupEntityData.GroupData;
        GameListener.BeforePutBlockGroup?.Invoke();
        GameData.BeforePutBlockGroup(group.Index);
        var putBlocks = GameData.PutBlockGroup(group, put.PutPosX, put.PutPosY);
        GameListener.AfterPutBlockGroup?.Invoke(put.BlockGroupEntityData);
        Fire(BlockGroupPutEndEvent.Create(put.BlockGroupEntityData, putBlocks));
        Recorder.RecordPutBlockGroup(group.ShapeId, put.GroupLocalPosition.X, put.GroupLocalPosition.Y, group.Index, GameData.DramaData.WeaponId);
    }

    protected override void DOClearLines(BlockGroupPutEvent put)
    {
        var lines = GameData.GetCanClearLines(put);
        Collection.CollectCollectibles(GameData.GetChessBoard(), lines);
        Effect.LastStreakNum = GameData.GetStreakNum();
        GameData.DOClearLine(lines);
        FillLines(put, lines);
        Effect.IsGuidance = false;
        if (GameData.IsInStreak() && lines.Count > 0)
            EventDataManger.Instance.SendContinueClear(GameData.GetStreakNum());
    }

    protected override void DOAddScore(BlockGroupPutEvent put)
    {
        Effect.LastScore = GameData.ScoreData.CurScore;
        Effect.PutScore = GameData.AddPutScore(put);
        Effect.ClearScore = GameData.AddClearScore(Effect.PutScore);
        Effect.IsShowGetStreakPoolEffect = Round.HasPaidPool = GameData.TryAddStreakScorePool(out int pool);
        Effect.StreakPoolScore = pool;
        Effect.CurScore = GameData.ScoreData.CurScore;
    }

    protected override void DOShowEffect(BlockGroupPutEvent put)
    {
        FillBonus(Effect);
        Effect.HasGrayBlock = GameData.HasGrayBlock(put.BlockGroupEntityData.GroupData.Index);
        FireEffect();
    }

    protected override void DORemoveBlockGroup(BlockGroupPutEvent put)
    {
        GameData.RemoveBottomBlockGroup(put.BlockGroupEntityData);
        GameData.AfterPutBlock();
        Fire(BlockGroupRemoveEvent.Create(put.BlockGroupEntityData));
    }

    protected override void DOGenBlockGroup()
    {
        if (!GameData.CheckNeedGenBlock())
        {
            GenBlockGroupEnd();
            return;
        }
        if (GameData.DramaData.WeaponSuccess)
            ManNvManager.Instance.OnWeaponOverChance(GameMode.Common, GameData.DramaData.WeaponId);
        GenBlockGroup();
    }

    protected override void GenBlockGroupEnd()
    {
        GameListener.GenBlockGroupEnd?.Invoke();
        base.GenBlockGroupEnd();
    }

    /// <summary>Tells what the placement has cleared.</summary>
    protected void FillLines(BlockGroupPutEvent put, IReadOnlyList<int> lines)
    {
        FillLines(Effect, lines, put.BlockGroupEntityData.TextureId);
        Effect.PutCenter = put.GetPutCenterOffset();
    }

    protected void FireEffect()
    {
        Fire(Effect);
        effect = null;
    }

    /// <summary>Deals a tray and has it shown.</summary>
    private void GenBlockGroup()
    {
        Round.Stage = RoundStage.AwaitingTray;
        Collection.BeforeGenBlock();
        GameData.CheckUseBoosterChapter(Boosters);
        long started = Host.Current.Clock.GetTimestamp();
        var tray = GameData.GenBlock();
        GameData.AfterGenBlock();
        GameListener.GenBlockGroup?.Invoke();
        float taken = (float)Host.Current.Clock.GetElapsedTime(started).TotalSeconds;
        Round.After(LeastSecondsForTray - taken, () => Fire(BlockGroupReGeneratorEvent.Create(tray)));
    }

    private void FillLines(ScoredEvent scored, IReadOnlyList<int> lines, int textureId)
    {
        (scored.ClearLinesList, scored.TextureId) = (lines, textureId);
        (scored.StreakLeftStep, scored.CurStreakNum) = (GameData.GetStreakLeft(), GameData.GetStreakNum());
    }

    /// <summary>Adds the bonus for an empty board. It can be what beats the best score, so that is judged after it.</summary>
    private void FillBonus(ScoredEvent scored)
    {
        scored.ClearScreenScore = GameData.GetAndAddClearScreenScore(out bool isClearScreen);
        if (isClearScreen)
            GameData.PlayerData.AddClearBoardCount();
        (scored.IsShowBestScoreEffect, scored.IsNewHigh) = (GameData.IsShowBestEffectScore(), GameData.ScoreData.IsNewHigh);
        GameData.RefreshHisScore();
    }

    /// <summary>A booster has filled lines without a placement.</summary>
    private void TryClearLines()
    {
        var lines = GameData.GetAllCanClearLines();
        GameData.DOClearLine(lines);
        var tips = GameTipsShowEvent.Create();
        FillLines(tips, lines, textureId: 0);
        (tips.LastScore, tips.PutScore) = (GameData.ScoreData.CurScore, 0);
        tips.ClearScore = GameData.AddClearScore(0);
        tips.CurScore = GameData.ScoreData.CurScore;
        FillBonus(tips);
        (tips.HasGrayBlock, tips.IsGuidance) = (GameData.HasGrayBlock(), false);
        Fire(tips);
        GameData.SaveData();
    }
}
