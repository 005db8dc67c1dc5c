/*
 * Checks how RemoteConfigUtils sets its risk switch from a downloaded list and from the copy kept
 * in a folder. Each case may put down a kept file, lets the collector answer with a status and a
 * Base64 body, and then looks at the switch, HasInit and the file. A kept list counts until a
 * readable answer with an entry for this app replaces it.
 */
using System.Text;
using Lumaret.AdEvents;

namespace Lumaret.Tests.AdEvents;

public sealed class RemoteConfigTests : IDisposable
{
    private const string Off = """{"android_apps": [{"bundle_id": "other"}, {"bundle_id": "Game & Co", "close_risk": 1}, {"bundle_id": "Game & Co", "close_risk": 0}]}""";

    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <param name="kept">What was answered at an earlier start.</param>
    [Theory]
    [InlineData(null, 200, Off, true)]
    [InlineData(null, 200, """{"android_apps": [{"bundle_id": "Game & Co", "close_risk": -1}]}""", false)]
    [InlineData(Off, 200, """{"android_apps": [{"bundle_id": "Game & Co"}]}""", false)]
    [InlineData(Off, 200, """{"android_apps": []}""", true)]
    [InlineData(Off, 200, "no list", true)]
    [InlineData(Off, 404, "{}", true)]
    [InlineData(null, 500, Off, false)]
    public async Task The_last_good_answer_holds(string? kept, int status, string answer, bool expected)
    {
        // The kept file must be there before RemoteConfigUtils is made, which reads it and asks
        // for the list without a further call.
        string file = Path.Combine(folder.Path, "remoteconfig.json");
        if (kept != null)
            File.WriteAllText(file, Encode(kept));
        await using var library = await Library.Open(judgement: Encode(answer));
        library.Collector.Answer = response =>
        {
            response.StatusCode = status;
            return Task.CompletedTask;
        };
        var config = new RemoteConfigUtils(library.Helper, new Uri(library.Collector.Url + "/list"), folder.Path);
        await library.Answered(path: "/list");
        Assert.Equal((expected, kept != null || status == 200), (config.IsRiskSwitchClose, config.HasInit));
        // The file takes the body of an answer with status 200, even "no list"; with another
        // status it stays as it was, or absent.
        Assert.Equal(status == 200 ? Encode(answer) : kept == null ? null : Encode(kept), File.Exists(file) ? File.ReadAllText(file) : null);
    }

    private static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));
}
