using System.Globalization;
using Lumaret.Core;
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;

namespace Lumaret.Recording;

/// <summary>
/// Packs the records of the rounds that the makers want to see, and sends them when the player has agreed. What could not be
/// sent is tried again at later starts. The newest archives stay on the machine.
/// </summary>
public sealed class RecordFileS3Manager : SingletonScript<RecordFileS3Manager>
{
    private const string UploadPath = "/client/video/upload";
    private const string FileName = "file_name"; // the field of the form
    private const int MostArchives = 20, Puzzle = 991;

    /// <summary>Beside an archive that is still to be sent lies a file with the fields that go with it.</summary>
    private const string Archive = ".zip", Due = ".due";

    private readonly PlayerOptStrategy strategy = new();
    private bool isTidy;

    public bool GetRecordSwitch() => strategy.Enabled;

    /// <summary>Once a run: lets go of the rounds that were given up and of what was never finished, and sends what is left from earlier runs.</summary>
    /// <param name="present">The folder of the round that goes on.</param>
    public void TidyUp(string present)
    {
        if (isTidy)
            return;
        isTidy = true;
        var host = Host.Current;
        GameLoopThread.Instance.AddTask(() =>
        {
            foreach (string folder in Find(Directory.GetDirectories, "_Classic").Where(folder => folder != present))
                FileUtils.DeleteFile(folder);
            foreach (string due in Find(Directory.GetFiles, Archive + Due))
                if (RemoteText.TryParse(due, due, static path => RecordJson.ReadSome<Dictionary<string, string>>(File.ReadAllText(path)), out var fields) && fields.ContainsKey(FileName))
                    host.Post(() => Send(due[..^Due.Length], fields));
            foreach (string unfinished in Find(Directory.GetFiles, ".new")) // the disk was full, or the game killed
                File.Delete(unfinished);
        });
    }

    /// <summary>The round is over: its record is packed for the makers, or goes.</summary>
    /// <param name="folder">Nothing is written there any more, but what has been handed to the worker.</param>
    public void UploadData(GameData game, string folder)
    {
        bool isWanted = strategy.IsCanUpLoad(game, AppsFlyerHelper.Instance.Campaign, PlatformBridge.GetCountry());
        var today = TimeTools.Now;
        var fields = new Dictionary<string, string>
        {
            [FileName] = GenerateS3FileName(game),
            ["cur_date"] = $"{today.Year}/{today.Month}/{today.Day}",
            ["app_name"] = PlatformBridge.GetAppBundleID(),
            ["user_id"] = PlatformBridge.getCustomUserID(),
        };
        var host = Host.Current;
        GameLoopThread.Instance.AddTask(() =>
        {
            if (isWanted && Directory.Exists(folder))
            {
                string archive = folder + Archive;
                FileUtils.CompressFile(folder, archive);
                FileUtils.SaveSync2(RecordJson.Write(fields), Path.GetFileName(archive) + Due, Path.GetDirectoryName(archive)!);
                foreach (string old in Find(Directory.GetFiles, Archive).OrderByDescending(File.GetLastWriteTimeUtc).Skip(MostArchives))
                {
                    File.Delete(old);
                    File.Delete(old + Due);
                }
                host.Post(() => Send(archive, fields));
            }
            FileUtils.DeleteFile(folder);
        });
    }

    private static string GenerateS3FileName(GameData game)
    {
        int seen = GlobalPlayerData.LTData.LTWeaponTotalCountDic.GetValueOrDefault(Puzzle), solved = GlobalPlayerData.LTData.LTWeaponSolvedCountDic.GetValueOrDefault(Puzzle);
        string rate = (seen == 0 ? 0 : Math.Round((double)solved / seen, 2)).ToString(CultureInfo.InvariantCulture);
        var (player, drama, score) = (game.PlayerData, game.DramaData, game.ScoreData);
        return $"classic_day{player.ActiveDay}_round{player.RoundCount}_drama{drama.DramaId}_ts{drama.DramaScore}_{Puzzle}_{seen}_{solved}_{rate}_best{score.BestScore}_cur{score.CurScore}{Archive}";
    }

    /// <summary>While the gate is closed, the archive waits for a later start.</summary>
    private static void Send(string archive, Dictionary<string, string> fields)
    {
        if (PrivacyGate.Open(Receiver.Records, UploadPath) is { } address)
            HttpManager.Instance.UploadFile(address.AbsoluteUri, archive, fields[FileName], fields, "application/zip",
                _ => File.Delete(archive + Due), error => Logging.LogWarning($"{Path.GetFileName(archive)} could not be sent: {error}"));
    }

    /// <summary>What records have left, of whatever player and day.</summary>
    private static string[] Find(Func<string, string, EnumerationOptions, string[]> get, string ending) =>
        get(FileUtils.GetAbsolutePath(""), "Record_*" + ending, new EnumerationOptions { RecurseSubdirectories = true, MaxRecursionDepth = 2 });
}
