/*
 * Checks the helpers for files, ciphers and web requests. The file test works in the folder of a
 * test host. The web tests go through Talk, which sends one request with HttpManager, steps the
 * host until a callback is heard and returns the texts with "good: " or "bad: " before them. Most
 * of them put Server in the place of the network, so the answer is worked out in the process; the
 * test of redirects and odd answers talks to a real local server.
 */
using System.IO.Compression;
using System.Net;
using Lumaret.Tests.Network;

namespace Lumaret.Tests.Foundation;

public class FileAndNetTests
{
    /// <summary>
    /// Sixteen characters, a length that AES takes as a key.
    /// </summary>
    private const string Secret = "0123456789abcdef";

    /// <summary>The other side of the network.</summary>
    private sealed class Server(Func<HttpRequestMessage, string, HttpResponseMessage> answer) : HttpMessageHandler
    {
        /// <summary>
        /// The body is read to a string first, so an answer can look at it directly; a request
        /// without a body gives an empty one. What the answer throws fails the request, as a broken
        /// connection would.
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            answer(request, request.Content == null ? "" : await request.Content.ReadAsStringAsync(cancellationToken));
    }

    [Fact]
    public void Files_stay_within_the_players_folder_and_are_replaced_whole()
    {
        using var host = TestHost.Create();
        string folder = FileUtils.GetAbsolutePath("records"), archive = FileUtils.GetAbsolutePath("records.zip");
        int saved = 0;
        FileUtils.SaveSync2("{}", "1.json", folder, () => saved++);
        FileUtils.SaveSync2("[1]", "1.json", folder, () => saved++);
        // The second save replaced the first entirely, and a line end was added to the text.
        Assert.Equal("[1]\n", File.ReadAllText(Path.Combine(folder, "1.json")));
        // The folder "no" does not exist, so nothing can be written, yet the callback is still
        // called.
        FileUtils.SaveSync2("x", Path.Combine("no", "folder.json"), folder, () => saved++);
        Assert.Equal(3, saved); // the last one failed, which the caller sees in the file

        FileUtils.CompressFile(folder, archive);
        // Packing a second time has to replace the archive that is already there, not fail on it
        // or add a second entry.
        FileUtils.CompressFile(folder, archive);
        using (var zip = ZipFile.OpenRead(archive))
            Assert.Equal("1.json", Assert.Single(zip.Entries).FullName);
        // Refused are an empty path, the player's folder itself, a path that climbs out by dots,
        // and a neighbour whose name only begins like the folder's. A plain comparison of
        // beginnings would let the last one through.
        foreach (string outside in new[] { "", host.DataFolder, Path.Combine(folder, "..", ".."), host.DataFolder + "2" })
            Assert.Throws<ArgumentException>(() => FileUtils.DeleteFile(outside));
        // Deletes a folder together with the file in it, although the name speaks of a file.
        FileUtils.DeleteFile(folder);
        Assert.False(Directory.Exists(folder));
    }

    [Theory]
    [InlineData("")]
    [InlineData("sixteen letters!")]
    [InlineData("außer ASCII: 方块")]
    public void A_cipher_reads_back_with_its_key_only(string text)
    {
        string cipher = AESUtil.Encrypt(text, Secret);
        Assert.Equal(text, AESUtil.Decrypt(cipher, Secret));
        // The same text and key give the same cipher each time.
        Assert.Equal(cipher, AESUtil.Encrypt(text, Secret));
        // A wrong key may make decryption throw or may yield some other text. The inner comparison
        // turns the second case into an exception too, so either one passes. This key is also 16
        // characters long, so it is not refused for its length.
        Assert.ThrowsAny<Exception>(() => Assert.Equal(text, AESUtil.Decrypt(cipher, "another key, ok?")));
        Assert.ThrowsAny<Exception>(() => AESUtil.Encrypt(text, "short"));
    }

    [Theory]
    [InlineData(200, "good: ok")]
    [InlineData(204, "bad: ")]
    [InlineData(500, "bad: ok")]
    [InlineData(0, "bad: ")] // no answer
    public void Only_status_200_is_a_success(int status, string heard) => Assert.Equal([heard], Talk(
        (request, body) => status == 0 ? throw new HttpRequestException() : Reply(status, status == 204 ? "" : "ok"),
        (http, good, bad) => http.GetRequest("http://test/", new Dictionary<string, string>(), good, bad)));

    [Fact]
    public void A_secret_hides_the_body_and_opens_the_answer() => Assert.Equal(["good: you said hello"], Talk(
        (request, body) =>
        {
            // The type must arrive exactly as given, with no charset added. A failure here throws
            // inside the server, and the expected "good" is then not heard.
            Assert.Equal("text/plain", request.Content!.Headers.ContentType?.ToString());
            return Reply(200, AESUtil.Encrypt("you said " + AESUtil.Decrypt(body, Secret), Secret));
        },
        (http, good, bad) => http.PostRequest("http://test/", "hello", new Dictionary<string, string> { ["Content-Type"] = "text/plain" }, good, bad, Secret)));

    [Fact]
    public void A_body_can_be_put_as_well_as_posted() => Assert.Equal(["good: PUT hello"], Talk(
        (request, body) => Reply(200, $"{request.Method} {body}"),
        (http, good, bad) => http.PutRequest("http://test/", "hello", new Dictionary<string, string>(), good, bad)));

    [Fact]
    public void A_success_callback_that_throws_is_followed_by_the_failure_callback() => Assert.Equal(["bad: oh"], Talk(
        (request, body) => Reply(200, "ok"),
        (http, good, bad) => http.GetRequest("http://test/", new Dictionary<string, string>(), _ => throw new InvalidOperationException("oh"), bad)));

    [Fact]
    public void An_upload_sends_the_file_and_answers_for_an_unreadable_one_too()
    {
        using var folder = new TemporaryFolder();
        string file = folder.Write("a.zip", "content");
        // An upload hands over the status number and not the body, and takes 202 for a success,
        // while a GET accepts 200 alone. The server answers 400 when the content, the file name or
        // the field is missing.
        Assert.Equal(["good: 202"], Talk(
            (request, body) => Reply(body.Contains("content") && body.Contains("name=file; filename=b.zip") && body.Contains("name=id") ? 202 : 400, ""),
            (http, good, bad) => http.UploadFile("http://test/", file, "b.zip", new Dictionary<string, string> { ["id"] = "7" }, "application/zip", good, bad)));
        // No file has this name. The server would answer 200, so the failure can only come from
        // reading the file, and its message names it.
        string heard = Assert.Single(Talk(
            (request, body) => Reply(200, ""),
            (http, good, bad) => http.UploadFile("http://test/", file + "x", "b.zip", new Dictionary<string, string>(), "application/zip", good, bad)));
        Assert.StartsWith("bad: ", heard);
        Assert.Contains("a.zipx", heard);
    }

    /// <summary>Most redirects leave behind what is posted.</summary>
    [Theory]
    [InlineData("302", "bad bad")]
    [InlineData("307", "good good")]
    [InlineData("endless", "bad good")] // of an upload only the status counts
    [InlineData("charset=utf8", "good good")] // which is no name that .NET knows
    public async Task What_is_posted_counts_as_delivered_when_it_has_arrived(string server, string expected)
    {
        using var folder = new TemporaryFolder();
        string file = folder.Write("a.zip", "content");
        await using var moody = await TestServer.Start(async context =>
        {
            var response = context.Response;
            // Only the first path redirects; "/new" falls through to the plain answer below. After
            // a 302 HttpClient repeats a POST as a GET without its body, while a 307 keeps both.
            if (server.StartsWith('3') && context.Request.Path != "/new")
                (response.StatusCode, response.Headers.Location) = (int.Parse(server), "/new");
            else if (server == "endless")
                while (!context.RequestAborted.IsCancellationRequested)
                    await response.Body.WriteAsync(new byte[65536], context.RequestAborted);
            else
            {
                // The text of the row becomes the parameter of the type, which is how the last row
                // sends its unknown charset. The body has a letter outside ASCII.
                response.ContentType = "text/plain; " + server;
                await response.Body.WriteAsync("schön"u8.ToArray());
            }
        });
        // The post is sent first and the upload second, each by its own Talk, and only the word
        // before the colon is kept. "bad good" thus means that the post failed and the upload
        // succeeded.
        Assert.Equal(expected, string.Join(' ', new Action<HttpManager, Action<string>, Action<string>>[]
        {
            (http, good, bad) => http.PostRequest(moody.Url, "hello", new Dictionary<string, string>(), good, bad),
            (http, good, bad) => http.UploadFile(moody.Url, file, "b.zip", new Dictionary<string, string>(), "application/zip", good, bad),
        }.Select(send => Talk(null, send).Single().Split(':')[0])));
    }

    private static HttpResponseMessage Reply(int status, string text) => new((HttpStatusCode)status) { Content = new StringContent(text) };

    /// <summary>Sends one request and gives what its callbacks heard.</summary>
    /// <param name="server">Null for a real one.</param>
    private static List<string> Talk(Func<HttpRequestMessage, string, HttpResponseMessage>? server, Action<HttpManager, Action<string>, Action<string>> send)
    {
        using var host = TestHost.Create();
        var http = HttpManager.Instance;
        // Has to happen before the request is sent; without a server given, the manager keeps its
        // own client.
        if (server != null)
            http.Client = new HttpClient(new Server(server));
        var heard = new List<string>();
        send(http, text => heard.Add("good: " + text), text => heard.Add("bad: " + text));
        // A callback must not be called from within the sending call, but only in a later frame.
        Assert.Empty(heard);
        // Steps the host on the thread of the test until something is heard. After 20 seconds it
        // gives up and returns an empty list, which fails the comparison of the caller.
        SpinWait.SpinUntil(() =>
        {
            host.Step();
            return heard.Count > 0;
        }, TimeSpan.FromSeconds(20));
        return heard;
    }
}
