using Lumaret.Core;

namespace Lumaret.Features;

/// <summary>The button of the booster that turns groups. It is lit while they can be turned.</summary>
public sealed class JRotateBoosterMono : JBaseBoosterMono
{
    public override BoosterType BoosterType => BoosterType.Rotate;

    /// <summary>Takes the icon's place while groups can be turned.</summary>
    public required SceneObject ClickedImage { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen<RotateBoosterSelectedEvent>((_, _) => Show(isClicked: true));
        Listen<RotateBoosterUnSelectedEvent>((_, _) => Show(isClicked: false));
    }

    protected override void OnDisable() => Show(isClicked: false);

    private void Show(bool isClicked)
    {
        ClickedImage.Active = isClicked;
        IconImage.Active = !isClicked;
    }
}
