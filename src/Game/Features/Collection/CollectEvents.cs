namespace Lumaret.Features;

/// <summary>The bar of the gift box comes or goes.</summary>
public sealed class CollectRewardInitEvent : GameEvent
{
    public bool IsActive { get; private set; }

    public float CollectProgress { get; private set; }

    public static CollectRewardInitEvent Create(bool isActive, float collectProgress)
    {
        var happened = Host.Current.Pool.Acquire<CollectRewardInitEvent>();
        (happened.IsActive, happened.CollectProgress) = (isActive, collectProgress);
        return happened;
    }
}

/// <summary>A gift box opens. The bar that it comes from opens the form and says so in its data.</summary>
public sealed class CollectRewardShowEvent : GameEvent
{
    public CollectFormData FormData { get; private set; } = new(new FilledBox(default, false));

    public static CollectRewardShowEvent Create(CollectFormData formData)
    {
        var happened = Host.Current.Pool.Acquire<CollectRewardShowEvent>();
        happened.FormData = formData;
        return happened;
    }
}

/// <summary>One offer of a filled box.</summary>
public sealed class CollectFormData(FilledBox box)
{
    public CollectRewardSetting RewardSetting => box.RewardSetting;

    public bool NeedShowADButton => box.NeedShowADButton;

    /// <summary>The bar's box, from which the form's own starts.</summary>
    public SceneObject? ProgressBoxTransform { get; set; }

    /// <summary>Whether the form has opened.</summary>
    public bool IsShown { get; set; }
}
