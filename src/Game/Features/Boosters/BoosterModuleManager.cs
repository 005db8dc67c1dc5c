using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>The boosters of the player, which all modes share, and how they come to him.</summary>
public sealed class BoosterModuleManager : SingletonScript<BoosterModuleManager>, IRoundCompanion
{
    private static readonly Setting<BoosterNvBase> RotateSettings = new(
        new(NavrelTopic.BlockBooster, "rotate_booster",
            """{"switch": 0, "use_interval": 0, "initial_quantity": 1, "rv_reward": 3, "force_active": 0}"""),
        RecordJson.ReadSome<BoosterNvBase>);

    private GameData? classic;

    /// <summary>What the player has.</summary>
    public BoosterGroupData BoosterGroupData { get; } = new();

    public RotateBoosterData Rotate => GetBoosterData(BoosterType.Rotate) as RotateBoosterData ?? throw new InvalidOperationException("The boosters have not been set up.");

    /// <summary>Registers the boosters, too: called when the classic game is set up, before anybody plays.</summary>
    public void SetGameData(GameData gameData)
    {
        BoosterGroupData.RegisterBooster<RotateBoosterData>(RotateSettings.Value);
        BoosterReports.Instance.Init(BoosterGroupData, gameData);
        classic = gameData;
    }

    void IRoundCompanion.OnEnterGame() => GameEntry.Event.Fire(this, JBoosterShowEvent.Create(BoosterGroupData.BoosterDataArray));

    void IRoundCompanion.OnNewRound()
    {
        BoosterGroupData.StartNewGame();
        BoosterReports.Instance.ResetData();
    }

    void IRoundCompanion.OnRoundStart(bool isNew) => BoosterGroupData.GameStart();

    /// <summary>A booster may want the next tray to come from its own chapter.</summary>
    void IRoundCompanion.BeforeTray()
    {
        if (classic != null)
            classic.DramaData.BoosterChapterId = BoosterGroupData.TakeChapter(classic.PlayerData.PutBlockCount);
    }

    /// <summary>Whether the player knows the booster. One that does not exist needs no explanation.</summary>
    public bool IsBoosterGuidanceDone(BoosterType type) => GetBoosterData(type)?.GuidanceComplete ?? true;

    public BoosterDataBase? GetBoosterData(BoosterType type) => BoosterGroupData.GetBoosterData(type);

    public IReadOnlyDictionary<BoosterType, BoosterDataBase> GetAllBoosterData() => BoosterGroupData.BoosterDataArray;

    /// <summary>Pays whatever is won, in whatever mode: nobody else adds to what the player has.</summary>
    protected override void OnSingletonInit() => GameEntry.Event.Subscribe<BoosterGetEvent>(OnBoosterGetEvent);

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
        booster.SaveData();
        BoosterReports.Instance.GetBooster(booster, before, amount, from);
        GameEntry.Event.Fire(this, JBoosterCountChangedEvent.Create(type, booster.count));
    }
}
