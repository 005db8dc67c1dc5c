/*
 * Merges a level that a server sends with a local count of clicks into one UserLevel. The
 * constructor asks the status address once the device values are prepared, and UpdateUserLevel
 * takes the answer only if its number is higher. RecordClick looks for too many clicks in a short
 * time, then sets Black_User_By_Client and calls the ban address. With IvtEnable off neither
 * happens, and the level stays Normal_User.
 */
using System.Text.Json;

namespace Lumaret.AdEvents;

/// <summary>What is thought of the player's clicks. A server may answer further numbers.</summary>
internal enum UserLevel
{
    /// <summary>
    /// The server's number is cast straight to this enum and compared by size, so both values and
    /// order matter.
    /// </summary>
    Normal_User = 0,
    Black_User_By_Server = 1,
    Low_User = 2,
    Black_User_By_Client = 3,
}

/// <summary>
/// Judges the player's clicks on ads, as a server and this machine see them. The judgement of a run only grows worse. All
/// this happens on the worker.
/// </summary>
internal sealed class RiskManager
{
    private const int MostClicks = 10, WithinMs = 300_000;

    private readonly AdHelperConfigParam config;
    private readonly DeviceUtils device;
    private readonly CHttpUtils http;
    private readonly AdHelperLog log;
    private readonly Queue<long> clickTimes = new();

    public RiskManager(AdHelperConfigParam config, DeviceUtils device, ThreadSwitcher worker, CHttpUtils http, AdHelperLog log)
    {
        (this.config, this.device, this.http, this.log) = (config, device, http, log);
        if (config.IvtEnable)
            worker.RunOnSerialThread(() => device.WhenPrepared(() => Ask(config.RiskStatusUrl, UpdateUserLevel)));
    }

    public UserLevel UserLevel { get; private set; }

    /// <summary>The server's last word, as it came.</summary>
    public string ServerUserLevelRes { get; private set; } = "-1";

    public void RecordClick(AdInfo ad, long eventTime)
    {
        if (!config.IvtEnable || UserLevel == UserLevel.Black_User_By_Client || EventParamUtils.ConvertNetworkName(ad.NetworkName) == "applovin")
            return;
        clickTimes.Enqueue(eventTime);
        // With a click every 30 s the tenth comes 270,000 ms after the first, which is too fast.
        // Every 40 s makes 360,000 ms: the oldest is dropped, and nine wait for the next click.
        if (clickTimes.Count < MostClicks || eventTime - clickTimes.Dequeue() > WithinMs)
            return;
        UserLevel = UserLevel.Black_User_By_Client;
        Ask(config.RiskBanUrl, static _ => { });
    }

    private void Ask(Uri? url, Action<string> answer)
    {
        if (url == null)
            return;
        (string Name, string Value)[] fields =
        [
            ("bundle", device.Values.AppBundle), ("uuid", device.Gaid != "" ? device.Gaid : device.Cuid), ("app_version", device.Values.AppVersionName), ("flag", "1"),
        ];
        // Setting Query below replaces any query that the configured address already has.
        string query = string.Join('&', fields.Select(static field => $"{field.Name}={Uri.EscapeDataString(field.Value)}"));
        http.HttpAsyncRequest(new UriBuilder(url) { Query = query }.Uri, body: null, (status, text) =>
        {
            if (status == CHttpUtils.Success)
                answer(text);
        });
    }

    private void UpdateUserLevel(string text)
    {
        try
        {
            using var answer = JsonDocument.Parse(text);
            // On anything but an object TryGetProperty throws an InvalidOperationException, which
            // the catch below does not take.
            if (answer.RootElement.ValueKind != JsonValueKind.Object || !answer.RootElement.TryGetProperty("status", out var status))
                return;
            // ToString makes 2 and "2" alike. A text that is no whole number is kept here but
            // leaves the level as it was.
            ServerUserLevelRes = status.ToString();
            if (int.TryParse(ServerUserLevelRes, out int level) && level > (int)UserLevel)
                UserLevel = (UserLevel)level;
        }
        catch (JsonException e)
        {
            log.W?.Invoke($"What is thought of the player cannot be read: {e.Message}");
        }
    }
}
