using System.Globalization;
using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Lumaret.Foundation;

/// <summary>
/// Sends single requests. Each ends in one of its callbacks, on the main thread; a success callback that throws is followed by
/// the failure callback. A secret encrypts the body and decrypts the answer.
/// </summary>
public sealed class HttpManager : MonoSingleton<HttpManager>
{
    private const int LongestAnswer = 1 << 20; // in bytes

    private static readonly HttpClient Shared = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestAnswer };
    private static readonly TimeSpan PostTimeout = TimeSpan.FromSeconds(15);

    internal HttpClient Client { get; set; } = Shared;

    public void GetRequest(string url, IReadOnlyDictionary<string, string> headers, Action<string>? sucCallback, Action<string>? failCallBack, string? secret = null) =>
        _ = Answer(() => Exchange(HttpMethod.Get, url, "", headers, secret, Timeout.InfiniteTimeSpan), sucCallback, failCallBack);

    public void PostRequest(string url, string param, IReadOnlyDictionary<string, string> headers, Action<string>? sucCallback, Action<string>? failCallBack, string? secret = null) =>
        _ = Answer(() => Exchange(HttpMethod.Post, url, param, headers, secret, PostTimeout), sucCallback, failCallBack);

    public void PutRequest(string url, string param, IReadOnlyDictionary<string, string> headers, Action<string>? sucCallback, Action<string>? failCallBack, string? secret = null) =>
        _ = Answer(() => Exchange(HttpMethod.Put, url, param, headers, secret, Timeout.InfiniteTimeSpan), sucCallback, failCallBack);

    /// <summary>Posts a file as the form field "file", with further fields. The success callback gets the status code.</summary>
    public void UploadFile(string url, string path, string fileName, IReadOnlyDictionary<string, string> param, string mimeType, Action<string>? sucCallback, Action<string>? failCallBack) =>
        _ = Answer(() => Upload(url, path, fileName, param, mimeType), sucCallback, failCallBack);

    /// <summary>Some belong to the content, such as its type. That has to be there already.</summary>
    internal static void AddHeaders(HttpRequestMessage request, IReadOnlyDictionary<string, string> headers)
    {
        foreach (var (name, value) in headers)
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
    }

    /// <summary>Tells the caller how an exchange went, in a frame. Whatever is thrown on the way is a failure with its message.</summary>
    private async Task Answer(Func<Task<(bool IsGood, string Text)>> exchange, Action<string>? sucCallback, Action<string>? failCallBack)
    {
        bool isGood = false;
        string text;
        try
        {
            (isGood, text) = await exchange().ConfigureAwait(false);
        }
        catch (Exception e)
        {
            text = e.Message;
        }
        Host.Post(() =>
        {
            try
            {
                (isGood ? sucCallback : failCallBack)?.Invoke(text);
            }
            catch (Exception e) when (isGood)
            {
                failCallBack?.Invoke(e.Message);
            }
        });
    }

    private async Task<(bool IsGood, string Text)> Exchange(HttpMethod method, string url, string body, IReadOnlyDictionary<string, string> headers, string? secret, TimeSpan timeout)
    {
        using var request = new HttpRequestMessage(method, url);
        if (body != "")
            request.Content = new ByteArrayContent(Encoding.UTF8.GetBytes(secret == null ? body : AESUtil.Encrypt(body, secret)));
        AddHeaders(request, headers);
        using var limit = new CancellationTokenSource(timeout);
        try
        {
            using var response = await Client.SendAsync(request, limit.Token).ConfigureAwait(false);
            response.Content.Headers.ContentType = null; // it is UTF-8, whatever they call it
            string text = await response.Content.ReadAsStringAsync(limit.Token).ConfigureAwait(false);
            bool isGood = response.StatusCode == HttpStatusCode.OK && !HasLostBody(request, method);
            return (isGood, secret == null || text == "" ? text : AESUtil.Decrypt(text, secret));
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException)
        {
            return (false, ""); // no answer
        }
    }

    private async Task<(bool IsGood, string Text)> Upload(string url, string path, string fileName, IReadOnlyDictionary<string, string> param, string mimeType)
    {
        using var form = new MultipartFormDataContent();
        foreach (var (name, value) in param)
            form.Add(new StringContent(value), name);
        var file = new ByteArrayContent(await File.ReadAllBytesAsync(path).ConfigureAwait(false));
        file.Headers.ContentType = MediaTypeHeaderValue.Parse(mimeType);
        form.Add(file, "file", fileName);
        using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = form };
        // Nobody reads on.
        using var response = await Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead).ConfigureAwait(false);
        int code = (int)response.StatusCode;
        return HasLostBody(request, HttpMethod.Post) ? (false, $"Only a redirect to {request.RequestUri} was answered.")
            : response.IsSuccessStatusCode ? (true, code.ToString(CultureInfo.InvariantCulture))
            : (false, $"{code} {response.ReasonPhrase}");
    }

    /// <summary>Most redirects turn what is posted into a question, and leave its body behind.</summary>
    private static bool HasLostBody(HttpRequestMessage request, HttpMethod method) => request.Method != method;
}
