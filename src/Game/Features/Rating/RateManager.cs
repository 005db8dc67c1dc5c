using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>Decides when the player is asked for a rating: now and then, a few times, and never again after an answer.</summary>
public sealed class RateManager : SingletonPrefsData<RateManager>, IRoundCompanion
{
    private const string RateDataKey = "RateData";

    private RateData data = new();
    private int mostOffers, roundsBeforeFirst, roundsBetween;

    public override string GetModuleKey() => "RateManager";

    /// <summary>Reads record and settings anew.</summary>
    public void Init()
    {
        MoveOldRecord();
        data = GetData(RateDataKey, new RateData());
        mostOffers = PlatformBridge.getConfigInt("Application.Rate.count", 3);
        roundsBeforeFirst = PlatformBridge.getConfigInt("Application.Rate.first", 3);
        roundsBetween = PlatformBridge.getConfigInt("Application.Rate.interval", 3);
    }

    /// <summary>A round begins. Asks first, if it is time.</summary>
    /// <param name="onClose">Goes on with the round.</param>
    public void OnGameStart(Action? onClose = null)
    {
        int roundsNeeded = data.RateAppearedCount == 0 ? roundsBeforeFirst : roundsBetween;
        if (data.RateUsStar != 0 || data.RateAppearedCount >= mostOffers || data.RateAddCount < roundsNeeded)
        {
            onClose?.Invoke();
            return;
        }
        data.RateAppearedCount++;
        data.RateAddCount = 0;
        Save();
        if (GameEntry.UI.OpenUIForm(UIFormId.RatePopupForm, onClose) == null)
            onClose?.Invoke(); // nobody else would ever go on
    }

    /// <summary>A round has ended.</summary>
    public void AddRateCount()
    {
        data.RateAddCount++;
        Save();
    }

    void IRoundCompanion.OnRoundOver(bool isWon) => AddRateCount();

    public void SelectStar(int starNum)
    {
        data.RateUsStar = starNum;
        Save();
    }

    protected override void OnSingletonInit()
    {
        GameEntry.Event.Subscribe<GameStartEvent>((_, _) =>
        {
            if (MainGameManager.Instance.MainGameDataGetter?.PlayerData.IsRoundOver != true) // one that was left stuck has ended by now
                OnGameStart();
        });
        GameEntry.Event.Subscribe<GameReplayEvent>((_, _) => AddRateCount());
        GameEntry.Event.Subscribe<GameOverEvent>((_, _) => AddRateCount());
    }

    /// <summary>An older version kept the record among those of the revives, whose others stay where they are.</summary>
    private void MoveOldRecord()
    {
        var revives = SecondChanceManager.Instance;
        if (!revives.HasKey(RateDataKey))
            return;
        if (!HasKey(RateDataKey))
            SaveData(RateDataKey, revives.GetData(RateDataKey, new RateData()));
        revives.ClearData(RateDataKey);
    }

    private void Save() => SaveData(RateDataKey, data);
}

/// <summary>Saved by the names of its members.</summary>
public sealed class RateData
{
    /// <summary>The stars that the player has given; 0 is none yet.</summary>
    public int RateUsStar { get; set; }

    /// <summary>How often the player was asked.</summary>
    public int RateAppearedCount { get; set; }

    /// <summary>The rounds since then.</summary>
    public int RateAddCount { get; set; } = 1;
}
