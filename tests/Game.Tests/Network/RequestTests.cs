/*
 * Checks what ZVHttpManager makes of answers, failures and topics, against small local servers.
 * Requests go through SendMessageAsync, whose response holds a code, data and a message, or
 * through SendMessage, whose callback comes while the host is stepped. The tests cover the
 * conversion to the requested type, reuse of a loaded bundle, addresses that lead nowhere, the
 * message of a refusal, and the order and repetition of requests within a topic.
 */
using System.IO.Compression;
using System.Text;
using Lumaret.Network;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Lumaret.Tests.Network;

public sealed class RequestTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();
    private readonly TemporaryFolder folder = new();

    public void Dispose()
    {
        folder.Dispose();
        host.Dispose();
    }

    [Theory]
    [InlineData(RequestType.REQUEST_TEXT, "hällo")]
    [InlineData(RequestType.REQUEST_Binary, "bytes 6")]
    [InlineData(RequestType.REQUEST_ProtoBuf, "bytes 6")]
    [InlineData(RequestType.REQUEST_PICTURE, "-1: This is no picture.")]
    [InlineData((RequestType)10001, "bytes 6")]
    [InlineData(RequestType.REQUEST_TEXT, "hällo", true)]
    [InlineData(RequestType.REQUEST_DEFAULT, "bytes 6", true)]
    [InlineData(RequestType.REQUEST_PICTURE, "bytes 6", true)]
    [InlineData(RequestType.REQUEST_FILE, "bytes 6", true)]
    [InlineData(RequestType.REQUEST_Bundle, "bytes 6", true)]
    public async Task An_answer_is_made_into_what_was_asked_for(RequestType type, string expected, bool isPost = false)
    {
        // The answer has five letters but six bytes, as ä takes two in UTF-8, hence "bytes 6". A
        // posted request gives text only for REQUEST_TEXT and plain bytes for the other types
        // tried, so even REQUEST_PICTURE succeeds there.
        await using var server = await TestServer.Start(static context => context.Response.WriteAsync("hällo"));
        // With and without a file to store the answer in, the result must be the same.
        foreach (string file in new[] { "", Path.Combine(folder.Path, "file") })
        {
            var response = await ZVHttpManager.Instance.SendMessageAsync(type, server.Url, file, isPost: isPost);
            // Brings the outcomes to one text: the length for bytes, the data itself for text, and
            // code and message for a failure.
            Assert.Equal(expected, response.IsSuccess ? response.Data is byte[] bytes ? $"bytes {bytes.Length}" : response.Data : $"{response.Code}: {response.Message}");
        }
    }

    [Fact]
    public async Task Who_wants_to_be_called_back_hears_the_answer_to_his_headers_in_a_frame()
    {
        await using var server = await TestServer.Start(static context => context.Response.WriteAsync($"{context.Request.Headers["Who"]}"));
        var heard = new List<string>();
        ZVHttpManager.Instance.SendMessage(RequestType.REQUEST_TEXT, server.Url, (code, data, message) => heard.Add($"{code} {data} {message}"), headers: new Dictionary<string, string> { ["Who"] = "me" });
        // Steps the host while waiting, since the callback is delivered in a frame and sleeping
        // alone would never bring it. The limit is 20 seconds.
        Assert.True(SpinWait.SpinUntil(() => { host.Step(); return heard.Count > 0; }, 20_000));
        Assert.Equal(["200 me OK"], heard);
    }

    [Fact]
    public async Task A_bundle_is_read_once_for_each_download()
    {
        folder.Write("zip/config/a.json", "a");
        // The server reads mark at each request, so assigning it later acts as a new version of
        // the file.
        string zip = Path.Combine(folder.Path, "bundle.zip"), file = Path.Combine(folder.Path, "bundle"), mark = "1";
        ZipFile.CreateFromDirectory(Path.Combine(folder.Path, "zip"), zip);
        await using var server = await TestServer.Start(context =>
        {
            context.Response.Headers.ETag = mark;
            return context.Response.SendFileAsync(zip);
        });
        var first = await Load();
        Assert.Equal("a", Encoding.UTF8.GetString(first.Result!["config/a.json"]));
        // The same ETag gives the very same object, not an equal one, so whoever holds a bundle
        // shares it with later callers.
        Assert.Same(first, await Load());
        mark = "2";
        Assert.NotSame(first, await Load());
        File.WriteAllText(zip, "<html>");
        // The mark changes along with the content; under the old one the bundle loaded before
        // would be given out again, and the page that is no zip would go unnoticed.
        mark = "3";
        Assert.Equal(-1, (await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_Bundle, server.Url, file)).Code);

        async Task<ZVAssetBundle> Load() => (ZVAssetBundle)(await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_Bundle, server.Url, file)).Data!;
    }

    /// <summary>
    /// Failures before any answer come back as a code and are not thrown: -1 for a text that is no
    /// address, 10005 for a refused connection.
    /// </summary>
    [Theory]
    [InlineData("no address", -1)]
    [InlineData("http://127.0.0.1:1/", 10005)] // nobody listens there
    public async Task A_request_that_cannot_be_sent_is_answered(string url, int code) =>
        Assert.Equal(code, (await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, url)).Code);

    [Theory]
    [InlineData("No entry", true, "^No entry$")]
    [InlineData(" ", false, "^ $")]
    [InlineData(" ", true, """^serverIP-127\.0\.0\.1 req-Range: bytes=0-\s+,res-{.*"Gate":\["7"\].*}$""")]
    public async Task Who_posts_and_is_turned_away_without_a_reason_gets_the_headers(string reason, bool isPost, string expected)
    {
        await using var server = await TestServer.Start(context =>
        {
            context.Response.StatusCode = 403;
            context.Response.Headers["Gate"] = "7";
            // The reason phrase is reachable only through this feature, not through HttpResponse.
            context.Features.Get<IHttpResponseFeature>()!.ReasonPhrase = reason;
            return Task.CompletedTask;
        });
        var response = await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, server.Url, isPost: isPost);
        Assert.Equal(403, response.Code);
        Assert.Matches(expected, response.Message);
    }

    [Fact]
    public async Task Requests_of_a_topic_follow_each_other_and_are_repeated_as_often_as_it_allows()
    {
        int running = 0, most = 0, asked = 0;
        await using var server = await TestServer.Start(async context =>
        {
            most = Math.Max(most, Interlocked.Increment(ref running));
            // Holds each request long enough for an overlapping one to be seen in running.
            await Task.Delay(20);
            Interlocked.Decrement(ref running);
            // Every third request succeeds, so each of the three messages needs three tries: 503,
            // 503, 200. That makes 9 in all, and one at a time within the topic.
            context.Response.StatusCode = Interlocked.Increment(ref asked) % 3 == 0 ? 200 : 503;
        });
        ZVHttpManager.Instance.Configurations["patient"] = new() { MaxRetries = 3 };
        var responses = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, server.Url, topic: "patient")));
        Assert.All(responses, static response => Assert.True(response.IsSuccess));
        Assert.Equal((9, 1), (asked, most));
        ZVHttpManager.Instance.Configurations["hasty"] = new() { MaxRetries = 0 };
        // The count goes on from 9, so these are requests 10 and 11, both answered with 503. A
        // single repetition by either would bring the count to 12, which gets 200 and fails the
        // test.
        foreach (string topic in new[] { "", "hasty" })
            Assert.Equal(503, (await ZVHttpManager.Instance.SendMessageAsync(RequestType.REQUEST_TEXT, server.Url, topic: topic)).Code);
    }
}
