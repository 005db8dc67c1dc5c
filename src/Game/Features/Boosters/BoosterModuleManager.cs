using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The boosters of all modes, and what they do in the classic game.</summary>
public sealed class BoosterModuleManager : SingletonScript<BoosterModuleManager>, IRoundCompanion
{
    private readonly RemoteSettings<BoosterNvBase> rotateSettings = new("rotate_booster", RecordJson.ReadSome<BoosterNvBase>, "{}");
    private readonly Dictionary<BoosterType, BoosterLogic> logics = [];
    private GameData? classic;

    /// <summary>What the player has.</summary>
    public BoosterGroupData BoosterGroupData { get; } = new();

    /// <summary>What each booster does. They go along with the rounds on their own.</summary>
    public IReadOnlyCollection<BoosterLogic> Logics => logics.Values;

    /// <summary>Called when the classic game is set up, before anybody plays.</summary>
    public void Init(GameData gameData)
    {
        rotateSettings.Refresh(NVDataManager.Instance.GetRotateBoosterNv());
        logics.Clear();
        if (BoosterGroupData.RegisterBooster(BoosterType.Rotate, rotateSettings.Value) is RotateBoosterData rotate)
            logics[BoosterType.Rotate] = new RotateBoosterLogic(gameData, rotate);
        BoosterESDataManager.Instance.Init(BoosterGroupData, gameData);
        classic = gameData;
    }

    void IRoundCompanion.OnEnterGame()
    {
        GameEntry.Event.Subscribe<BoosterGetEvent>(OnBoosterGetEvent);
        GameEntry.Event.Fire(this, JBoosterShowEvent.Create(BoosterGroupData.BoosterDataArray));
    }

    void IRoundCompanion.OnNewRound()
    {
        BoosterGroupData.StartNewGame();
        BoosterESDataManager.Instance.ResetData();
    }

    void IRoundCompanion.OnRoundStart(bool isNew) => BoosterGroupData.GameStart();

    /// <summary>A booster may want the next tray to come from its own chapter.</summary>
    void IRoundCompanion.BeforeTray()
    {
        if (classic != null)
            classic.DramaData.BoosterChapterId = BoosterGroupData.TakeChapter(classic.PlayerData.PutBlockCount);
    }

    void IRoundCompanion.OnLeaveGame() => GameEntry.Event.Unsubscribe<BoosterGetEvent>(OnBoosterGetEvent);

    /// <summary>Whether the player knows the booster. One that does not exist needs no explanation.</summary>
    public bool IsBoosterGuidanceDone(BoosterType type) => GetBoosterData(type)?.GuidanceComplete ?? true;

    public BoosterDataBase? GetBoosterData(BoosterType type) => BoosterGroupData.GetBoosterData(type);

    public IReadOnlyDictionary<BoosterType, BoosterDataBase> GetAllBoosterData() => BoosterGroupData.BoosterDataArray;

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
        BoosterESDataManager.Instance.GetBooster(booster, before, amount, from);
        GameEntry.Event.Fire(this, JBoosterCountChangedEvent.Create(type, booster.count));
    }
}
