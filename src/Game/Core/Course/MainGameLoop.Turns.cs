/*
 * Carries out a placement on the classic game's data. The base loop's ReceiveInput calls the steps
 * in a fixed order: put, clear, score, show, remove, and then deal or judge. The steps up to the
 * show fill one shared effect event, which is fired before the group leaves the tray.
 * TryClearLines takes a similar way for lines filled without a placement, with an event of its
 * own.
 */
namespace Lumaret.Core;

/// <summary>The steps of a turn, up to the next tray.</summary>
public partial class MainGameLoop
{
    /// <summary>A player shall see a new tray come, however fast it was made.</summary>
    private const float LeastSecondsForTray = 0.1f;

    /// <summary>
    /// Null between turns. The first step that needs it creates it, and FireEffect lets go of it,
    /// or the next turn would write into an event already fired.
    /// </summary>
    private GameEffectShowEvent? effect;

    /// <summary>What the turn under way will show. It is handed over at the turn's end.</summary>
    protected GameEffectShowEvent Effect => effect ??= GameEffectShowEvent.Create();

    protected override IReadOnlyList<PutBlock> DOPutBlockGroup(BlockGroupPutEvent put)
    {
        var group = put.BlockGroupEntityData.GroupData;
        GameData.BeforePutBlockGroup(group.Index);
        return GameData.PutBlockGroup(group, put.PutPosX, put.PutPosY);
    }

    protected override void DOClearLines(BlockGroupPutEvent put, IReadOnlyList<int> lines)
    {
        // Read before the lines are cleared, since that can move the streak; FillLines reads the
        // number afterwards.
        Effect.LastStreakNum = GameData.GetStreakNum();
        GameData.DOClearLine(lines);
        FillLines(put, lines);
        Effect.IsGuidance = false;
    }

    protected override void DOAddScore(BlockGroupPutEvent put)
    {
        Effect.LastScore = GameData.ScoreData.CurScore;
        Effect.PutScore = GameData.AddPutScore(put);
        // The points for lines are worked out from those for the placement, so these come first.
        Effect.ClearScore = GameData.AddClearScore(Effect.PutScore);
        // The round remembers this for its end: after a payout the way to the game-over form waits
        // 1.5 seconds instead of 0.5.
        Effect.IsShowGetStreakPoolEffect = Round.HasPaidPool = GameData.TryAddStreakScorePool(out int pool);
        Effect.StreakPoolScore = pool;
        Effect.CurScore = GameData.ScoreData.CurScore;
        // The pool is left out: 4 for the placement, 10 for lines and 20 from the pool are
        // reported as 14.
        int points = Effect.PutScore + Effect.ClearScore;
        Tell(companion => companion.OnScored(points));
    }

    protected override void DOShowEffect(BlockGroupPutEvent put)
    {
        FillBonus(Effect);
        // The placed group is still in the tray here, so its index is passed along.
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
        // Both ways lead to GenBlockGroupEnd, but after a deal it waits until the view has shown
        // the tray.
        if (GameData.CheckNeedGenBlock())
            GenBlockGroup();
        else
            GenBlockGroupEnd();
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
        // Must be set before the tray is shown, as OnTrayShown ignores the report in another
        // stage.
        Round.Stage = RoundStage.AwaitingTray;
        Tell(static companion => companion.BeforeTray());
        long started = Host.Current.Clock.GetTimestamp();
        var tray = Deal();
        GameData.PlayerData.AfterGenBlock();
        float taken = (float)Host.Current.Clock.GetElapsedTime(started).TotalSeconds;
        // A deal that took 0.03 seconds waits another 0.07. The timer belongs to the round, so a
        // tray of a dropped round is not shown.
        Round.After(LeastSecondsForTray - taken, () => Fire(BlockGroupReGeneratorEvent.Create(tray)));
    }

    private void FillLines(ScoredEvent scored, IReadOnlyList<int> lines, int textureId)
    {
        scored.ClearLinesList = lines;
        scored.TextureId = textureId;
        scored.StreakLeftStep = GameData.GetStreakLeft();
        scored.CurStreakNum = GameData.GetStreakNum();
    }

    /// <summary>Adds the bonus for an empty board. It can be what beats the best score, so that is judged after it.</summary>
    private void FillBonus(ScoredEvent scored)
    {
        // CurScore was taken before this call, so the event carries the bonus only in
        // ClearScreenScore.
        scored.ClearScreenScore = GameData.GetAndAddClearScreenScore(out bool isClearScreen);
        if (isClearScreen)
            GameData.PlayerData.AddClearBoardCount();
        scored.IsShowBestScoreEffect = GameData.IsShowBestEffectScore();
        scored.IsNewHigh = GameData.ScoreData.IsNewHigh;
        GameData.RefreshHisScore();
    }

    /// <summary>A booster has filled lines without a placement.</summary>
    private void TryClearLines()
    {
        // Nothing is put or taken from the tray here, so the placement counts 0 points, no pool is
        // paid and no new tray is dealt.
        var lines = GameData.GetAllCanClearLines();
        GameData.DOClearLine(lines);
        Tell(companion => companion.AfterClearLines(lines));
        var tips = GameTipsShowEvent.Create();
        FillLines(tips, lines, textureId: 0);
        tips.LastScore = GameData.ScoreData.CurScore;
        tips.PutScore = 0;
        tips.ClearScore = GameData.AddClearScore(0);
        tips.CurScore = GameData.ScoreData.CurScore;
        int points = tips.ClearScore;
        Tell(companion => companion.OnScored(points));
        FillBonus(tips);
        tips.HasGrayBlock = GameData.HasGrayBlock();
        tips.IsGuidance = false;
        Fire(tips);
    }
}
