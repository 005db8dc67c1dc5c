using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Journey.Presentation;

/// <summary>Gives out hammers for as long as it is held, or by itself where an experiment says so.</summary>
public sealed class IslandBuildButton : PointerTarget
{
    private const float PressedDepth = 22;

    private bool isHeld, isEmpty;

    /// <summary>Called when the player begins to hold it.</summary>
    public event Action? Pressed;

    public required Label CountText { get; set; }

    /// <summary>How many of them are left.</summary>
    public required DoubleImageAddSlider Rest { get; set; }

    public required Image Face { get; set; }

    /// <summary>What lies on the button and goes down with it.</summary>
    public required SceneObject Cap { get; set; }

    /// <summary>The face while hammers leave.</summary>
    public required Sprite Down { get; set; }

    public required Sprite Up { get; set; }

    public required Sprite Empty { get; set; }

    /// <summary>The face of a button that nobody has to hold.</summary>
    public required Sprite Auto { get; set; }

    public bool IsHeld => isHeld || IsAuto;

    protected override bool Invites => !IsAuto && !isEmpty;

    private static bool IsAuto => ThemeIslandManager.Instance.IsAutoBuildIsland;

    public void ShowCount(int hammers, int most)
    {
        isEmpty = hammers == 0;
        CountText.Text = $"x{hammers}";
        Rest.SetValue((float)hammers / Math.Max(most, 1));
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

    private void ShowFace()
    {
        Face.Sprite = IsAuto ? Auto : isEmpty ? Empty : isHeld ? Down : Up;
        Cap.Position = new Vector2(0, IsAuto || (isHeld && !isEmpty) ? -PressedDepth : 0);
    }
}
