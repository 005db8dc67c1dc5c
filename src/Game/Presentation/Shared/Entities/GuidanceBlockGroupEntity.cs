/*
 * A tutorial group that previews and drops only while it is over FixedPos, and otherwise goes back
 * to its slot and signals that with BlockGroupPickBackEvent.
 */
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>A group of the tutorial, which can be dropped on one cell only.</summary>
public class GuidanceBlockGroupEntity : BlockGroupEntity
{
    private ChessPositionData FixedPos => ((GuidanceBlockGroupEntityData)EntityData).FixedPos;

    public override void OnEndDragFunc()
    {
        // The way back goes through the handler, which ends the hold and clears IsDownTarget
        // before BackToPositionFunc runs.
        if (IsOver(FixedPos))
            base.OnEndDragFunc();
        else
            MoveDragHandler.BackToPosition();
    }

    public override void BackToPositionFunc()
    {
        base.BackToPositionFunc();
        GameEntry.Event.Fire(this, BlockGroupPickBackEvent.Create());
    }

    protected override void MovingChangeSprite()
    {
        if (IsOver(FixedPos))
            ShowOnBoard();
        else
            ResetBlockStatus();
    }
}
