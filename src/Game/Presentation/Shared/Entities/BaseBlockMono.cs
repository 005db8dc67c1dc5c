using System.Numerics;
using Lumaret.Engine.Motion;

namespace Lumaret.Presentation.Shared;

/// <summary>The view of one block. Styles give the hooks their looks.</summary>
public abstract class BaseBlockMono : Component
{
    /// <summary>What it shows, or null before it has shown anything.</summary>
    public BlockEntityData? BlockEntityData { get; private set; }

    /// <summary>The view has been taken for a block.</summary>
    public virtual void EOnShow(BlockEntityData blockData)
    {
        BlockEntityData = blockData;
        if (blockData.Parent is { } parent)
            Object.AttachTo(parent);
        PlaceAt(blockData.LocalPosition);
        OnVisualStateChange(BlockVisualState.Normal);
        OnLocationStateChange(blockData.BlockLocationState);
    }

    /// <summary>The view lies with the spare ones from now on.</summary>
    public virtual void EOnHide() { }

    public void OnLocationStateChange(BlockLocationState location)
    {
        switch (location)
        {
            case BlockLocationState.OnGroup:
                OnGroup();
                break;
            case BlockLocationState.OnChess:
                OnChess();
                break;
            case BlockLocationState.PickUp:
                OnPickUp();
                break;
        }
    }

    public void OnVisualStateChange(BlockVisualState look)
    {
        switch (look)
        {
            case BlockVisualState.Hide:
                OnBlockHide();
                break;
            case BlockVisualState.Normal:
                OnNormal();
                break;
            case BlockVisualState.ToGray:
                OnToGray();
                break;
            case BlockVisualState.Gray:
                OnGray();
                break;
            case BlockVisualState.Light:
                OnLight();
                break;
        }
    }

    /// <summary>Hangs the block from another object, in its usual size.</summary>
    public void ChangeParent(SceneObject parent, Vector2 localPosition)
    {
        Object.StopTweens();
        Object.AttachTo(parent);
        PlaceAt(localPosition);
    }

    public virtual void MoveTo(Vector2 blockPosition, float seconds) => Object.MoveTo(blockPosition, seconds);

    /// <summary>Hangs the shadow from an object beneath all blocks of the group.</summary>
    public virtual void SetShadowTransform(SceneObject shadowTransform) { }

    /// <summary>The player has laid it onto the board.</summary>
    public virtual void Land() { }

    /// <summary>A line through it has been cleared, and it is still there.</summary>
    public virtual void OnHit() { }

    /// <summary>It leaves the board.</summary>
    /// <param name="done">Called when nothing of it can be seen any more.</param>
    public virtual void Clear(Action done) => done();

    protected virtual void OnGroup() { }

    protected virtual void OnChess() { }

    protected virtual void OnPickUp() { }

    protected virtual void OnBlockHide() { }

    protected virtual void OnNormal() { }

    protected virtual void OnToGray() { }

    protected virtual void OnGray() { }

    protected virtual void OnLight() { }

    private void PlaceAt(Vector2 localPosition) => (Object.Position, Object.Scale, Object.Rotation) = (localPosition, Vector2.One, 0);
}
