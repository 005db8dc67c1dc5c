using System.Text;
using System.Text.Json;

namespace Lumaret.AdEvents;

/// <summary>
/// Asks whether the judging of clicks is switched off for this game. What was answered last is kept in a file and holds until
/// there is something newer. Nothing in the game asks yet.
/// </summary>
public sealed class RemoteConfigUtils
{
    private readonly AdHelper library;
    private readonly string localConfigPath, temporaryPath;

    /// <param name="folder">The player's, where the file is kept.</param>
    public RemoteConfigUtils(AdHelper library, Uri url, string folder)
    {
        this.library = library;
        localConfigPath = Path.Combine(folder, "remoteconfig.json");
        temporaryPath = Path.Combine(folder, "tmp_remoteconfig.json");
        library.Worker.RunOnSerialThread(() =>
        {
            if (File.Exists(localConfigPath))
                LoadConfig();
            library.Http.HttpAsyncRequest(url, body: null, Keep);
        });
    }

    /// <summary>Whether an answer has been read, or could not be.</summary>
    public bool HasInit { get; private set; }

    public bool IsRiskSwitchClose { get; private set; }

    private void Keep(int status, string text)
    {
        if (status != CHttpUtils.Success)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(localConfigPath)!);
        File.WriteAllText(temporaryPath, text);
        File.Move(temporaryPath, localConfigPath, overwrite: true);
        LoadConfig();
    }

    private void LoadConfig()
    {
        try
        {
            using var config = JsonDocument.Parse(Encoding.UTF8.GetString(Convert.FromBase64String(File.ReadAllText(localConfigPath))));
            foreach (var app in config.RootElement.GetProperty("android_apps").EnumerateArray()) // there is no list for desktops
                if (app.GetProperty("bundle_id").GetString() == library.Device.Values.AppBundle)
                {
                    IsRiskSwitchClose = app.TryGetProperty("close_risk", out var close) && close.GetInt32() > 0;
                    break;
                }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            library.Log.W?.Invoke($"Whether clicks are judged cannot be read: {e.Message}");
        }
        HasInit = true;
    }
}
