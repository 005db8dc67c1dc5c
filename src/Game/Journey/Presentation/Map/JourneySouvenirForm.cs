/*
 * Fills a fixed set of places with drawings, first those obtained and then those missing, and
 * hides the places left over. Because of that order, an index below obtained.Count is all that
 * OnItemButtonClicked needs to find a drawing to enlarge.
 */
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The album of the drawings that the journey's series bring.</summary>
public sealed class JourneySouvenirForm : UGuiForm
{
    private JourneySouvenirItemUIController[] items = [];
    private IReadOnlyList<DRJourneyMapSouvenir> obtained = [];

    public required Button CloseButton { get; set; }

    public required Label CountText { get; set; }

    public required Label TipText { get; set; }

    public required SceneObject ItemRoot { get; set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        // Inactive places are included, since one that is hidden now may be needed at a later
        // opening.
        items = [.. ItemRoot.AllBelow<JourneySouvenirItemUIController>(includeInactive: true)];
        // Each handler keeps its own index and looks up the drawing when pressed, so it stays
        // right after obtained is replaced.
        foreach (var (index, item) in items.Index())
            item.Button.Clicked += () => OnItemButtonClicked(index);
        CloseButton.Clicked += () =>
        {
            AudioManager.Instance.PlayButtonClickAudio();
            Close();
        };
    }

    protected override void OnOpen(object? userData)
    {
        (obtained, var missing) = JourneyMap.Instance.GetSouvenirs();
        int count = obtained.Count + missing.Count;
        // With 2 obtained and 3 missing, place 3 shows missing[1], and places from 5 on are
        // hidden.
        for (int i = 0; i < items.Length; i++)
            if (i < count)
                items[i].UpdateView(i < obtained.Count ? obtained[i] : missing[i - obtained.Count], isObtained: i < obtained.Count);
            else
                items[i].Object.Active = false;
        CountText.Text = $"{obtained.Count}/{count}";
        TipText.Text = count > 0 ? "Tap completed drawings to maximize" : "Claim drawings to exhibit here";
        base.OnOpen(userData);
    }

    private void OnItemButtonClicked(int index)
    {
        if (index < obtained.Count)
            GameEntry.UI.OpenUIForm(UIFormId.JourneySouvenirDetail, obtained[index]);
    }
}
