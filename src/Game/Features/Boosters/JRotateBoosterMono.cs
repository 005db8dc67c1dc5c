using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The button of the booster that turns groups. It is lit while they can be turned.</summary>
public sealed class JRotateBoosterMono : JBaseBoosterMono
{
    public override BoosterType BoosterType => BoosterType.Rotate;

    /// <summary>Takes the icon's place while groups can be turned.</summary>
    public required SceneObject ClickedImage { get; set; }

    protected override void OnEnable()
    {
        GameEntry.Event.Subscribe<RotateBoosterSelectedEvent>(OnSelected);
        GameEntry.Event.Subscribe<RotateBoosterUnSelectedEvent>(OnUnSelected);
    }

    protected override void OnDisable()
    {
        GameEntry.Event.Unsubscribe<RotateBoosterSelectedEvent>(OnSelected);
        GameEntry.Event.Unsubscribe<RotateBoosterUnSelectedEvent>(OnUnSelected);
        Show(isClicked: false);
    }

    private void OnSelected(object? sender, RotateBoosterSelectedEvent happened) => Show(isClicked: true);

    private void OnUnSelected(object? sender, RotateBoosterUnSelectedEvent happened) => Show(isClicked: false);

    private void Show(bool isClicked) => (ClickedImage.Active, IconImage.Active) = (isClicked, !isClicked);
}
