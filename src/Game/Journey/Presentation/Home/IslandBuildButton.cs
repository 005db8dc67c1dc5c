using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Journey.Presentation;

/// <summary>Gives out hammers for as long as it is held, or by itself where an experiment says so.</summary>
public sealed class IslandBuildButton : PointerTarget
{
    private bool isHeld;

    /// <summary>Called when the player begins to hold it.</summary>
    public event Action? Pressed;

    public required Label CountText { get; set; }

    public required Image Face { get; set; }

    /// <summary>The face while hammers leave.</summary>
    public required Sprite Down { get; set; }

    public required Sprite Up { get; set; }

    public bool IsHeld => isHeld || ThemeIslandManager.Instance.IsAutoBuildIsland;

    public void ShowCount(int hammers)
    {
        CountText.Text = $"x{hammers}";
        ShowFace();
    }

    protected override void OnPress(PointerEvent pointer)
    {
        isHeld = true;
        ShowFace();
        GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ButtonClick));
        Pressed?.Invoke();
    }

    protected override void OnRelease(PointerEvent pointer)
    {
        isHeld = false;
        ShowFace();
    }

    protected override void OnDisable() => isHeld = false; // its pointer does not come back

    private void ShowFace() => Face.Sprite = IsHeld ? Down : Up;
}
