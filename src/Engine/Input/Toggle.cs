using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Input;

/// <summary>A switch. It shows one object while it is on and another while it is off.</summary>
public sealed class Toggle : Control
{
    private bool isOn;

    /// <summary>Called after each change, whoever made it.</summary>
    public event Action<bool>? Changed;

    public SceneObject? On { get; set; }

    public SceneObject? Off { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            Set(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Changes it without telling anybody, as when a form is filled.</summary>
    public void Set(bool value)
    {
        isOn = value;
        Show();
    }

    protected internal override void OnEnable() => Show();

    protected internal override void OnClick(PointerEvent pointer)
    {
        if (Interactable)
            IsOn = !IsOn;
    }

    private void Show()
    {
        if (On != null)
            On.Active = isOn;
        if (Off != null)
            Off.Active = !isOn;
    }
}
