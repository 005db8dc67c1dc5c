/*
 * Checks when a banner appears, where it is put and what is reported of it. Each test starts a
 * scripted network on a host with one banner unit, lets about two seconds pass until the banner is
 * made, and then tells load results or hides and shows it.
 */
using System.Numerics;
using Lumaret.Ads;
using Lumaret.Platform;

namespace Lumaret.Tests.Ads;

public sealed class BannerTests : IDisposable
{
    /// <summary>
    /// The size is fixed because the place of the banner is compared in numbers.
    /// </summary>
    private readonly HeadlessHost host = new(new HostSetup { Width = 1080, Height = 2340 });

    public BannerTests() => host.Single<RemoteConfiguration>().Set("Application.AppLovinUnit.Banner", """["b1"]""");

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_banner_comes_without_an_offer_and_is_hidden_while_a_form_is_open()
    {
        var network = ScriptedAds.StartOn(host);
        host.Run(1.9f);
        Assert.Empty(network.Banners);
        host.Run(0.2f);
        Assert.Equal(["b1"], network.Banners.Keys);

        AppLovinMediationAdapter.Instance.HideBanner();
        // The ad is loaded after hiding, and must not bring the banner back on its own.
        network.Tell(AdStep.Loaded, AdFormat.Banner, "b1");
        host.Step();
        Assert.False(network.Banners["b1"]);
        AppLovinMediationAdapter.Instance.ReShowBanner();
        Assert.True(network.Banners["b1"]);
        // From here the network's own call fails. Nothing is asserted after it: the test passes if
        // HideBanner lets no exception out.
        network.Broken = nameof(IAdNetwork.SetBannerShown);
        AppLovinMediationAdapter.Instance.HideBanner(); // and the form opens
    }

    [Fact]
    public void A_setting_chooses_the_place()
    {
        host.Single<RemoteConfiguration>().Set("Application.Banner.CustomPosition", "true");
        var network = ScriptedAds.StartOn(host);
        host.Run(3);
        Assert.Equal(new Vector2(380, 2290), network.BannerPlace);
    }

    [Fact]
    public void Refreshes_are_told_each_and_the_first_result_once()
    {
        var network = ScriptedAds.StartOn(host);
        host.Run(3);
        host.Single<ReportLog>().IsKept = true;
        // The failure is the first result and uses up the one Load_Banner_Ad_Finish. The three
        // loads after it add only a banner_show each.
        network.Tell(AdStep.LoadFailed, AdFormat.Banner, "b1");
        for (int i = 0; i < 3; i++)
            network.Tell(AdStep.Loaded, AdFormat.Banner, "b1");
        host.Step();
        var told = host.Single<ReportLog>().Take().CountBy(static report => report.Name).ToDictionary();
        Assert.Equal((1, 3), (told["Load_Banner_Ad_Finish"], told["banner_show"]));
    }
}
