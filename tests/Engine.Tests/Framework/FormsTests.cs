/*
 * Checks the life of a form: opening, covering, pausing, refocusing, closing and being used again.
 * NotingForm writes each hook into a list that form and test both get through the host, and the
 * tests compare the order of the entries. Open only starts the loading; the form is created and
 * opened in the next step. Close and Refocus call their hooks at once. Take empties the list, so
 * each comparison sees only what happened since the one before.
 */
using Lumaret.Engine.Framework;

namespace Lumaret.Engine.Tests.Framework;

/// <summary>Writes down its hooks, with the name of its template.</summary>
public sealed class NotingForm : Form
{
    private List<string> Log => Witness.LogOf(Host);

    protected override void OnInit(object? userData) => Note($"init {userData}");

    protected override void OnOpen(object? userData) => Note($"open {userData}");

    protected override void OnClose(bool isShutdown) => Note("close");

    protected override void OnRecycle() => Note("recycle");

    protected override void OnPause() => Note("pause");

    protected override void OnResume() => Note("resume");

    protected override void OnCover() => Note("cover");

    protected override void OnReveal() => Note("reveal");

    protected override void OnRefocus(object? userData) => Note($"refocus {userData}");

    protected override void OnUpdate(float elapseSeconds, float realElapseSeconds) => Note("update");

    protected override void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) => Note($"depth {uiGroupDepth} {depthInUIGroup}");

    /// <summary>
    /// The name comes from the template, "a" or "b", and tells apart two forms of the same class.
    /// </summary>
    private void Note(string hook) => Log.Add($"{Object.Name} {hook}");
}

/// <summary>Fails to open, and tells who waits for it when it closes.</summary>
public sealed class FailingForm : Form
{
    protected override void OnOpen(object? userData) => throw new InvalidDataException("It cannot open.");

    protected override void OnClose(bool isShutdown) => Witness.LogOf(Host).Add("closed");
}

public class FormsTests
{
    private const string A = "Assets/GameMain/UI/UIForms/a.prefab", B = "Assets/GameMain/UI/UIForms/b.prefab";

    [Fact]
    public void A_form_loads_until_the_next_frame_and_its_instance_opens_again()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out var log);
        // Open returns a number at once, 1 for the first form, while Get gives nothing until the
        // form has been loaded.
        Assert.Equal(1, host.Forms.Open(A, "cards", userData: "x"));
        Assert.Equal((true, null), (host.Forms.IsLoading(A), host.Forms.Get(A)));
        // A missing template and an unknown group both give null at once.
        Assert.Null(host.Forms.Open("Assets/GameMain/UI/UIForms/missing.prefab", "cards"));
        Assert.Null(host.Forms.Open(A, "missing"));
        host.Step();
        Assert.Equal("a init x, a open x, a depth 2 1, a update", Take(log));

        var form = host.Forms.Get(A)!;
        Assert.Equal((false, null), (host.Forms.IsLoading(A), host.Forms.Get(A, "other")));
        host.Forms.Close(form);
        // Closing a form twice has no further effect: the log holds one "close" and one "recycle".
        host.Forms.Close(form);
        Assert.False(form.Object.IsActiveInTree);
        host.Forms.Open(A, "cards", userData: "y");
        host.Step();
        // There is no second "init": the closed instance is opened again and gets the new user
        // data in OnOpen alone.
        Assert.Equal("a close, a recycle, a open y, a depth 2 1, a update", Take(log));
        Assert.Same(form, host.Forms.Get(A));

        host.Forms.Open(B, "cards");
        // Closes the open form and also drops the one still loading, which therefore leaves no
        // entry.
        host.Forms.CloseAll();
        host.Step();
        Assert.Equal("a close, a recycle", Take(log)); // the other never came
    }

    [Fact]
    public void The_upper_form_covers_and_may_pause_those_below()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out var log);
        host.Forms.Open(A, "cards");
        host.Step();
        log.Clear();
        host.Forms.Open(B, "cards", pausesCovered: true);
        host.Step();
        // The new form is opened and given its depth before the lower one is covered and paused. A
        // paused form gets no update, so only b has one.
        Assert.Equal("b init , b open , b depth 2 2, a cover, a pause, b update", Take(log));
        host.Forms.Refocus(host.Forms.Get(A)!, "z");
        // Now a is on top and b below it. As a was opened without pausesCovered, b is covered but
        // not paused.
        Assert.Equal("a depth 2 2, a reveal, a resume, b depth 2 1, b cover, a refocus z", Take(log));
        host.Forms.Close(host.Forms.Get(A)!);
        // For the same reason b is only revealed, with no "resume".
        Assert.Equal("a close, a recycle, b reveal", Take(log));
    }

    /// <summary>Else the banner of a level would lie over it for ever.</summary>
    [Fact]
    public void A_form_that_cannot_be_shown_keeps_nobody_waiting()
    {
        using var folder = new TemporaryFolder();
        using var host = Start(folder, out var log);
        // Replaces the template before the form is first opened, so a now fails in OnOpen.
        folder.Write("templates/forms/a.xml", "<Object> <FailingForm /> </Object>");
        Assert.NotNull(host.Forms.Open(A, "cards"));
        // The fault comes out of the step, but only after OnClose has run, so whoever waits for
        // the form to close is released.
        Assert.Throws<InvalidDataException>(() => host.Step());
        Assert.Equal("closed", Take(log));
        Assert.Null(host.Forms.Get(A));

        folder.Write("templates/forms/b.xml", "<Object> <Image sprite='is/missing' /> </Object>");
        Assert.Null(host.Forms.Open(B, "cards")); // as if there were none
        // Open has already answered with null; the fault in the template itself is thrown by the
        // next step.
        Assert.ThrowsAny<Exception>(() => host.Step());
    }

    private static HeadlessHost Start(TemporaryFolder folder, out List<string> log)
    {
        foreach (string name in new[] { "a", "b" })
            folder.Write($"templates/forms/{name}.xml", $"""<Object name="{name}"> <NotingForm /> </Object>""");
        var host = TestHost.Create(folder.Path);
        // The depth of the group is the first number in the "depth" entries, the place of the form
        // within it the second.
        host.Forms.AddGroup("cards", depth: 2);
        host.Forms.AddGroup("other", depth: 1);
        log = Witness.LogOf(host);
        return host;
    }

    private static string Take(List<string> log)
    {
        string all = string.Join(", ", log);
        log.Clear();
        return all;
    }
}
