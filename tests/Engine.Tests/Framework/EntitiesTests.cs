/*
 * Follows entities through showing, hiding and being used again, by means of a Logic that writes
 * down its hooks. ShowEntity runs the hooks and returns the logic at once, while the events about
 * success or failure wait for the next step. Hidden views are kept for later calls, except those
 * destroyed along with their parent. Start prepares the template and collects the ids of the
 * entities that are told as shown.
 */
using Lumaret.Engine.Framework;

namespace Lumaret.Engine.Tests.Framework;

public class EntitiesTests
{
    private const string View = "Assets/GameBuild/Entities/block.prefab";

    public sealed class Logic : EntityLogic
    {
        public List<string> Log { get; } = [];

        protected override void OnInit(object? userData) => Log.Add($"init {userData}");

        protected override void OnShow(object? userData) => Log.Add($"show {userData}");

        protected override void OnHide() => Log.Add("hide");

        protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => Log.Add("update");
    }

    [Fact]
    public void A_view_is_shown_at_once_and_used_again()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out var told);
        var tray = host.Root.AddChild("tray");

        var first = (Logic)host.Entities.ShowEntity(-1, typeof(Logic), View, "Block", "a")!;
        Assert.Equal("init a, show a", string.Join(", ", first.Log));
        Assert.Empty(told); // the caller has still to say that it wants to know
        first.Object.AttachTo(tray);
        host.Step();
        Assert.Equal([-1], told);
        Assert.Same(first, host.Entities.GetEntity(-1));

        host.Entities.HideEntity(-1);
        // Hiding an id that is no longer shown does nothing; the log below has a single "hide".
        host.Entities.HideEntity(-1);
        // Although it had been attached to the tray, the hidden view goes back under the object
        // named after its group.
        Assert.Equal((false, "Block"), (first.Object.IsActiveInTree, first.Object.Parent?.Name));
        Assert.Same(first, host.Entities.ShowEntity(-2, typeof(Logic), View, "Block", "b"));
        // OnInit runs once in the life of a view, so "b" reaches only OnShow.
        Assert.Equal("init a, show a, update, hide, show b", string.Join(", ", first.Log));
        // The first view is in use again as -2, so a third entity needs one of its own.
        Assert.NotSame(first, host.Entities.ShowEntity(-3, typeof(Logic), View, "Block", "c"));
    }

    [Fact]
    public void Nobody_hears_of_a_view_that_is_hidden_again_or_missing()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out var told);
        var failed = new List<int>();
        host.Events.Subscribe<EntityFailedEvent>((_, e) => failed.Add(e.Id));
        host.Entities.ShowEntity(-1, typeof(Logic), View, "Block", null);
        // Entity -1 is hidden before its event was due, so only -2 is told, though both use the
        // same view.
        host.Entities.HideAll();
        host.Entities.ShowEntity(-2, typeof(Logic), View, "Block", null); // the same view
        // The name differs from the template only by its capital B and is not found: the result is
        // null at once, and the failure is told in the next step.
        Assert.Null(host.Entities.ShowEntity(-3, typeof(Logic), "Assets/GameBuild/Entities/Block.prefab", "Block", null));
        host.Step();
        Assert.Equal([-2], told);
        Assert.Equal([-3], failed);
    }

    [Fact]
    public void A_view_that_goes_with_its_parent_is_hidden_for_good()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out _);
        var scene = host.Root.AddChild("scene");
        var logic = (Logic)host.Entities.ShowEntity(-1, typeof(Logic), View, "Block", null)!;
        logic.Object.AttachTo(scene);
        // Destroying the scene takes the view with it. OnHide still runs and the id is given up,
        // but the view cannot serve again.
        scene.Destroy();
        Assert.Equal("hide", logic.Log[^1]);
        Assert.Null(host.Entities.GetEntity(-1));
        Assert.NotSame(logic, host.Entities.ShowEntity(-2, typeof(Logic), View, "Block", null));
    }

    private static HeadlessHost Start(TemporaryFolder folder, out List<int> told)
    {
        folder.Write("templates/entities/block.xml", "<Object />");
        var host = TestHost.Create(folder.Path);
        // A lambda may not capture an out parameter, so it uses a local variable for the same
        // list.
        var shown = told = [];
        host.Events.Subscribe<EntityShownEvent>((_, e) => shown.Add(e.Id));
        return host;
    }
}
