using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Foundation.Runtime;
using Lumaret.Platform;

namespace Lumaret.Recording;

/// <summary>
/// Records each classic round, step by step, so that it can be played again: see <see cref="PlayerOptReplayData"/>. It only
/// listens. Off unless the settings say otherwise.
/// </summary>
public sealed class PlayerOptManager(GameData game) : IRoundCompanion
{
    private const string RoundKey = "StartTotalClassicTimes", DateKey = "StartNewRoundDateClassic";

    /// <summary>From so many steps on, each placement goes into a new file.</summary>
    private const int MaxStepLimit = 500;

    private static readonly Parameter Boosters = new(NavrelTopic.BlockBooster, "block_booster", """{"classic_switch": 0}""");

    private PlayerOptData? record;
    private bool isTrayNew; // and not recorded yet
    private bool hasRecord; // of some round of this run, from its beginning

    /// <summary>The folder of the present round's record.</summary>
    private static string RecordFolder
    {
        get
        {
            var store = Host.Current.Store;
            string user = PlatformBridge.getCustomUserID() is { Length: > 0 } id ? id : "DefaultId";
            return FileUtils.GetAbsolutePath(Path.Combine(user, store.Get(DateKey, Today), $"Record_{store.Get(RoundKey, 0)}_Classic"));
        }
    }

    private static string Today => TimeTools.Now.ToString("yyyy_MM_dd", System.Globalization.CultureInfo.InvariantCulture);

    void IRoundCompanion.OnEnterGame()
    {
        if (!RecordFileS3Manager.Instance.GetRecordSwitch())
            return;
        RecordFileS3Manager.Instance.TidyUp(RecordFolder);
        var events = GameEntry.Event;
        events.Subscribe<BlockGroupTurnedEvent>(OnTurn);
        events.Subscribe<JBoosterClickedEvent>(OnBoosterClick);
        events.Subscribe<BoosterGetEvent>(OnBoosterGain);
        events.Subscribe<RewardOfferEvent>(OnOffer);
    }

    void IRoundCompanion.OnRoundStart(bool isNew)
    {
        if (!RecordFileS3Manager.Instance.GetRecordSwitch())
            return;
        if (game.PlayerData.PutBlockCount == 0)
            StartNewRound();
        else
            LoadLatestRecord();
        if (record != null)
            record.Summary.BoosterOnGameStart = BoosterModuleManager.Instance.GetAllBoosterData().ToDictionary(static booster => booster.Key, static booster => booster.Value.count);
        Save();
    }

    void IRoundCompanion.OnTrayDealt(IReadOnlyList<BlockGroupData> tray) => isTrayNew = true;

    void IRoundCompanion.OnTrayStands() => RecordNewTray();

    void IRoundCompanion.OnPut(BlockGroupPutEvent put)
    {
        if (record == null)
            return;
        RecordNewTray(); // a quick player does not wait until all of it is shown
        if (record.StepCount > MaxStepLimit)
            game.PlayerData.CurGameOpenTimesClassic++;
        var group = put.BlockGroupEntityData.GroupData;
        var (shape, cell, place) = (Shapes.Get(group.ShapeId), new ChessPositionData(put.PutPosX, put.PutPosY), put.GroupLocalPosition);
        if (DropPlace.CellUnder(shape, place) != cell)
            place = DropPlace.Over(shape, cell); // the board was shaking, its cells have another size, or there are no views
        Record(new PlayerOptPutBlockStep { BlockIndex = group.Index, X = place.X, Y = place.Y });
    }

    void IRoundCompanion.OnRevived() => Record(new PlayerOptRecordRelive());

    public void OnRoundOver(bool isWon)
    {
        if (record == null)
            return;
        if (!record.IsReady) // it is still being read: a round that was left stuck ends as soon as it is taken up
        {
            var (host, ended) = (Host.Current, record);
            GameLoopThread.Instance.AddTask(() => host.Post(() =>
            {
                if (record == ended)
                    OnRoundOver(isWon);
            }));
            return;
        }
        var (summary, score, drama) = (record.Summary, game.ScoreData, game.DramaData);
        summary.BoosterUnlockStatus = Boosters.IsOn("classic_switch") ? 1 : 0;
        summary.LTRoundCount = game.PlayerData.RoundCount;
        (summary.HistoryBestScore, summary.CurrentScore) = (score.HistoryBestScore, score.CurScore);
        (summary.DramaId, summary.TargetScore) = (drama.DramaId, drama.DramaScore);
        summary.ReviveCount = game.PlayerData.RoundReviveBlockPlacedList.Count;
        Save();
        RecordFileS3Manager.Instance.UploadData(game, record.Folder);
        record = null;
    }

    void IRoundCompanion.OnLeaveGame()
    {
        if (!RecordFileS3Manager.Instance.GetRecordSwitch())
            return;
        GameLoopThread.Instance.Finish(); // the player may be closing the game
        record = null;
        var events = GameEntry.Event;
        events.Unsubscribe<BlockGroupTurnedEvent>(OnTurn);
        events.Unsubscribe<JBoosterClickedEvent>(OnBoosterClick);
        events.Unsubscribe<BoosterGetEvent>(OnBoosterGain);
        events.Unsubscribe<RewardOfferEvent>(OnOffer);
    }

    private void StartNewRound()
    {
        hasRecord = true;
        game.PlayerData.CurGameOpenTimesClassic = 0;
        Host.Current.Store.Set(DateKey, Today);
        Host.Current.Store.Set(RoundKey, game.PlayerData.RoundCount);
        string folder = RecordFolder;
        GameLoopThread.Instance.AddTask(() => FileUtils.DeleteFile(folder)); // a round that was given up without points had the same number
        MakeRecord(folder).Begin(StartBoard(), StartTray());
    }

    /// <summary>Goes on with the record of a saved round. When that is lost or tells of another board, a new one begins on this board.</summary>
    private void LoadLatestRecord()
    {
        var (asked, level, tray) = (MakeRecord(RecordFolder), StartBoard(), StartTray());
        var board = game.BasicData.Mask;
        int[] shapes = isTrayNew ? new int[GameConfig.DepthCount] : game.GetBottomIds();
        var host = Host.Current;
        // After all that is still to be written there.
        GameLoopThread.Instance.AddTask(() =>
        {
            var earlier = ReadLatest(asked.Folder, out string file);
            bool isTrayMissing = false;
            if (earlier != null && !RecordedBoard.Cut(earlier, board, shapes, out isTrayMissing))
                earlier = null;
            if (isTrayMissing && tray != null)
                earlier?.Steps.Add(tray);
            string steps = string.Join(',', earlier?.Steps.Select(PlayerOptJson.Write) ?? []);
            host.Post(() =>
            {
                if (record != asked)
                    return; // the player is elsewhere by now
                if (earlier != null)
                {
                    game.PlayerData.CurGameOpenTimesClassic = ParseTools.ParseInt(file, 0);
                    asked.GoOnWith(earlier, steps, file);
                }
                else
                {
                    if (hasRecord)
                        game.PlayerData.CurGameOpenTimesClassic++;
                    asked.Begin(level, tray);
                }
                Save();
            });
        });
    }

    /// <summary>The saved game may not know the latest file yet.</summary>
    private static PlayerOptReplayData? ReadLatest(string folder, out string file)
    {
        file = "";
        if (!Directory.Exists(folder))
            return null;
        file = PlayerOptJson.FindWhole(Directory.GetFiles(folder).Select(static path => Path.GetFileName(path))) ?? "";
        return file != "" && RemoteText.TryParse(file, Path.Combine(folder, file), static path => PlayerOptJson.Read(File.ReadAllText(path)), out var found) ? found : null;
    }

    private PlayerOptData MakeRecord(string folder)
    {
        record = new PlayerOptData(folder);
        record.Summary.HistoryBestScoreBeforePlay = game.ScoreData.HistoryBestScore;
        return record;
    }

    private PlayerOptLevelData? StartBoard() => game.BasicData.ChessIsEmpty() ? null : PlayerOptLevelData.Of(game.BasicData.Mask);

    /// <summary>The tray that lies there already, or null when one has just been dealt.</summary>
    private PlayerOptCreateBlocksStep? StartTray() => isTrayNew || game.CheckNeedGenBlock() ? null : new PlayerOptCreateBlocksStep
    {
        WeaponID = PlayerOptCreateBlocksStep.NoWeapon,
        BottomBlock = TrayText(),
        SegmentID = game.GetSegmentId(),
        TimeTaken = TimeTools.GetCurrentMSTime(),
    };

    private string TrayText() => string.Join(',', game.GetBottomBlocks().Select(static group => group?.ToRecordString()));

    private void RecordNewTray()
    {
        if (!isTrayNew)
            return;
        isTrayNew = false;
        var drama = game.DramaData;
        Record(new PlayerOptCreateBlocksStep
        {
            WeaponID = drama.WeaponId,
            Success = drama.WeaponSuccess,
            BottomBlock = TrayText(),
            SegmentID = game.GetSegmentId(),
        });
    }

    private void OnTurn(object? sender, BlockGroupTurnedEvent happened)
    {
        if (!isTrayNew) // else it was a group of the last tray, which turned back as it went
            Record(new PlayeroptRotateBlock { BlockIndex = happened.Index });
    }

    private void OnBoosterClick(object? sender, JBoosterClickedEvent happened)
    {
        if (happened.BoosterType == BoosterType.Rotate)
            Record(new PlayerOptClickRotateBtn());
    }

    private void OnBoosterGain(object? sender, BoosterGetEvent happened) => Record(new PlayerOptAddBoosterStep { boosterType = happened.BoosterType, addCount = happened.GetCount });

    private void OnOffer(object? sender, RewardOfferEvent happened) => Record(new PlayeroptRvAction { optRvType = happened.Type, optRvAction = happened.Action });

    private void Record(PlayerOptReplayStepBase step)
    {
        record?.Add(step);
        Save();
    }

    private void Save() => record?.Save($"{game.PlayerData.CurGameOpenTimesClassic}");
}
