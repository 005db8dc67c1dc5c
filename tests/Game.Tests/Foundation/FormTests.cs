/*
 * Drives UI forms and templates through a headless host to check how forms open, stack, fade and
 * close. Start writes a form table and templates into a temporary folder, then builds the host,
 * loads the table and adds the two groups the rows name. The tests ask for a form, advance the
 * host's frames, and look at the form or the canvases below the root. Opening only takes effect in
 * a later frame, so a test must step the host before it fetches a form.
 */
using System.Numerics;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Platform;

namespace Lumaret.Tests.Foundation;

/// <summary>A form whose button says "again", as that of a finished round does.</summary>
public sealed class AgainForm : UGuiForm
{
    /// <summary>
    /// Filled from the template, where again="#button" points at the child named button; OnInit
    /// relies on it being set.
    /// </summary>
    public Button? Again { get; set; }

    public int Clicks { get; private set; }

    protected override void OnInit(object? userData)
    {
        base.OnInit(userData);
        Again!.Clicked += () =>
        {
            Clicks++;
            // The callback runs once the closing has ended and multiplies by ten, so one number
            // shows both clicks and ends: one click and one end give 1 * 10 = 10.
            Close(() => Clicks *= 10);
        };
    }
}

public class FormTests
{
    /// <summary>
    /// Tab-separated rows with the id, the template, the group and two flags. Only row 6 has the
    /// first flag set, which is what lets SecondChance be open several times while MsgTip is
    /// refused.
    /// </summary>
    private const string Rows = "\t5\t\tagain\tpopup\tfalse\tfalse\n\t6\t\tagain\tpopup\ttrue\tfalse\n\t7\t\tlow\tpage\tfalse\tfalse\n";

    private const string Template = """
        <Object name="again" size="100 100">
          <Canvas order="5" />
          <AgainForm again="#button" />
          <Object name="button" size="200 100"> <Button /> </Object>
          <Object name="inner" active="false"> <Canvas order="7" /> </Object>
        </Object>
        """;

    /// <summary>
    /// The second request is refused while the first is still loading, the third because the form
    /// is already open.
    /// </summary>
    [Fact]
    public void A_form_opened_twice_in_a_frame_opens_once_unless_its_row_allows_more()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder);
        Assert.NotNull(host.Forms.OpenUIForm(UIFormId.MsgTip));
        Assert.Null(host.Forms.OpenUIForm(UIFormId.MsgTip));
        Assert.True(host.Forms.IsLoadingUIForm(UIFormId.MsgTip));
        host.Step();
        Assert.True(host.Forms.HasUIForm(UIFormId.MsgTip));
        Assert.Null(host.Forms.OpenUIForm(UIFormId.MsgTip));
        Assert.NotNull(host.Forms.OpenUIForm(UIFormId.SecondChance));
        Assert.Null(host.Forms.OpenUIForm(UIFormId.JourneyMap)); // has no row
        host.Forms.CloseUIForm(UIFormId.MsgTip);
        Assert.False(host.Forms.HasUIForm(UIFormId.JourneyMap));
    }

    [Fact]
    public void Forms_and_their_inner_canvases_lie_in_the_order_of_groups_and_places()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder);
        host.Forms.OpenUIForm(UIFormId.SecondChance);
        host.Forms.OpenUIForm(UIFormId.SecondChance);
        host.Forms.OpenUIForm(UIFormId.SecondChance);
        host.Step();
        var first = host.Forms.GetUIForm(UIFormId.SecondChance)!;
        // Group order 2, place 1 and the template's own order 5 make 2 * 10000 + 1 * 100 + 5 =
        // 20105; the inactive inner canvas keeps its 7 in the same way.
        Assert.Equal([20105, 20205, 20305], Orders(host, "again"));
        Assert.Equal([20107, 20207, 20307], Orders(host, "inner"));
        host.Forms.Refocus(first);
        Assert.Equal(20305, first.Depth);
        host.Forms.Close(first);
        // Two forms stayed open, so this one takes place 3 again. Its own order must still be 5:
        // adding a place to the previous depth would make it grow with each opening.
        host.Forms.OpenUIForm(UIFormId.SecondChance); // the same instance
        host.Step();
        Assert.Equal((20305, 5), (first.Depth, first.OriginalDepth));
    }

    [Fact]
    public void A_form_that_fades_out_takes_no_clicks_and_does_when_it_opens_again()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder);
        host.Forms.OpenUIForm(UIFormId.MsgTip);
        host.Run(0.5f);
        var form = (AgainForm)host.Forms.GetUIForm(UIFormId.MsgTip)!;
        var group = form.Object.Get<CanvasGroup>();
        Assert.Equal(1, group.Alpha);

        host.Click(Vector2.Zero);
        host.Run(0.1f);
        Assert.InRange(group.Alpha, 0.1f, 0.9f);
        // With time stopped the fade stands still, so the next click surely falls in the middle of
        // it.
        host.Time.Scale = 0;
        host.Run(0.5f);
        Assert.InRange(group.Alpha, 0.1f, 0.9f);
        host.Time.Scale = 1;
        host.Click(Vector2.Zero);
        host.Run(0.5f);
        // Had the click during the fade counted, the result would be at least 20.
        Assert.Equal(10, form.Clicks); // one click, and one end after it
        Assert.False(host.Forms.HasUIForm(UIFormId.MsgTip));

        host.Forms.OpenUIForm(UIFormId.MsgTip);
        host.Run(0.5f);
        host.Click(Vector2.Zero);
        // The form is reused with its count of 10. A second subscription on reopening would add
        // two here instead of one.
        Assert.Equal(11, form.Clicks);
    }

    [Fact]
    public void A_template_by_name_answers_later_with_a_copy_and_at_once_without_one()
    {
        using var folder = new TemporaryFolder();
        folder.Write("templates/tips/tip.xml", """<Object name="tip" position="3 4" />""");
        using var host = Start(folder);
        var parent = host.Root.AddChild("parent");
        parent.Position = new Vector2(100, 0);
        var heard = new List<string>();
        void Hear(SceneObject? copy) => heard.Add($"{copy?.Parent?.Name} {copy?.Position}");

        ResourceTool.LoadPrefab("tips/missing", parent, Hear);
        // A null copy is written as a single space, for both its parent's name and its position
        // are empty.
        Assert.Equal([" "], heard);
        ResourceTool.LoadPrefab("tips/tip", parent, Hear);
        ResourceTool.LoadPrefab("tips/tip", parent); // nobody waits for this one
        ResourceTool.LoadPrefab("tips/tip", null, Hear);
        var gone = host.Root.AddChild("gone");
        ResourceTool.LoadPrefab("tips/tip", gone, Hear);
        gone.Destroy();
        Assert.Single(heard);
        host.Step();
        // The copy keeps its position relative to the parent, no parent means the root, and a
        // parent destroyed while waiting yields null.
        Assert.Equal(["parent <3, 4>", "root <3, 4>", " "], heard[1..]);
        Assert.Equal(2, parent.Children.Count);
    }

    private static IEnumerable<int> Orders(Host host, string name) => ObjectsBelow(host.Root).Where(o => o.Name == name).Select(o => o.Get<Canvas>().Order).Order();

    /// <summary>
    /// Walks Children and does not look at Active, so inactive canvases are found too.
    /// </summary>
    private static IEnumerable<SceneObject> ObjectsBelow(SceneObject parent) => parent.Children.SelectMany(c => ObjectsBelow(c).Prepend(c));

    private static HeadlessHost Start(TemporaryFolder folder)
    {
        folder.Write("tables/UIForm.txt", Rows);
        folder.Write("templates/forms/again.xml", Template);
        folder.Write("templates/forms/low.xml", Template);
        // Names this assembly so that the AgainForm element of the template can be resolved.
        var host = new HeadlessHost(new HostSetup { AssetFolder = folder.Path, Components = [typeof(AgainForm).Assembly] });
        host.DataTables.Load(typeof(DRUIForm), AssetUtility.GetDataTableAsset("UIForm"));
        host.Forms.AddGroup("page", 1);
        host.Forms.AddGroup("popup", 2);
        return host;
    }
}
