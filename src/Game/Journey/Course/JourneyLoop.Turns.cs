/*
 * Fills in the steps of a drop for the base loop: place the group, clear lines, score, show the
 * effect, take the group from the tray, deal again if needed and judge the end. DOClearLines keeps
 * its lines in a field that the scoring, effect and removal steps read, so it has to come before
 * them. Items on their way to goals add jobs to the waiting list, which holds back what follows
 * the level's end.
 */
using System.Numerics;
using Lumaret.Core;

namespace Lumaret.Journey;

/// <summary>The steps of a turn. A new tray is dealt and judged within the drop; nobody waits for its view.</summary>
public sealed partial class JourneyLoop
{
    private const float LandingSeconds = 1.4f, SecondsBetweenItems = 0.033f;

    private IReadOnlyList<int> cleared = [];

    protected override IReadOnlyList<PutBlock> DOPutBlockGroup(BlockGroupPutEvent put)
    {
        var group = put.BlockGroupEntityData.GroupData;
        data.BeforePutBlockGroup(group.Index);
        var blocks = data.PutBlockGroup(group, put.PutPosX, put.PutPosY);
        // A point for each block placed, whether or not a line goes.
        AddScore(blocks.Count);
        return blocks;
    }

    protected override void DOClearLines(BlockGroupPutEvent put, IReadOnlyList<int> lines)
    {
        cleared = lines;
        data.ClearLine(lines);
        // A block that is gone is announced by BlockDestroyId, any other by the id it has turned
        // into.
        foreach (var hit in data.Hits)
            Fire(JChessBlockDestroyEvent.Create(hit.Becomes == BlockIds.Empty ? JChessBlockDestroyEvent.BlockDestroyId : hit.Becomes, hit.Cell));
        SendItems(data.Collected);
    }

    protected override void DOAddScore(BlockGroupPutEvent put)
    {
        var streak = data.JScoreBuffData;
        int count = cleared.Count, colour = put.BlockGroupEntityData.TextureId;
        // The streak is told of drops without lines too, and before its points and step are read
        // below.
        streak.AddOneStep(count > 0);
        if (count == 0)
            return;
        int points = streak.GetScore(count).Lines;
        // Moves the origin to the middle of the board: with 8 cells a side, 3.5 is taken off, so 0
        // becomes -3.5 and 7 becomes 3.5.
        var centre = LineId.MiddleOf(cleared, put.GetPutCenterOffset()) - new Vector2((BoardMask.Size - 1) / 2f);
        if (count > 1)
            Fire(JShowComboEffectEvent.Create(count, streak.SequenceStep, centre, colour));
        // Only the tip depends on the mode; the points are added in every mode.
        if (Level.CurMode == JLevelMode.Score)
            Fire(JShowScoreTipEvent.Create(centre, count > 1, points, streak.SequenceStep));
        AddScore(points);
    }

    protected override void DOShowEffect(BlockGroupPutEvent put) =>
        Fire(ShowClearLinesEffectEvent.Create(cleared, put.BlockGroupEntityData.TextureId, data.JScoreBuffData.SequenceStep));

    protected override void DORemoveBlockGroup(BlockGroupPutEvent put)
    {
        data.JPlayerData.BlockPutCount++;
        data.JPlayerData.RoundEliminateCount += cleared.Count;
        data.RemoveBottomBlockGroup(put.BlockGroupEntityData);
        Fire(BlockGroupRemoveEvent.Create(put.BlockGroupEntityData));
    }

    protected override void DOGenBlockGroup()
    {
        if (data.CheckNeedGenBlock())
        {
            DealTray();
            Fire(BlockGroupReGeneratorEvent.Create(data.GetBottomBlocks()));
        }
        GenBlockGroupEnd();
    }

    /// <summary>A reached goal counts before a stuck tray.</summary>
    protected override void DOGameOver()
    {
        if (Level.IsReached)
            EndLevel(isWon: true);
        else
            base.DOGameOver();
    }

    protected override void GameOver() => EndLevel(isWon: false);

    protected override void Revive()
    {
        Tell(static companion => companion.OnRevived());
        data.JStrategyData.ReviveCountRound++;
        data.JPlayerData.CurRoundUsedReviveCount++;
        // Not DealTray: a rescue leaves GenBlockCount as it is, and companions get no BeforeTray.
        DealGroups();
        Fire(BlockGroupReGeneratorEvent.Create(data.GetBottomBlocks()));
        Fire(PreventClickImageHideEvent.Create());
        GenBlockGroupEnd();
    }

    private void DealTray()
    {
        Tell(static companion => companion.BeforeTray());
        DealGroups();
        data.JPlayerData.GenBlockCount++;
    }

    private void DealGroups()
    {
        Deal();
        data.AddGems();
    }

    private void AddScore(int points)
    {
        Level.Score += points;
        Fire(TopScoreChangeEvent.CreateAddScore(points, Level.Score, isNewHigh: false));
    }

    /// <summary>Sends items to their goals, one after the other. The level's end waits until they have landed.</summary>
    private void SendItems(IReadOnlyList<CollectedItem> items)
    {
        for (int i = 0; i < items.Count; i++)
        {
            // For three items the delays are 0, 0.099 and 0.066 seconds: after the first, the last
            // in the list starts soonest.
            float delay = i == 0 ? 0 : (items.Count + 1 - i) * SecondsBetweenItems;
            Fire(JShowCollectItemFlay.Create(items[i].ItemId, items[i].Cell, delay));
            waiting.AddWaitingJob();
            // The callback is bound to the list of this attempt, so a late landing cannot count
            // down the list of the next one.
            Round.After(delay + LandingSeconds, waiting.RemoveWaitingJob);
        }
    }
}
