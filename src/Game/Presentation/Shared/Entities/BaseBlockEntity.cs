/*
 * Ties a block's life as an entity to the BaseBlockMono on the same object. Showing stores the
 * data and hands it to the view; hiding tells the view, then drops the data. In between,
 * BlockGroupEntity changes place, look and shadow through calls forwarded to the view.
 */
using System.Numerics;

namespace Lumaret.Presentation.Shared;

/// <summary>A block that is shown: in a group of the tray, and later on the board.</summary>
public abstract class BaseBlockEntity : EntityLogic
{
    private BaseBlockMono? view;

    public BaseBlockMono BlockMono => view ??= Object.Get<BaseBlockMono>();

    /// <summary>Null while it is hidden.</summary>
    public BlockEntityData? BlockData { get; private set; }

    public void ChangeBlockState(BlockVisualState look) => BlockMono.OnVisualStateChange(look);

    public void ChangeBlockState(BlockLocationState location) => BlockMono.OnLocationStateChange(location);

    public void ChangeBlockState(BlockLocationState location, BlockVisualState look)
    {
        // Location goes first, so the look's hook runs last and prevails where a style's hooks
        // touch the same thing.
        ChangeBlockState(location);
        ChangeBlockState(look);
    }

    /// <param name="textureId">The colour that <see cref="BlockVisualState.Light"/> shows.</param>
    public void SetLightBlockId(int textureId)
    {
        // Only stores the colour and redraws nothing, so set it before changing to Light; a hidden
        // block ignores it.
        if (BlockData != null)
            BlockData.LightBlockId = textureId;
    }

    public void ChangeParent(SceneObject parent, Vector2 localPosition) => BlockMono.ChangeParent(parent, localPosition);

    public void MoveWithShadow(Vector2 blockPosition, float seconds) => BlockMono.MoveTo(blockPosition, seconds);

    public void SetShadowParent(SceneObject shadowParent) => BlockMono.SetShadowTransform(shadowParent);

    protected override void OnShow(object? userData)
    {
        BlockData = userData as BlockEntityData ?? throw new ArgumentException("A block is shown with its data.", nameof(userData));
        // The view shares this instance, so a later LightBlockId reaches it too.
        BlockMono.EOnShow(BlockData);
    }

    protected override void OnHide()
    {
        BlockMono.EOnHide();
        BlockData = null;
    }
}

/// <summary>A plain block.</summary>
public sealed class BlockEntity : BaseBlockEntity;
