using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Tools;

namespace Lumaret.Features;

/// <summary>The boosters of all modes, and what they do in the classic game.</summary>
public sealed class BoosterModuleManager : SingletonScript<BoosterModuleManager>
{
    private readonly RemoteSettings<BoosterNvBase> rotateSettings = new("rotate_booster", RecordJson.ReadSome<BoosterNvBase>, "{}");
    private readonly Dictionary<BoosterType, BoosterLogic> logics = [];
    private MainGameStateListener? listener;

    /// <summary>What the player has.</summary>
    public BoosterGroupData BoosterGroupData { get; } = new();

    private static PlayerOptManager Recorder => PlayerOptManager.Instance;

    /// <summary>Called when the classic game is set up, before anybody plays.</summary>
    public void Init(GameData gameData)
    {
        rotateSettings.Refresh(NVDataManager.Instance.GetRotateBoosterNv());
        logics.Clear();
        if (BoosterGroupData.RegisterBooster(BoosterType.Rotate, rotateSettings.Value) is RotateBoosterData rotate)
            logics[BoosterType.Rotate] = new RotateBoosterLogic(gameData, rotate);
        BoosterESDataManager.Instance.Init(BoosterGroupData, gameData);
    }

    public void OnEnterClassicGame(MainGameStateListener gameListener, GameData gameData)
    {
        listener = gameListener;
        listener.GameStart += GameStart;
        listener.StartNewGame += StartNewGame;
        listener.BeforePutBlockGroup += BeforePutBlockGroup;
        listener.AfterPutBlockGroup += AfterPutBlockGroup;
        listener.GenBlockGroup += GenBlockGroup;
        listener.GenBlockGroupEnd += GenBlockGroupEnd;
        listener.GameOver += GameOver;
        GameEntry.Event.Subscribe<BoosterGetEvent>(OnBoosterGetEvent);
        Each(static logic => logic.AddEvent());
        GameEntry.Event.Fire(this, JBoosterShowEvent.Create(BoosterGroupData.BoosterDataArray));
    }

    public void OnLeaveClassicGame()
    {
        if (listener == null)
            return;
        listener.GameStart -= GameStart;
        listener.StartNewGame -= StartNewGame;
        listener.BeforePutBlockGroup -= BeforePutBlockGroup;
        listener.AfterPutBlockGroup -= AfterPutBlockGroup;
        listener.GenBlockGroup -= GenBlockGroup;
        listener.GenBlockGroupEnd -= GenBlockGroupEnd;
        listener.GameOver -= GameOver;
        listener = null;
        GameEntry.Event.Unsubscribe<BoosterGetEvent>(OnBoosterGetEvent);
        Each(static logic => logic.RemoveEvent());
    }

    /// <summary>Whether the player may turn the groups of the tray just now.</summary>
    public bool IsInRotateState() => GetBoosterData(BoosterType.Rotate) is RotateBoosterData { IsClicked: true };

    /// <summary>Whether the player knows the booster. One that does not exist needs no explanation.</summary>
    public bool IsBoosterGuidanceDone(BoosterType type) => GetBoosterData(type)?.GuidanceComplete ?? true;

    public BoosterDataBase? GetBoosterData(BoosterType type) => BoosterGroupData.GetBoosterData(type);

    public IReadOnlyDictionary<BoosterType, BoosterDataBase> GetAllBoosterData() => BoosterGroupData.BoosterDataArray;

    /// <summary>The chapter that a booster asks for; false and -1 when none does.</summary>
    public bool TryUseBoosterChapter(int putBlockCount, out int chapterId)
    {
        chapterId = BoosterGroupData.TakeChapter(putBlockCount);
        return chapterId != -1;
    }

    private void GameStart()
    {
        Each(static logic => logic.GameStart());
        BoosterGroupData.GameStart();
        Recorder.RecordBoosterCountOnStart(BoosterGroupData.BoosterDataArray.Values);
    }

    private void StartNewGame()
    {
        BoosterGroupData.StartNewGame();
        BoosterESDataManager.Instance.ResetData();
        Recorder.RecordBoosterCountOnStart(BoosterGroupData.BoosterDataArray.Values);
    }

    private void BeforePutBlockGroup() => Each(static logic => logic.BeforePutBlockGroup());

    private void AfterPutBlockGroup(BaseBlockGroupEntityData group) => Each(logic => logic.AfterPutBlockGroup(group));

    private void GenBlockGroup() => Each(static logic => logic.GenBlockGroup());

    private void GenBlockGroupEnd() => Each(static logic => logic.GenBlockGroupEnd());

    private void GameOver() => Each(static logic => logic.GameOver());

    private void Each(Action<BoosterLogic> step)
    {
        foreach (var logic in logics.Values)
            step(logic);
    }

    private void OnBoosterGetEvent(object? sender, BoosterGetEvent happened)
    {
        var (type, from, amount) = (happened.BoosterType, happened.BoosterGetFromType, happened.GetCount);
        if (GetBoosterData(type) is not { } booster)
        {
            Logging.LogError($"The player has won {amount} of {type}, which is no booster of this game.");
            return;
        }
        int before = booster.count;
        booster.Gain(amount);
        if (from == BoosterGetFromType.RewardVideo)
            BoosterGroupData.RoundWatchedRVCount++;
        if (!booster.GuidanceComplete && logics.TryGetValue(type, out var logic))
            logic.ShowGuidance();
        booster.SaveData();
        Recorder.RecordChangeBoosterCount(type, amount);
        BoosterESDataManager.Instance.GetBooster(booster, before, amount, from);
        GameEntry.Event.Fire(this, JBoosterCountChangedEvent.Create(type, booster.count));
    }
}
