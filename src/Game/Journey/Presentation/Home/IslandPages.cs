using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The islands in a row: the complete ones, then the one being built, or clouds when all are complete.</summary>
public sealed class IslandPages : Component
{
    private const float SecondsUntilOthers = 1;

    public event Action? Changed;

    public required MyPageView View { get; set; }

    /// <summary>Tells how far the building is that hammers go into.</summary>
    public required BuildingProgressBubble Bubble { get; set; }

    /// <summary>The page in sight.</summary>
    public IslandPageViewItem? Current => View.CurrentItem as IslandPageViewItem;

    public string Name => Current is { } page ? Islands.GetIslandName(page.IslandId) : ThemeIslandManager.NoIsland;

    private static ThemeIslandManager Islands => ThemeIslandManager.Instance;

    private static int Newest => Islands.GetCompleteIslandId().Count;

    /// <summary>Shows the island that is being built, or the last one.</summary>
    public void Show()
    {
        AddPages();
        View.SetToIndex(Islands.IsAllIslandComplete() ? Newest - 1 : Newest);
        Refresh();
        Changed?.Invoke();
        Run(FillOthers());
    }

    /// <summary>What comes after a complete island glides into sight.</summary>
    public void GoOn()
    {
        Refresh(); // the complete one
        AddPages();
        View.PageTo(Newest);
        Refresh();
    }

    /// <summary>Shows the island in sight as it stands.</summary>
    public void Refresh()
    {
        if (Current is not { } page)
            return;
        page.Refresh();
        if (page.CurrentBuilding is { } building)
            Bubble.Show(building, Islands.GetCurBuildingProcess());
        else if (page.IslandId == Newest)
            Bubble.Object.Active = false;
    }

    protected override void OnCreate() => View.PageChanged += _ => Changed?.Invoke();

    private void AddPages()
    {
        while (View.PageCount <= Newest)
        {
            var page = new SceneObject(Host, "island");
            page.Add<IslandPageViewItem>().IslandId = View.PageCount;
            View.AddNewItemOnEnd(page.Get<IslandPageViewItem>());
        }
    }

    /// <summary>The first picture does not wait for islands that are out of sight.</summary>
    private IEnumerator<Wait> FillOthers()
    {
        for (int page = View.PageCount - 1; page >= 0; page--)
        {
            yield return Wait.Seconds(SecondsUntilOthers);
            if (View.GetItem(page) is IslandPageViewItem { Island: null } item)
                item.Refresh();
        }
    }
}
