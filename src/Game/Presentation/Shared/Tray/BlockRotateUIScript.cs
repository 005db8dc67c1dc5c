using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets the player turn a group of the tray with a short tap, and shows that on the group.</summary>
public sealed class BlockRotateUIScript : Component
{
    private BlockGroupEntity? group;
    private BlockGroupInformation dealt = Shapes.Get(0);
    private int quarters;

    /// <summary>Hidden while the group is held.</summary>
    public required SceneObject RotateImageObj { get; set; }

    public required Image RotateImage { get; set; }

    /// <summary>Shown on a group that is as it was dealt, and costs nothing.</summary>
    public required Sprite NormalSprite { get; set; }

    public required Sprite RotatedSprite { get; set; }

    public bool IsRotateState => group != null;

    public void ShowBoosterScript(BlockGroupEntity blockGroup)
    {
        (group, dealt, quarters) = (blockGroup, Shapes.Get(blockGroup.EntityData.GroupData.ShapeId), 0);
        RotateImage.Sprite = NormalSprite;
        RotateImageObj.Active = !blockGroup.MoveDragHandler.IsHeld;
        blockGroup.MoveDragHandler.Tapped = OnTap;
    }

    /// <summary>Turns the group back, unless it has been placed.</summary>
    public void HideBoosterScript()
    {
        if (group is not { } shown)
            return;
        if (!shown.MoveDragHandler.IsPlaced)
        {
            int back = (4 - quarters) % 4;
            for (int i = 0; i < back; i++)
                Turn(shown);
            if (back > 0)
                shown.PlayRotateAnimation(back == 3 ? -1 : back);
            if (shown.MoveDragHandler.IsHeld)
                shown.MoveDragHandler.BackToPosition();
        }
        shown.MoveDragHandler.Tapped = null;
        Recycle();
    }

    public void RotateBlockGroup()
    {
        if (group == null)
            return;
        Turn(group);
        group.PlayRotateAnimation(1);
    }

    public void OnPickUp() => RotateImageObj.Active = false;

    /// <summary>The group is back in its slot.</summary>
    public void ReShowBooster() => RotateImageObj.Active = IsRotateState;

    public void Recycle()
    {
        RotateImageObj.Active = false;
        group = null;
    }

    private void OnTap()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.PickBlock));
        RotateBlockGroup();
    }

    private void Turn(BlockGroupEntity turned)
    {
        var cells = Shapes.Turn(turned.EntityData.BlocksPosition);
        if (Shapes.Find(cells) is not { } shape)
        {
            Logging.LogError($"Shape {turned.EntityData.GroupData.ShapeId} becomes none of the catalogue when it is turned.");
            return;
        }
        if (shape.Mask == dealt.Mask)
            shape = dealt; // two shapes of the catalogue look alike
        var origin = Shapes.OriginOf(cells);
        turned.OnBlockChanged(shape.Id, [.. cells.Select(cell => cell - origin)]);
        turned.EntityData.IsUsedRotateBooster = shape != dealt;
        RotateImage.Sprite = shape == dealt ? NormalSprite : RotatedSprite;
        quarters = (quarters + 1) % 4;
        GameEntry.Event.Fire(this, BlockGroupTurnedEvent.Create(turned.Index));
    }
}
