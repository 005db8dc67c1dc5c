using Lumaret.Core;

namespace Lumaret.Presentation.Classic;

/// <summary>A group in the classic tray.</summary>
public sealed class ColorBlockGroupEntity : BlockGroupEntity
{
    protected override void PlayBlockGroupAnimation() => Object.Get<BaseGroupEffect>().PlayBlockGroupAnimation();

    protected override void OnHide()
    {
        Object.Get<BaseGroupEffect>().Reset();
        base.OnHide();
    }
}

/// <summary>A group in the classic tray during the tutorial.</summary>
public sealed class ColorGuidanceBlockGroupEntity : GuidanceBlockGroupEntity
{
    protected override void PlayBlockGroupAnimation() => Object.Get<BaseGroupEffect>().PlayGuidanceBlockGroupAnimation();

    protected override void OnHide()
    {
        Object.Get<BaseGroupEffect>().Reset();
        base.OnHide();
    }
}
