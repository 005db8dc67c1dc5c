using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>A block of the classic screen: its colour, the grey when it is of no use, the light when its line would be cleared, and its shadow in the tray.</summary>
public class ColorBlockMono : BaseBlockMono
{
    public required CanvasGroup GreyBlock { get; set; }

    public required Image BlockImage { get; set; }

    public required SceneObject BlockShadow { get; set; }

    /// <summary>Part of the shadow: sets a held block off from whatever it hovers over.</summary>
    public required SceneObject LiftedShadow { get; set; }

    /// <summary>Where the shadow lies when no group has taken it beneath all of its blocks.</summary>
    public required SceneObject ShadowParent { get; set; }

    public required Image BlockLight { get; set; }

    /// <summary>The light of a block that has just been laid onto the board.</summary>
    public required CanvasGroup Flash { get; set; }

    public override void EOnHide()
    {
        Object.StopTweens();
        Flash.Object.StopTweens();
        Flash.Object.Active = false;
        Object.Position = default;
        TakeShadowBack();
        GreyBlock.Object.StopTweens();
        (GreyBlock.Object.Active, GreyBlock.Alpha) = (false, 0);
    }

    public override void MoveTo(Vector2 blockPosition, float seconds)
    {
        base.MoveTo(blockPosition, seconds);
        BlockShadow.MoveTo(blockPosition + ShadowParent.Position, seconds);
    }

    public override void SetShadowTransform(SceneObject shadowTransform)
    {
        BlockShadow.AttachTo(shadowTransform);
        BlockShadow.Position = Object.Position + ShadowParent.Position;
    }

    public override void Land()
    {
        (Flash.Object.Active, Flash.Alpha) = (true, 1);
        Flash.Object.StopTweens();
        Flash.FadeTo(0, 0.3f).OnComplete(() => Flash.Object.Active = false);
    }

    protected override void OnNormal()
    {
        GreyBlock.Object.Active = BlockLight.Object.Active = false;
        if (BlockEntityData is { } data)
            SetSprite(data.TextureId);
    }

    protected override void OnLight()
    {
        BlockLight.Object.Active = true;
        if (BlockEntityData is { LightBlockId: >= 0 } data)
            BlockLight.Sprite = BlockManager.Instance.GetBlockSpriteById(data.LightBlockId);
    }

    protected override void OnToGray()
    {
        if (GreyBlock.Object.Active)
            return;
        (GreyBlock.Object.Active, GreyBlock.Alpha) = (true, 0);
        GreyBlock.FadeTo(1, 0.3f);
    }

    protected override void OnGray()
    {
        if (!GreyBlock.Object.Active)
            (GreyBlock.Object.Active, GreyBlock.Alpha) = (true, 1);
    }

    protected override void OnChess() => TakeShadowBack();

    protected override void OnPickUp() => BlockShadow.Active = LiftedShadow.Active = true;

    protected override void OnGroup()
    {
        (BlockShadow.Active, BlockShadow.Scale) = (ColorEffectSetting.Instance.IsShowBlockGroupShadow, Vector2.One);
        LiftedShadow.Active = false;
    }

    /// <param name="textureId">-1 for any colour.</param>
    protected virtual void SetSprite(int textureId) =>
        BlockImage.Sprite = BlockManager.Instance.GetBlockSpriteById(textureId == -1 ? Host.EffectRandom.Next(Look.Current.BlockColorCount) : textureId);

    private void TakeShadowBack()
    {
        BlockShadow.Active = LiftedShadow.Active = false;
        BlockShadow.AttachTo(ShadowParent);
        BlockShadow.Position = default;
    }
}
