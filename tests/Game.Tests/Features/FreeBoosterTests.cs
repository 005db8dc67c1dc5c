/*
 * Plays the offer of free boosters on a classic screen, from the click on the empty button through
 * the video to the boosters that fly to it. The reward is saved as owed when the video ends and
 * joins the count on arrival, so the tests look at the time in between as well as at the end. All
 * waiting is done by running the host.
 */
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

/// <summary>A player without boosters clicks their button.</summary>
public sealed class FreeBoosterTests : IDisposable
{
    /// <summary>
    /// The time of the video has to end after the reward is saved but before the boosters arrive,
    /// since a count of 0 is checked at that moment.
    /// </summary>
    private const float SecondsOfVideo = 5.5f, SecondsOfFlight = 2.5f;

    private readonly ClassicScreen screen = new("", [4, 4, 4]);

    public FreeBoosterTests()
    {
        (Boosters.count, Boosters.GuidanceComplete) = (0, true);
        // The count was changed directly in the data, so the event is needed to bring the new
        // number to the buttons.
        screen.Fire(JBoosterShowEvent.Create(BoosterModuleManager.Instance.GetAllBoosterData()));
        screen.Host.Run(0.1f);
    }

    private static BoosterDataBase Boosters => BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    private static bool IsOffered => GameEntry.UI.HasUIForm(UIFormId.FreeBooster);

    public void Dispose() => screen.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // by others, with the boosters still on their way
    public void A_video_brings_three_which_are_the_players_before_they_arrive(bool isClosed)
    {
        Click("booster_rotate");
        Assert.Equal("X3", screen.Find("bonus").Get<Label>().Text);
        Click("collect");
        // A second click must not bring a second reward, or the count would end at 6.
        Click("collect");
        screen.Host.Run(SecondsOfVideo);
        Assert.Equal(0, Boosters.count);
        Assert.Equal(3, new BoosterGroupData().RegisterBooster<RotateBoosterData>(new BoosterNvBase()).count); // as after a restart
        if (isClosed)
            GameEntry.UI.CloseAll();
        screen.Host.Run(SecondsOfFlight);
        Assert.Equal((3, 0, false), (Boosters.count, Boosters.Owed, IsOffered));
        Assert.Equal("3", screen.Find("number").Get<Label>().Text);
    }

    [Fact]
    public void Opened_without_boosters_to_offer_it_is_gone_at_once()
    {
        // Without form data there is no booster to offer, and the form has to close itself.
        GameEntry.UI.OpenUIForm(UIFormId.FreeBooster);
        screen.Host.Run(0.1f);
        Assert.False(IsOffered);
    }

    [Fact]
    public void Without_a_video_the_player_is_told_and_can_go_on()
    {
        Click("booster_rotate");
        AppLovinMediationAdapter.Instance.Network = new NoAds();
        Click("collect");
        Assert.True(IsOffered && GameEntry.UI.HasUIForm(UIFormId.MsgTip));
        // Lets the first message go away, so that the one checked at the end can only come from
        // the last click.
        screen.Host.Run(4);
        Click("cancel");
        screen.Host.Run(0.5f);
        Assert.False(IsOffered);
        Click("booster_rotate"); // is not offered what is not there
        Assert.True(!IsOffered && GameEntry.UI.HasUIForm(UIFormId.MsgTip));
        Assert.Equal(0, Boosters.count);
    }

    private void Click(string name)
    {
        screen.Host.Click(screen.Find(name).ToWorld(default));
        screen.Host.Run(0.3f);
    }
}
