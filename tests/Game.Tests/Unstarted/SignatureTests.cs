/*
 * Posts one message three times through the HTTP manager to a local server and compares the form
 * that arrives with a known signature. The server fills the captured form only when the encoding
 * is the expected one, so null means that no such form got through. The posts differ only in the
 * global encryption setting: none, then a refused key, then an accepted one.
 */
using System.IO.Compression;
using Lumaret.Network;
using Microsoft.AspNetCore.Http;

namespace Lumaret.Tests.Network;

public sealed class SignatureTests : IDisposable
{
    private readonly HeadlessHost host = TestHost.Create();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(10, false, "1ecf037c4e9e83cc318cd9b242bc12890218e58534bbfc6508dd0a80ec62b8fc")]
    [InlineData(2000, true, "7b66246ff4d301ec47f2f34a64136948a1513d9df6b69a02dbbc4009082a88ff")]
    public async Task What_is_posted_is_signed_and_compressed_when_it_is_long(int length, bool isCompressed, string signature)
    {
        IFormCollection? form = null;
        await using var server = await TestServer.Start(async context =>
        {
            // Reads as (encoding is gzip) == isCompressed, so a short text that comes compressed
            // is turned away like a long one that does not.
            if (context.Request.Headers.ContentEncoding == "gzip" == isCompressed && context.Request.HasFormContentType)
            {
                if (isCompressed)
                    context.Request.Body = new GZipStream(context.Request.Body, CompressionMode.Decompress);
                form = await context.Request.ReadFormAsync();
            }
        });
        var http = ZVHttpManager.Instance;
        http.Configurations["post"] = new() { Compress = true };
        NetworkGlobalConfig.Instance.PostCommonData = static values => new(values) { ["version"] = 1 };
        var values = new Dictionary<string, object?> { ["text"] = new string('x', length), ["request_id"] = "7" };
        await Post();
        Assert.Null(form); // nobody signs it

        // These 25 characters give code -1 instead of an exception; the key after them has 32.
        NetworkGlobalConfig.Instance.PostEncrypt = new HttpPostEncrypt("key 1", "this key is far too short");
        Assert.Equal(-1, (await Post()).Code);
        NetworkGlobalConfig.Instance.PostEncrypt = new HttpPostEncrypt("key 1", "zyxwvutsrqponmlkjihgfedcba543210");
        Assert.True((await Post()).IsSuccess);
        // The order counts, as this is compared as text: the posted values first, then the common
        // version.
        Assert.Equal($$"""{"text":"{{new string('x', length)}}","request_id":"7","version":1}""", form!["content"]);
        Assert.Equal($"key 1 {signature} p", $"{form["sig_kv"]} {form["signature"]} {form["cten"]}");

        Task<ZVHttpResponse> Post() => http.SendMessageAsync(RequestType.REQUEST_TEXT, server.Url, topic: "post", info: values, isPost: true);
    }
}
