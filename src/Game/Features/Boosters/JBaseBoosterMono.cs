using System.Globalization;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Features;

/// <summary>A booster's button: how many there are, and the way to use one.</summary>
public abstract class JBaseBoosterMono : Component
{
    private const int MostShown = 99;

    private int? shown;

    public abstract BoosterType BoosterType { get; }

    public required Button ItemButton { get; set; }

    public required CanvasGroup CanvasGroup { get; set; }

    public required Label CountText { get; set; }

    /// <summary>Holds the number.</summary>
    public required SceneObject Count { get; set; }

    /// <summary>Takes the number's place when there are none.</summary>
    public required SceneObject AddImage { get; set; }

    public required SceneObject IconImage { get; set; }

    public required Particles GainEffect { get; set; }

    /// <summary>Shows that one has been spent.</summary>
    public required Animator Loss { get; set; }

    /// <summary>Shows the booster as it is now. One that the player has not been shown yet is hidden.</summary>
    public void Init(BoosterDataBase boosterData)
    {
        shown = null;
        UpdateCount(boosterData.count);
        if (boosterData.GuidanceComplete)
            ShowBooster();
        else
            HideBooster();
    }

    public void ShowBooster()
    {
        const float fadeSeconds = 0.5f, visible = 0.1f;
        Object.Active = true;
        if (CanvasGroup.Alpha > visible)
            CanvasGroup.Alpha = 1;
        else
            CanvasGroup.FadeTo(1, fadeSeconds).Eased(Ease.InOutQuad);
    }

    public void HideBooster()
    {
        CanvasGroup.Alpha = 0;
        Object.Active = false;
    }

    /// <summary>Asks for the booster. Until there is an answer, it cannot be asked for again.</summary>
    public void OnItemButtonClick()
    {
        AudioManager.Instance.PlayButtonClickAudio();
        ItemButton.Interactable = false;
        GameEntry.Event.Fire(this, JBoosterClickedEvent.Create(BoosterType));
    }

    /// <summary>The answer to a click, or a gain. The first one comes while the button is still hidden.</summary>
    public void UpdateCount(int count)
    {
        ItemButton.Interactable = true;
        Count.Active = count > 0;
        AddImage.Active = count <= 0;
        CountText.Text = count > MostShown ? $"{MostShown}+" : count.ToString(CultureInfo.InvariantCulture);
        if (shown is { } before && before != count)
        {
            Jump(count > 0 ? Count : AddImage, count > before);
            if (count > before)
                GainEffect.Play();
            else
                Loss.Play("spent");
        }
        shown = count;
    }

    protected override void OnCreate() => ItemButton.Clicked += OnItemButtonClick;

    private static void Jump(SceneObject changed, bool isGain)
    {
        changed.StopTweens();
        changed.Scale = new(isGain ? 1.8f : 1.35f);
        changed.ScaleTo(1, 0.35f).Eased(Ease.OutBack);
    }
}
