using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Motion;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>A block with a star on it. The star can leave it and fly away.</summary>
public sealed class CollectBlockMono : ColorBlockMono
{
    /// <summary>The star with all that shines about it.</summary>
    public required SceneObject BlockPanel { get; set; }

    /// <summary>Shines while the star flies.</summary>
    public required Particles Trail { get; set; }

    public override void EOnShow(BlockEntityData blockData)
    {
        (BlockPanel.Position, BlockPanel.Scale, BlockPanel.Rotation) = (default, Vector2.One, 0);
        (BlockPanel.Active, BlockImage.Object.Active) = (true, true);
        base.EOnShow(blockData);
    }

    public override void EOnHide()
    {
        base.EOnHide();
        BlockPanel.StopTweens();
        Trail.Clear();
    }

    /// <summary>Leaves the block, swings back and flies off.</summary>
    /// <param name="end">Counted from the block.</param>
    public void ItemMoveToDisappear(Vector2 end, float delay, Action callback)
    {
        const float popSeconds = 0.2f, pauseSeconds = 0.1f, swingSeconds = 0.35f, flightSeconds = 0.4f, swing = 90, scaleInBar = 0.62f;
        GreyBlock.Object.Active = BlockImage.Object.Active = BlockLight.Object.Active = false;
        BlockPanel.Scale = new(0.8f);
        float distance = end.Length();
        var back = distance > 0.00001f ? end / distance * -swing : default;
        Host.Tweens.Sequence(BlockPanel).Wait(delay)
            .Then(BlockPanel.ScaleTo(1.45f, popSeconds).Eased(Ease.OutBack))
            .Wait(pauseSeconds).Call(Trail.Play)
            .Then(BlockPanel.MoveTo(back, swingSeconds).Eased(Ease.OutQuad)).With(BlockPanel.TurnTo(-24, swingSeconds).Eased(Ease.OutQuad))
            .Then(BlockPanel.MoveTo(end, flightSeconds).Eased(Ease.InQuad)).With(BlockPanel.TurnTo(360, flightSeconds).Eased(Ease.InQuad)).With(BlockPanel.ScaleTo(scaleInBar, flightSeconds).Eased(Ease.InQuad))
            .InRealTime().OnComplete(() =>
            {
                AudioManager.Instance.PlayJourneyCollectToTopAudio();
                GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.GetStar));
                callback();
            });
    }

    /// <summary>What carries a star has a look of its own.</summary>
    protected override void SetSprite(int textureId) { }
}
