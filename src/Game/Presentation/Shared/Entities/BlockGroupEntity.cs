using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Generation.Weapons;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>
/// A group in the tray, which the player drags onto the board. It shows what a drop would do and tells of the drop;
/// what follows is up to the round.
/// </summary>
public partial class BlockGroupEntity : EntityLogic, IMoveDragFunc
{
    private static readonly ChessPositionData NoCell = new(-1, -1);

    private readonly Dictionary<int, BaseBlockEntity> blocks = [];
    private BaseBlockGroupEntityData? data;
    private IBlockGroupScreen? screen;
    private BlockGroupMono? parts;
    private MoveDragHandler? handler;
    private ChessPositionData cell = NoCell;
    private bool isCanPlace;

    /// <summary>The blocks by their place in the group. Once it is dropped the board takes them over.</summary>
    public IReadOnlyDictionary<int, BaseBlockEntity> BlockEntityIndex => blocks;

    /// <summary>What it shows. Only a shown group may be asked.</summary>
    public BaseBlockGroupEntityData EntityData => data ?? throw new InvalidOperationException("This group is hidden.");

    /// <summary>The slot of the tray.</summary>
    public int Index => EntityData.GroupData.Index;

    public MoveDragHandler MoveDragHandler => handler ??= Object.TryGet<MoveDragHandler>() ?? Object.Add<MoveDragHandler>();

    /// <summary>The screen that it is shown on.</summary>
    public IBlockGroupScreen Screen => screen ?? throw new InvalidOperationException("This group is hidden.");

    private BlockGroupMono Parts => parts ??= Object.Get<BlockGroupMono>();

    private BlockGroupInformation Shape => Shapes.Get(EntityData.GroupData.ShapeId);

    /// <summary>Hides the blocks, which a group that was not placed still has.</summary>
    public void RecycleAll()
    {
        foreach (var block in blocks.Values)
            GameEntry.Entity.HideEntity(block);
        blocks.Clear();
    }

    /// <summary>The round is over: the group goes back, turns grey and cannot be taken any more.</summary>
    public void SetGameOver()
    {
        if (MoveDragHandler.IsHeld)
            MoveDragHandler.BackToPosition(); // one that lies there may be grey already, and stays so
        ChangeBlocks(BlockLocationState.OnGroup, BlockVisualState.ToGray);
        MoveDragHandler.MoveHandleEnd();
    }

    /// <summary>Shows whether the group fits anywhere.</summary>
    public void RefreshGrey(bool isGrey)
    {
        if (Screen.IsGreyBlockOpen)
            ChangeBlocks(BlockLocationState.OnGroup, isGrey ? BlockVisualState.ToGray : BlockVisualState.Normal);
    }

    /// <summary>The player may turn groups from now on.</summary>
    public void OnRotateClicked()
    {
        if (!WeaponUtility.CannotRotateBlock.Contains(Shape.Id) && !MoveDragHandler.IsPlaced)
            Parts.RotateScript.ShowBoosterScript(this);
    }

    /// <summary>The group becomes again what it was dealt as.</summary>
    public void OnRotateUnClicked() => Parts.RotateScript.HideBoosterScript();

    /// <summary>Turns the group clockwise by a quarter, as a tap does.</summary>
    public void RotateBlockGroup() => Parts.RotateScript.RotateBlockGroup();

    /// <summary>The player has turned the group into another shape.</summary>
    /// <param name="newPosition">The cells of the new shape, in the order of the group's blocks.</param>
    public void OnBlockChanged(int shapeId, IReadOnlyList<ChessPositionData> newPosition)
    {
        EntityData.GroupData.ChangeShape(shapeId, newPosition);
        foreach (var (i, view) in blocks.ToArray())
        {
            blocks[OrderOf(newPosition[i])] = view;
            view.MoveWithShadow(PlaceOf(newPosition[i]), 0);
        }
        ForgetCell(); // it may hover over the board
        EntityData.IsGrey = !Screen.BoardMask.HasRoomFor(Shape);
        RefreshGrey(EntityData.IsGrey);
    }

    public virtual void OnPointerDownFunc()
    {
        ForgetCell();
        Parts.RotateScript.OnPickUp();
        AudioManager.Instance.PlayBlockUpAudio();
        ChangeBlocks(BlockLocationState.PickUp, BlockVisualState.Normal);
        GameEntry.Event.Fire(this, BlockGroupPointerDownEvent.Create());
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.PickBlock));
    }

    public void OnDragFunc() => CheckCanPlace();

    public virtual void OnEndDragFunc()
    {
        CheckCanPlace();
        if (!isCanPlace)
        {
            MoveDragHandler.BackToPosition();
            return;
        }
        MoveDragHandler.MoveHandleEnd();
        AudioManager.Instance.PlayBlockPut();
        Object.StopTweens();
        ChangeBlocks(BlockLocationState.OnChess, BlockVisualState.Normal);
        EndPreview();
        Screen.Drop(EntityData, cell, Object.Position);
    }

    public void OnPointerUpFunc() => GameEntry.Event.Fire(this, BlockGroupPointerUpEvent.Create());

    public virtual void BackToPositionFunc()
    {
        const float returnSeconds = 0.1f;
        ResetBlockStatus();
        ForgetCell();
        Object.StopTweens();
        Object.MoveTo(EntityData.LocalPosition, returnSeconds);
        Object.ScaleTo(GameConfig.GroupInitScale, returnSeconds);
        ChangeBlocks(BlockLocationState.OnGroup, BlockVisualState.Normal);
        Parts.RotateScript.ReShowBooster();
        GlobalGameData.Instance.BlockBackBottomCount++;
    }

    protected override void OnShow(object? userData)
    {
        data = userData as BaseBlockGroupEntityData ?? throw new ArgumentException("A group is shown with its data.", nameof(userData));
        Object.AttachTo(data.Parent);
        (Object.Position, Object.Scale, Object.Rotation) = (data.LocalPosition, new Vector2(GameConfig.GroupInitScale), 0);
        screen = IBlockGroupScreen.Of(Object);
        ForgetCell();
        MoveDragHandler.Init(this, Screen);
        ShowBlocks();
        RefreshGrey(data.IsGrey);
        PlayBlockGroupAnimation();
    }

    protected override void OnHide()
    {
        Parts.RotateScript.Recycle();
        MoveDragHandler.Release();
        blocks.Clear();
        (data, screen) = (null, null);
    }

    /// <summary>The group appears in its slot.</summary>
    protected virtual void PlayBlockGroupAnimation() { }

    /// <summary>The group has turned, and shall be seen turning.</summary>
    /// <param name="quarters">Clockwise.</param>
    public virtual void PlayRotateAnimation(int quarters) { }

    private protected void ChangeBlocks(BlockLocationState location, BlockVisualState look)
    {
        foreach (var block in blocks.Values)
            block.ChangeBlockState(location, look);
    }

    /// <summary>A cell is judged anew after each press: the board may have changed since the last one.</summary>
    private void ForgetCell() => (cell, isCanPlace, lines) = (NoCell, false, []);

    private void ShowBlocks()
    {
        foreach (var (i, block) in EntityData.GroupData.Blocks.Index())
        {
            var data = BlockEntityData.Create(block.BlockId, Parts.BlocksTran, PlaceOf(block.PositionData), BlockLocationState.OnGroup);
            if (Screen.ShowBlock(data) is not { } view)
                continue;
            view.SetShadowParent(Parts.ShadowTran);
            blocks[i] = view;
        }
    }

    /// <summary>Which of the group's blocks lies on a cell of the shape.</summary>
    private int OrderOf(ChessPositionData place) => EntityData.BlocksPosition.Index().First(cell => cell.Item == place).Index;

    /// <summary>Where a cell of the shape lies in the group, whose middle is that of the shape's bounds.</summary>
    private Vector2 PlaceOf(ChessPositionData place) => Shape.FromMiddle(place) * Look.Current.BlockSize;
}
