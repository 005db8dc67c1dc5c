namespace Lumaret.Presentation.Shared;

/// <summary>A group in the classic tray.</summary>
public sealed class ColorBlockGroupEntity : BlockGroupEntity
{
    public override void OnPointerDownFunc()
    {
        base.OnPointerDownFunc();
        GroupMotion.Rise(this);
    }

    public override void OnEndDragFunc()
    {
        base.OnEndDragFunc();
        GroupMotion.Settle(this);
    }

    public override void BackToPositionFunc()
    {
        base.BackToPositionFunc();
        RefreshGrey(EntityData.IsGrey); // it fits no better for having been in the hand
    }

    public override void PlayRotateAnimation(int quarters) => Object.Get<BaseGroupEffect>().OnBlockRotate(quarters);

    protected override void PlayBlockGroupAnimation() => Object.Get<BaseGroupEffect>().PlayBlockGroupAnimation(EntityData.GroupData.Index);

    protected override void OnHide()
    {
        Object.Get<BaseGroupEffect>().Reset();
        base.OnHide();
    }
}

/// <summary>A group in the classic tray during the tutorial.</summary>
public sealed class ColorGuidanceBlockGroupEntity : GuidanceBlockGroupEntity
{
    public override void OnPointerDownFunc()
    {
        base.OnPointerDownFunc();
        GroupMotion.Rise(this);
    }

    public override void OnEndDragFunc()
    {
        base.OnEndDragFunc();
        GroupMotion.Settle(this);
    }

    public override void BackToPositionFunc()
    {
        base.BackToPositionFunc();
        Object.Get<BaseGroupEffect>().OnBlockBackBottom();
    }

    protected override void PlayBlockGroupAnimation() => Object.Get<BaseGroupEffect>().PlayGuidanceBlockGroupAnimation();

    protected override void OnHide()
    {
        Object.Get<BaseGroupEffect>().Reset();
        base.OnHide();
    }
}

/// <summary>
/// Makes up for what the rules do at once. Both motions are under way in the frame that saw the pointer: a hand feels
/// every frame that it has to wait.
/// </summary>
internal static class GroupMotion
{
    /// <summary>The group already hovers over the pointer; its blocks come after it.</summary>
    public static void Rise(BlockGroupEntity group) =>
        group.Object.Get<BaseGroupEffect>().OnBlockPickUp(group.EntityData.LocalPosition - group.Object.Position, GameConfig.GroupInitScale);

    /// <summary>A dropped group goes most of its way now. The rest is up to the board, which takes its blocks over.</summary>
    public static void Settle(BlockGroupEntity group)
    {
        const float part = 0.6f;
        group.Object.Get<BaseGroupEffect>().Settle(); // a flick can be faster than the rise
        if (!group.MoveDragHandler.IsPlaced || !group.BlockEntityIndex.TryGetValue(0, out var origin))
            return;
        var place = group.Screen.Board.FromWorld(origin.Object.ToWorld(default));
        group.Object.Position += (ChessBoardBlocks.NearestBlockPosition(place) - place) * part;
    }
}
