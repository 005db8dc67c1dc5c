using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;

namespace Lumaret.Presentation.Shared;

/// <summary>A page in a <see cref="MyPageView"/>.</summary>
public abstract class MyPageViewItem : Component
{
    public virtual void OnInit(int index) { }
}

/// <summary>A row of pages as wide as the view, beside a scroll view that does not glide by itself: a released page glides to its place.</summary>
public sealed class MyPageView : PointerTarget
{
    private const int DrawnNeighbours = 3;

    private readonly List<(MyPageViewItem Item, CanvasGroup Group)> pages = [];
    private float target, glideSeconds, dragStart;
    private int pagesToCross;
    private bool isDragged, isGliding;

    /// <summary>Called with the page that has become the current one.</summary>
    public event Action<int>? PageChanged;

    public event Action? MoveBegan;

    public event Action? MoveEnded;

    public required ScrollView View { get; set; }

    /// <summary>Pages crossed in a second.</summary>
    public float Smoothing { get; set; } = 4;

    /// <summary>How much farther a drag carries than the finger has moved.</summary>
    public float Sensitivity { get; set; } = 1;

    /// <summary>The marks of the pages, if there are any.</summary>
    public Toggle[] Marks { get; set; } = [];

    /// <summary>-1 until there is one.</summary>
    public int CurrentPage { get; private set; } = -1;

    public int PageCount => pages.Count;

    public MyPageViewItem? CurrentItem => GetItem(CurrentPage);

    private SceneObject Content => View.Content;

    public MyPageViewItem? GetItem(int page) => IsPage(page) ? pages[page].Item : null;

    /// <summary>Takes the content's objects as pages.</summary>
    public void ResetTransform()
    {
        var size = Object.Size;
        pages.Clear();
        foreach (var page in Content.Children)
        {
            page.Size = size;
            page.Anchor = new Vector2(0, 0.5f);
            page.Position = new Vector2((pages.Count + 0.5f) * size.X, 0);
            pages.Add((page.Get<MyPageViewItem>(), page.TryGet<CanvasGroup>() ?? page.Add<CanvasGroup>()));
        }
        Content.Size = new Vector2(size.X * pages.Count, size.Y);
        ShowPagesNearby();
    }

    /// <summary>Glides there.</summary>
    public void PageTo(int page)
    {
        if (!IsPage(page))
            return;
        Glide(page, Math.Abs(page - CurrentPage));
    }

    public void ToNextPage() => PageTo(CurrentPage + 1);

    /// <summary>Is there at once.</summary>
    public void SetToIndex(int page)
    {
        if (!IsPage(page))
            return;
        SetCurrent(page);
        isGliding = false;
        View.Position = target = PositionOf(page);
        ShowPagesNearby();
    }

    /// <summary>Adds a last page. The current one stays in sight.</summary>
    public void AddNewItemOnEnd(MyPageViewItem item)
    {
        Add(item, pages.Count);
        SetToIndex(CurrentPage);
    }

    /// <summary>Adds a first page and shows the last.</summary>
    public void AddNewItemOnStart(MyPageViewItem item)
    {
        Add(item, 0);
        SetToIndex(pages.Count - 1);
    }

    protected override void OnStart()
    {
        View.Glides = false;
        ResetTransform();
    }

    protected override void OnBeginDrag(PointerEvent pointer)
    {
        (isDragged, dragStart) = (true, View.Position);
        MoveBegan?.Invoke();
    }

    protected override void OnEndDrag(PointerEvent pointer)
    {
        isDragged = false;
        if (pages.Count == 0)
            return;
        float carried = Math.Clamp(View.Position + (View.Position - dragStart) * Sensitivity, 0, 1);
        Glide(Enumerable.Range(0, pages.Count).MinBy(page => Math.Abs(PositionOf(page) - carried)), pagesToCross: 1);
    }

    protected override void OnUpdate()
    {
        if (isDragged)
            target = View.Position; // what comes into sight is drawn
        else if (isGliding)
        {
            glideSeconds += Time.Delta;
            float part = pagesToCross == 0 ? 1 : Math.Min(glideSeconds * Smoothing / pagesToCross, 1);
            View.Position = float.Lerp(View.Position, target, part);
            isGliding = part < 1;
            if (!isGliding)
                MoveEnded?.Invoke();
        }
        else
            return;
        ShowPagesNearby();
    }

    private bool IsPage(int page) => page >= 0 && page < pages.Count;

    private float PositionOf(int page) => pages.Count > 1 ? (float)page / (pages.Count - 1) : 0;

    private void Glide(int page, int pagesToCross)
    {
        (target, this.pagesToCross, glideSeconds, isGliding) = (PositionOf(page), pagesToCross, 0, true);
        SetCurrent(page);
    }

    private void SetCurrent(int page)
    {
        bool isNew = page != CurrentPage;
        CurrentPage = page;
        foreach (var (i, mark) in Marks.Index())
            mark.Set(i == page);
        if (isNew)
            PageChanged?.Invoke(page);
    }

    private void Add(MyPageViewItem item, int place)
    {
        var page = item.Object;
        page.Name = $"Item{pages.Count}";
        page.AttachTo(Content);
        page.Reorder(place);
        page.Active = true;
        item.OnInit(pages.Count);
        ResetTransform();
    }

    private void ShowPagesNearby()
    {
        for (int page = 0; page < pages.Count; page++)
            pages[page].Group.Alpha = Math.Abs(PositionOf(page) - target) < (float)DrawnNeighbours / pages.Count ? 1 : 0;
    }
}
