/*
 * Carries out a single HTTP request and turns whatever happens into a ZVHttpResponse, so callers
 * check a code and catch nothing. SendAsync chooses the path: without a file name Receive buffers
 * the answer in memory, otherwise Download streams it through a ResumableFile, so that a later
 * attempt can go on with the part already there. Both end in Refused for an error status, or in
 * Decode, which shapes the data by request type, and Good. A linked token source carries the time
 * limit and the caller's cancellation through both paths.
 */
using System.Net;
using System.Text;
using Lumaret.Foundation.Runtime;
using SkiaSharp;

namespace Lumaret.Network;

/// <summary>One attempt at a request.</summary>
/// <param name="prepare">Makes the request, as none can be sent twice.</param>
/// <param name="fileName">Where the answer is written; empty to keep it in memory.</param>
/// <param name="mostBytes">A longer answer is not read to its end, and cannot be used.</param>
internal sealed class DataTransfer(HttpClient client, Func<HttpRequestMessage> prepare, RequestType requestType, string fileName, long mostBytes, TimeSpan timeout, IProgress<(long Downloaded, long Length)>? progress, CancellationToken end)
{
    private const int FragmentSize = 102400; // in bytes

    /// <summary>Never throws.</summary>
    public async Task<ZVHttpResponse> SendAsync()
    {
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(end);
        patience.CancelAfter(timeout);
        try
        {
            // Awaited inside the try, so that failures of either path reach the catches below.
            // Download gets the source itself because it restarts the timer; Receive has one limit
            // for the whole answer.
            return await (fileName == "" ? Receive(patience.Token) : Download(patience)).ConfigureAwait(false);
        }
        catch (OperationCanceledException e)
        {
            // A cancellation that did not come through this source, such as the client's own time
            // limit, counts as a connection timeout.
            return new ZVHttpResponse(patience.IsCancellationRequested ? ZVHttpResponse.TimedOut : ZVHttpResponse.ConnectionTimedOut, e.Message);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or UnauthorizedAccessException)
        {
            return new ZVHttpResponse(ZVHttpResponse.Failed, e.Message);
        }
        catch (Exception e) // the request cannot be made, or the answer not be read
        {
            // Decoding ends here too: a picture that cannot be read throws InvalidDataException,
            // which is no IOException.
            return new ZVHttpResponse(ZVHttpResponse.Unusable, e.Message);
        }
    }

    private async Task<ZVHttpResponse> Receive(CancellationToken end)
    {
        using var request = Prepare(from: 0);
        using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end).ConfigureAwait(false);
        if (!response.IsSuccessStatusCode)
            return Refused(response);
        // The headers have been read alone, so the limit applies before the body fills memory. A
        // longer body throws HttpRequestException and becomes Failed.
        await response.Content.LoadIntoBufferAsync(mostBytes, end).ConfigureAwait(false);
        return Good(response, await Decode(await response.Content.ReadAsByteArrayAsync(end).ConfigureAwait(false)).ConfigureAwait(false));
    }

    /// <summary>Goes on where an earlier attempt has ended, or begins anew when the server has another file by now.</summary>
    private async Task<ZVHttpResponse> Download(CancellationTokenSource patience)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(fileName))!);
        var file = new ResumableFile(fileName);
        // At most two passes: the second one takes the server's answer as it is, so a changing
        // file cannot keep this going for ever.
        for (bool isSecond = false; ; isSecond = true)
        {
            long from = file.Position();
            using var request = Prepare(from);
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token).ConfigureAwait(false);
            string mark = response.Headers.TryGetValues("ETag", out var marks) ? marks.First() : "";
            // A kept part is only worth continuing under the same ETag. Status 416 means that the
            // server's file has nothing at the requested position.
            bool isOther = response.IsSuccessStatusCode ? from != 0 && mark != file.Mark : response.StatusCode == HttpStatusCode.RequestedRangeNotSatisfiable;
            if (isOther && !isSecond)
            {
                file.Forget();
                continue;
            }
            if (!response.IsSuccessStatusCode)
                return Refused(response);
            // Nothing is left to load. The request only confirmed the ETag, and its body stays
            // unread.
            if (from == ResumableFile.Complete)
                return Good(response, await Decode(body: null, mark).ConfigureAwait(false));
            // A server may ignore the range and answer 200 with everything; appending that to the
            // kept part would double its beginning.
            if (from == 0 || response.StatusCode != HttpStatusCode.PartialContent) // the whole file comes
                file.Begin(mark);
            // If reading breaks off with an exception instead, Forget is not reached, and the part
            // stays for a later attempt.
            if (await Write(response, file, patience).ConfigureAwait(false) is { } fault)
            {
                file.Forget();
                return new ZVHttpResponse(ZVHttpResponse.Unusable, fault);
            }
            file.Finish();
            return Good(response, await Decode(body: null, mark).ConfigureAwait(false));
        }
    }

    /// <returns>What is wrong with the file, or null.</returns>
    private async Task<string?> Write(HttpResponseMessage response, ResumableFile unfinished, CancellationTokenSource patience)
    {
        using var content = await response.Content.ReadAsStreamAsync(patience.Token).ConfigureAwait(false);
        using var file = unfinished.Append();
        // With 1000 bytes kept and 500 to come, 1500 are expected. Without a Content-Length only
        // the kept bytes count.
        long expected = file.Length + (response.Content.Headers.ContentLength ?? 0);
        byte[] fragment = new byte[FragmentSize];
        while (await content.ReadAsync(fragment, patience.Token).ConfigureAwait(false) is > 0 and var length)
        {
            patience.CancelAfter(timeout); // only silence ends it
            // Checked before writing, and against the whole file including the kept part.
            if (file.Length + length > mostBytes)
                return $"{Path.GetFileName(fileName)} has more than the {mostBytes} bytes that were announced.";
            file.Write(fragment, 0, length);
            progress?.Report((file.Length + 1, expected + 1)); // one too high, as those who listen are used to
        }
        file.Flush(flushToDisk: true);
        // For "bytes 1000-1499/1500" this is 1500, the size of the whole file. It is 0 when the
        // server names none, and then the size is not compared.
        long total = response.Content.Headers.ContentRange?.Length ?? 0;
        return file.Length == 0 ? "The file is empty."
            : total > 0 && file.Length != total ? $"{Path.GetFileName(fileName)} download size error, the length of response data is {total}, but the size of download is {file.Length}"
            : null;
    }

    private HttpRequestMessage Prepare(long from)
    {
        var request = prepare();
        // A complete file asks for bytes 0 to 1 only, as just the headers matter; otherwise the
        // range is open, from the position to the end.
        request.Headers.Range = from == ResumableFile.Complete ? new(0, 1) : new(from, null);
        return request;
    }

    private static ZVHttpResponse Good(HttpResponseMessage response, object? data) => new(ZVHttpResponse.Success, response.ReasonPhrase ?? "", data);

    /// <summary>What is posted may be turned away without a word, on its way to the server. Then the headers help to find out by whom.</summary>
    private static ZVHttpResponse Refused(HttpResponseMessage response)
    {
        string reason = response.ReasonPhrase ?? "";
        if (response.StatusCode == HttpStatusCode.Forbidden && string.IsNullOrWhiteSpace(reason) && response.RequestMessage is { } request && request.Method == HttpMethod.Post)
            reason = $"serverIP-{request.RequestUri!.Host} req-{request.Headers},res-{ZorvaneJson.Serialize(response.Headers.ToDictionary())}";
        // The HTTP status itself becomes the code, such as 404.
        return new((int)response.StatusCode, reason);
    }

    /// <param name="body">Null when it lies in the file.</param>
    private async Task<object?> Decode(byte[]? body, string mark = "")
    {
        switch (requestType)
        {
            case RequestType.REQUEST_DEFAULT:
                return fileName;
            case RequestType.REQUEST_FILE:
                // The stream is handed over open; whoever receives the response disposes of it.
                return body == null ? File.OpenRead(fileName) : null;
            case RequestType.REQUEST_Bundle:
                return await AssetBundleCache.Instance.Load(fileName, mark).ConfigureAwait(false);
        }
        // The remaining types need the bytes themselves, so a downloaded file is read back whole.
        byte[] bytes = body ?? await File.ReadAllBytesAsync(fileName).ConfigureAwait(false);
        return requestType switch
        {
            RequestType.REQUEST_TEXT => Encoding.UTF8.GetString(bytes),
            RequestType.REQUEST_PICTURE => SKImage.FromEncodedData(bytes) ?? throw new InvalidDataException("This is no picture."),
            RequestType.REQUEST_ProtoBuf or > RequestType.REQUEST_CUSTOM_BASELINE => NetworkGlobalConfig.Instance.CommandDecoder is { } read ? read(bytes) : bytes,
            _ => bytes,
        };
    }
}
