/*
 * Checks when a user who clicks on ads too often is marked. Window and switch are set before
 * IVTManager.Init, then clicks come at an even pace, and the kept reports and the stored user
 * state must agree.
 */
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class FalseClickTests : IDisposable
{
    private readonly HeadlessHost host = new(new HostSetup { Clock = new ManualClock(new(2026, 3, 1, 12, 0, 0, TimeSpan.Zero)) });

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true, 11, 20, "mark_as_bad_user AddBlackList")]
    [InlineData(true, 40, 5, "mark_as_bad_user AddBlackList")]
    [InlineData(true, 10, 20, "")]
    [InlineData(true, 40, 31, "")] // ten in 300 s, and the window begins anew
    [InlineData(true, 11, 20, "mark_as_bad_user AddBlackList", 30 * 24 * 60 * 60)]
    [InlineData(false, 40, 5, "")]
    public void Who_clicks_too_often_in_a_while_is_marked_once(bool isOn, int clicks, int secondsBetween, string expected, int window = 300)
    {
        host.Single<RemoteConfiguration>().Set("Application.AdConfig.IVT.Interval", $"{window}");
        host.Single<RemoteConfiguration>().Set("Application.AdConfig.IVT.Switch", isOn.ToString());
        var network = ScriptedAds.StartOn(host);
        IVTManager.Instance.Init();
        host.Single<ReportLog>().IsKept = true;
        // Clicks come at 0, 20, 40 s and so on. The eleventh is at 200 s, inside the window of
        // 300, and marks the user. At 31 s apart it comes at 310 s, when a new window has begun.
        for (int i = 0; i < clicks; i++)
        {
            network.Tell(AdStep.Clicked, AdFormat.Banner);
            host.Run(secondsBetween);
        }
        // Only records count here, and those about loading are left out, as the network makes them
        // by itself.
        string told = string.Join(' ', host.Single<ReportLog>().Take().Where(static r => r.Kind == ReportKind.Record && !r.Name.Contains("Load")).Select(static r => r.Name));
        Assert.Equal((expected, expected == "" ? 0 : 1), (told, GlobalGameData.Instance.MopubUserState));
    }
}
