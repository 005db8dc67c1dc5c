using Lumaret.Core;
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Presentation.Shared;

/// <summary>Lets the player feel a button.</summary>
public sealed class ButtonVibrationManager : PointerTarget
{
    /// <summary>When set, the button is not felt.</summary>
    public bool Disable { get; set; }

    protected override void OnRelease(PointerEvent pointer)
    {
        if (!Disable)
            GameEntry.Event.Fire(this, VibrationEvent.Create(VibrationTypeEnum.ButtonClick));
    }
}
