using Lumaret.Engine.Drawing;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The islands in a row: the complete ones, then the one being built, or clouds when all are complete.</summary>
public sealed class IslandPages : Component
{
    private const float SecondsUntilNeighbours = 0.6f;

    private Routine? filling;

    /// <summary>Another island is in sight, or it is to be seen anew.</summary>
    public event Action? Changed;

    public required CanvasGroup Group { get; set; }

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
        OnPageChanged();
    }

    /// <summary>Makes what comes after a complete island, while that is celebrated.</summary>
    public void PrepareNext()
    {
        AddPages();
        Prepare(Newest);
    }

    /// <summary>What comes after a complete island glides into sight.</summary>
    public void GoOn()
    {
        Refresh(); // the complete one
        AddPages();
        View.PageTo(Newest);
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

    protected override void OnCreate() => View.PageChanged += _ => OnPageChanged();

    private void OnPageChanged()
    {
        Refresh();
        filling?.Stop();
        filling = Run(FillNeighbours(View.CurrentPage));
        Changed?.Invoke();
    }

    private void Prepare(int page) => (View.GetItem(page) as IslandPageViewItem)?.Prepare();

    private void AddPages()
    {
        while (View.PageCount <= Newest)
        {
            var page = new SceneObject(Host, "island");
            page.Add<IslandPageViewItem>().IslandId = View.PageCount;
            View.AddNewItemOnEnd(page.Get<IslandPageViewItem>());
        }
    }

    /// <summary>Nothing waits for islands that are out of sight, but a drag shall find them there.</summary>
    private IEnumerator<Wait> FillNeighbours(int page)
    {
        foreach (int neighbour in (int[])[page - 1, page + 1])
        {
            yield return Wait.Seconds(SecondsUntilNeighbours);
            Prepare(neighbour);
        }
    }
}
