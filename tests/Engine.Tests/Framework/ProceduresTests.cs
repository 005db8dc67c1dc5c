/*
 * Records the hooks of procedures in a list and checks their order, from the start through a
 * change of state to the shutdown. Noting writes the entries with the name of the class; First
 * passes on while it is being entered, and Faulty throws when it is left.
 */
using Lumaret.Engine.Framework;

namespace Lumaret.Engine.Tests.Framework;

public class ProceduresTests
{
    private abstract class Noting(List<string> log) : Procedure
    {
        protected override void OnInit() => Note("init");

        protected override void OnEnter() => Note("enter");

        protected override void OnLeave(bool isShutdown) => Note(isShutdown ? "shutdown" : "leave");

        protected override void OnDestroy() => Note("destroy");

        protected void Note(string hook) => log.Add($"{GetType().Name} {hook}");
    }

    private sealed class Second(List<string> log) : Noting(log);

    private sealed class First(List<string> log) : Noting(log)
    {
        protected override void OnEnter()
        {
            base.OnEnter();
            // The change happens within this call: First is left and Second entered before "goes
            // on" is written.
            ChangeState<Second>();
            Note("goes on");
        }
    }

    private sealed class Faulty(List<string> log) : Noting(log)
    {
        protected override void OnLeave(bool isShutdown) => throw new InvalidOperationException("broken");
    }

    [Fact]
    public void All_are_initialised_before_the_first_is_entered_and_one_may_pass_on_at_once()
    {
        var log = new List<string>();
        // The block disposes of the host before the log is compared, as the shutdown belongs to
        // the expected order: only the current procedure is left, then both are destroyed.
        using (var host = TestHost.Create())
        {
            host.Procedures.Start<First>(new Second(log), new First(log));
            host.AtEndOfFrame(() => log.Add("end of frame"));
            host.Step();
        }
        Assert.Equal("Second init, First init, First enter, First leave, Second enter, First goes on, end of frame, "
            + "Second shutdown, Second destroy, First destroy", string.Join(", ", log));
    }

    [Fact]
    public void A_fault_while_leaving_does_not_keep_the_next_from_being_entered()
    {
        using var host = TestHost.Create();
        var log = new List<string>();
        host.Procedures.Start<Faulty>(new Faulty(log), new Second(log));
        host.Step();
        // The fault in OnLeave does not come out of this call; it is kept and thrown by the next
        // step.
        host.Procedures.ChangeState<Second>();
        Assert.Equal("Second enter", log[^1]);
        Assert.Throws<InvalidOperationException>(() => host.Step());
    }
}
