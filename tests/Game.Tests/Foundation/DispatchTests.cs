/*
 * Checks that delayed actions and waits for a condition run by the game's scaled time and frames,
 * apart from the timers that can be cancelled all at once.
 */
namespace Lumaret.Tests.Foundation;

public class DispatchTests
{
    [Fact]
    public void Delayed_actions_outlive_cancelled_timers_and_can_be_removed()
    {
        using var host = TestHost.Create();
        var heard = new List<string>();
        CustomUpdate.Add(0.5f, () => heard.Add("late"));
        CustomUpdate.Add(0.25f, () => heard.Add("early"));
        ulong removed = CustomUpdate.Add(0.1f, () => heard.Add("removed"));
        CoroutineHelper.WaitUntil(() => heard.Count == 2, () => heard.Add("both"));
        host.Timers.CancelAll();
        CustomUpdate.Remove(removed);
        host.Time.Scale = 0;
        // A whole second passes at scale 0, longer than either delay, and nothing may fall due.
        host.Step(1);
        host.Time.Scale = 1;
        Assert.Empty(heard);
        host.Step(0.3f);
        Assert.Equal(["early"], heard);
        host.Step(0.3f);
        // A frame without time is enough for the wait to find both entries there.
        host.Step(0);
        Assert.Equal(["early", "late", "both"], heard);
    }
}
