/*
 * Checks the player's risk level, which comes from the server's answer at the start or from too
 * many clicks in a short time. The tests read it as UserLevel in the records of clicks, and see
 * from the collector's questions whether the server was asked or told.
 */
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

public sealed class RiskTests
{
    /// <summary>
    /// The "&amp;" in the bundle name must be escaped, or it would split the query.
    /// </summary>
    private const string Question = "?bundle=Game%20%26%20Co&uuid=player&app_version=1.2.3&flag=1";

    [Theory]
    [InlineData("""{"status": "2"}""", "2", "2")]
    [InlineData("""{"status": "7"}""", "7", "7")]
    [InlineData("""{"status": "low"}""", "0", "low")]
    [InlineData("""{"status": "-4"}""", "0", "-4")]
    [InlineData("{}", "0", "-1")]
    [InlineData("<html>", "0", "-1")]
    public async Task Records_tell_what_the_server_thinks_of_the_player(string judgement, string level, string answer)
    {
        await using var library = await Library.Open(judgement: judgement);
        Assert.Equal("/rc/status" + Question, await library.Collector.NextQuestion());
        // Without this wait the click could be recorded before the answer has been taken in.
        await library.Answered(path: "/rc/status");
        var extra = (await library.Tell(AdStep.Clicked, AdFormat.banner, Library.Ad(), "ad_click"))["event_meta"]!["extra"]!;
        // ServerUserLevel repeats the answer's text, or "-1" if there is none; UserLevel falls
        // back to 0 for what is no number or is negative.
        Assert.Equal((level, answer), ((string?)extra["UserLevel"], (string?)extra["ServerUserLevel"]));
    }

    /// <summary>Steps are ms before a click.</summary>
    [Theory]
    [InlineData("admob", "0 30000 30000 30000 30000 30000 30000 30000 30000 30000", true)]
    [InlineData("admob", "0 0 0 0 0 0 0 0 0 300000", true)]
    [InlineData("admob", "0 0 0 0 0 0 0 0 0 300001", false)]
    [InlineData("admob", "0 200000 0 0 0 0 0 0 0 200000 0", true)] // the first is forgotten, the ten others are near enough
    [InlineData("admob", "0 0 0 0 0 0 0 0 0", false)]
    [InlineData("AppLovin", "0 0 0 0 0 0 0 0 0 0 0 0", false)] // nobody pays for these
    public async Task Ten_clicks_within_five_minutes_are_no_players(string network, string clicks, bool isMarked)
    {
        await using var library = await Library.Open();
        // Takes the question of the start away, so that the next one can be the ban.
        await library.Collector.NextQuestion();
        string? level = null;
        foreach (string wait in clicks.Split(' '))
        {
            // Nine waits of 30000 ms put the tenth click at 270000, within the 300000 allowed;
            // exactly 300000 still counts. The tenth click's own record already tells level 3.
            await library.Pass(int.Parse(wait));
            level = (string?)(await library.Tell(AdStep.Clicked, AdFormat.banner, Library.Ad(network: network), "ad_click"))["event_meta"]!["extra"]!["UserLevel"];
        }
        Assert.Equal(isMarked ? "3" : "0", level);
        if (isMarked)
            Assert.Equal("/rc/ban" + Question, await library.Collector.NextQuestion());
    }

    [Fact]
    public async Task Where_clicks_are_not_judged_nobody_is_asked()
    {
        await using var library = await Library.Open(new AdHelperConfigParam { IvtEnable = false }, judgement: """{"status": "2"}""");
        for (int i = 0; i < 12; i++)
            Assert.Equal("0", (string?)(await library.Tell(AdStep.Clicked, AdFormat.banner, Library.Ad(), "ad_click"))["event_meta"]!["extra"]!["UserLevel"]);
        Assert.False(library.Collector.WasAsked);
    }
}
