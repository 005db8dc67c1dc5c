/*
 * Builds the panel from templates and keeps it in step with the game. Start launches the game and
 * places the panel, and Fill creates the pages, a tab for each and a view for each of their tools.
 * One page's view is active at a time, and that alone decides which page is current. OnUpdate
 * reads the state of pages and tools in each frame and shows it, so the tools need not report
 * changes. Use does by name what a click would do, for callers without a pointer.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Engine.Templates;

namespace Lumaret.Studio;

/// <summary>What developers do to the game while it runs beside the panel. It needs a wide window.</summary>
public sealed class StudioPanel : Component
{
    private const int Columns = 3, Tabs = 4;

    private readonly List<(ToolPage Page, SceneObject View)> pages = [];
    /// <summary>
    /// All buttons, the tabs among them, each with the light that shows whether it is on.
    /// </summary>
    private readonly List<(ToolButton Tool, Graphic Light)> switches = [];
    private RoundPage? round;
    private WeaponsPage? weapons;
    private PlansPage? plans;
    private SceneObject? pen;
    private PlanView? plan;
    private Label? info;

    /// <summary>
    /// Relies on Show, which leaves exactly one view active; with none this would throw.
    /// </summary>
    private ToolPage Page => pages.First(static page => page.View.Active).Page;

    /// <summary>Starts the game with the panel beside it.</summary>
    /// <param name="visit">Where to begin in place of the player's game.</param>
    public static StudioPanel Start(Host host, Procedure? visit = null)
    {
        var game = new PanelGame(host);
        // The game gets ChooseTrays as it starts, so that the panel's wishes can reach the trays
        // it deals.
        LumaretGame.Start(host, visit, game.ChooseTrays);
        var panel = host.Assets.Get<Template>("studio/panel").Place(host.Root).Add<StudioPanel>();
        // Must come before the first OnUpdate, which uses the fields that are set here.
        panel.Fill(game);
        return panel;
    }

    /// <summary>Clicks a button by its name, or chooses a number. The page that has it comes to the front.</summary>
    /// <exception cref="ArgumentException">There is no such tool.</exception>
    public void Use(string name, int? number = null)
    {
        // True sorts last, so descending puts the tools of the current page first. The others keep
        // the order of the tabs.
        var (page, tool) = pages.SelectMany(static page => page.Page.Tools.Select(tool => (page.Page, tool)))
            .OrderByDescending(found => found.Page == Page) // some have the same name
            .FirstOrDefault(found => found.tool.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        // A page is looked for only when no tool has the name, so a tool wins over a page that is
        // called the same.
        if (tool == null && pages.Find(page => NameOf(page.Page).Equals(name, StringComparison.OrdinalIgnoreCase)).Page is { } called)
        {
            Show(called);
            return;
        }
        if (tool == null)
            throw new ArgumentException($"The panel has no {name}, only {string.Join(", ", pages.SelectMany(static page => page.Page.Tools.Select(static each => each.Name).Prepend(NameOf(page.Page))))}.");
        // The page is already in front when a missing number makes the next step throw.
        Show(page);
        if (tool is ToolNumber field)
            field.Choose(number ?? throw new ArgumentException($"{name} wants a number."));
        else
            ((ToolButton)tool).Click();
    }

    protected override void OnUpdate()
    {
        info!.Text = Page.Info;
        pen!.Active = round!.IsEditing;
        // Runs while another page is in front too, so the drawing is up to date once it appears.
        plan!.Show(plans!.Shown);
        plan.Object.Active = Page == plans;
        foreach (var (tool, light) in switches)
            light.Enabled = tool.IsOn;
    }

    protected override void OnDestroy() => weapons!.StopTest();

    /// <summary>
    /// The class name without "Page", as in "Round" for RoundPage. It names the view and the tab,
    /// and Use finds the page by it.
    /// </summary>
    private static string NameOf(ToolPage page) => page.GetType().Name.Replace("Page", "");

    private void Fill(PanelGame game)
    {
        info = Object.Find("info")!.Get<Label>();
        pen = Object.Find("pen")!;
        pen.Add<BoardPen>().Bind(game);
        plan = Object.Find("plan")!.Add<PlanView>();
        (round, weapons, plans) = (new RoundPage(game), new WeaponsPage(game), new PlansPage());
        // The order here is the order of the tabs. Another page needs a higher value of Tabs as
        // well, or its tab falls into a second row.
        foreach (var page in new ToolPage[] { round, weapons, new JourneyPage(game), plans })
        {
            var view = Object.Find("tools")!.AddChild(NameOf(page));
            view.Fill = Engine.Scenes.Fill.Parent;
            pages.Add((page, view));
            var tab = new ToolButton(NameOf(page), () => Show(page), () => view.Active);
            // The page has just been added, so the count less one is its own place.
            Place(tab, Object.Find("tabs")!, pages.Count - 1, Tabs);
            for (int i = 0; i < page.Tools.Count; i++)
                Place(page.Tools[i], view, i, Columns);
        }
        // Hides all the other views, which until now have not been switched off.
        Show(round);
    }

    private void Show(ToolPage shown)
    {
        foreach (var (page, view) in pages)
            view.Active = page == shown;
    }

    private void Place(Tool tool, SceneObject list, int place, int columns)
    {
        var view = Host.Assets.Get<Template>(tool is ToolNumber ? "studio/number" : "studio/button").Place(list);
        view.Name = tool.Name;
        // Rows are centred on the parent and grow downwards. With 3 columns, place 0 lies one
        // width to the left and half a height down; place 4 lies in the middle, one and a half
        // heights down.
        view.Position = new Vector2((place % columns - (columns - 1) / 2f) * view.Size.X, -(place / columns + 0.5f) * view.Size.Y);
        view.Find("caption")!.Get<Label>().Text = tool.Caption;
        // Numbers have no light and end here. What follows is for buttons.
        if (tool is ToolNumber number)
        {
            view.Add<NumberField>().Bind(number);
            return;
        }
        var button = (ToolButton)tool;
        view.Find("button")!.Get<Button>().Clicked += button.Click;
        switches.Add((button, view.Find("light")!.Get<Image>()));
    }
}
