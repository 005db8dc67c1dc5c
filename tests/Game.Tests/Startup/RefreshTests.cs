/*
 * Checks when ProcedureNavrel tells the rest of the game to read its settings again. The
 * constructor registers it beside an idle procedure, which is the one that runs, and counts each
 * NavrelRefreshEvent. The tests call its methods directly through RefreshesAfter and look at the
 * count and at the NvRefresh reports.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Startup;

namespace Lumaret.Tests.Startup;

/// <summary>When all who copy settings read them again, and when only some.</summary>
public sealed class RefreshTests : IDisposable
{
    private readonly ReadingClock clock = new();
    private readonly HeadlessHost host;
    private readonly ProcedureNavrel settings = new();
    private int fullRefreshes;

    public RefreshTests()
    {
        host = new HeadlessHost(LumaretGame.Setup with { Clock = clock });
        // Reports have to be kept from the start, or Intervals would have nothing to take.
        host.Single<ReportLog>().IsKept = true;
        host.Procedures.Start<Idle>(settings, new Idle());
        host.Events.Subscribe<NavrelRefreshEvent>((_, _) => fullRefreshes++);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_change_of_variations_is_read_in_full_at_the_end_of_the_round_once()
    {
        // Asked for twice, here and in the next line, to show that two requests lead to one
        // refresh.
        settings.NeedSecondSetInit();
        Assert.Equal(0, RefreshesAfter(settings.NeedSecondSetInit));
        Assert.Equal(1, RefreshesAfter(settings.GameOverRefreshNv));
        Assert.Equal(0, RefreshesAfter(settings.GameOverRefreshNv));
        Assert.Empty(Intervals());
    }

    [Fact]
    public void A_change_after_the_tutorials_refresh_is_only_told()
    {
        Assert.Equal(1, RefreshesAfter(settings.CheckSecondInitByCompleteGuidance));
        clock.Now += TimeSpan.FromSeconds(2.5);
        settings.NeedSecondSetInit();
        // The interval is in milliseconds and negative when the change comes after the refresh:
        // 2.5 seconds late gives -2500.
        Assert.Equal(["-2500"], Intervals());
        Assert.Equal(0, RefreshesAfter(settings.GameOverRefreshNv));
    }

    private sealed class Idle : Procedure;

    /// <summary>
    /// Sets the count back, runs the step and lets one frame pass, in which fired events reach
    /// their subscribers.
    /// </summary>
    private int RefreshesAfter(Action step)
    {
        fullRefreshes = 0;
        step();
        host.Step();
        return fullRefreshes;
    }

    private object[] Intervals() =>
        [.. host.Single<ReportLog>().Take().Where(r => r.Name == "NvRefresh").Select(r => Assert.IsType<Dictionary<string, object>>(r.Value)["NvIntervalTime"])];
}
