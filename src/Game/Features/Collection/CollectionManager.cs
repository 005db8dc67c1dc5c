using Lumaret.Core;
using Lumaret.Generation;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>
/// Stars that come with the groups, are collected with their lines and fill gift boxes. The classic game deals them; the
/// journey has its own, for the same boxes.
/// </summary>
public sealed partial class CollectionManager : SingletonPrefsData<CollectionManager>, IRoundCompanion
{
    private const string DataKey = "CollectionData";
    private const float SecondsUntilBox = 1.2f;

    private static readonly Parameter MostVideos = new(NavrelTopic.BlockBooster, "block_booster", """{"round_rv_count": 0}""");

    private readonly CollectRewardRule collectRewardRule = new();
    private readonly DistributionRule distributionRule = new();
    private readonly BlockGeneratorData round = new();
    private IGameDataGetter? gameData;
    private CollectFormData? offered;

    /// <summary>Whether this round has stars.</summary>
    public bool CollectionSwitch => CollectionData.CollectSwitch;

    public CollectionData CollectionData { get; private set; } = new();

    public CollectionNV CollectionNV { get; } = new();

    public override string GetModuleKey() => "CollectionManager";

    public void Init() => CollectionData = GetData(DataKey, new CollectionData());

    /// <summary>The settings from outside have been read again.</summary>
    public void RefreshNv()
    {
        CollectionNV.Init();
        collectRewardRule.Init(CollectionNV.CollectionRewardBean, CollectionNV.CollectionRuleAdj);
        distributionRule.Init(CollectionNV.CollectionDistributeRuleBean);
    }

    public void SetGameData(IGameDataGetter gameData)
    {
        this.gameData = gameData;
        int today = gameData.PlayerData.ActiveDay;
        if (CollectionData.ActiveDay == today)
            return;
        (CollectionData.ActiveDay, CollectionData.TodayRewardCount, CollectionData.TodayClickCount) = (today, 0, 0);
        SaveCollectData();
    }

    /// <summary>Shows the bar as soon as there is one. A box that the last game has left unopened comes when the player's turn does.</summary>
    public void OnEnterGame()
    {
        offered = null; // one on its way does not outlive a change of mode
        distributionRule.OnGameStart(LookAtRound());
        switch (GameEntry.GameMode)
        {
            case GameMode.None or GameMode.Common:
                CoroutineHelper.WaitUntil(static () => CollectController.Instance != null, RefreshUI);
                break;
            case GameMode.Journey:
                RefreshUI();
                break;
            default:
                Logging.LogError($"There are no stars in the mode {GameEntry.GameMode}.");
                break;
        }
    }

    public void OnNewRound()
    {
        CollectionData.RoundShowRvCount = 0;
        CollectionData.CollectSwitch = CollectionNV.CollectionSwitch && CollectionNV.UnlockCondition.IsMatch(LookAtRound());
        if (CollectionData is { CollectSwitch: true, RewardSetting: { NeedCount: 0, RewardNum: 0 } })
            CollectionData.RewardSetting = collectRewardRule.GetNextRewardSetting(round);
        SaveCollectData();
        if (CollectionSwitch)
            RefreshUI();
    }

    /// <summary>Decides how many stars the next tray brings.</summary>
    void IRoundCompanion.BeforeTray()
    {
        int[] stars = MathTools.DistributeValue(distributionRule.GetCollectNeedShowCount(LookAtRound()), GameConfig.DepthCount);
        ArrayTools.Shuffle(stars);
        (CollectionData.NeedDistributeCount, CollectionData.HadDistributeIndex) = (stars, 0);
        SaveCollectData();
    }

    /// <summary>Turns some blocks of new groups into stars. The same block can be drawn twice.</summary>
    public void OnTrayDealt(IReadOnlyList<BlockGroupData> tray)
    {
        if (!CollectionSwitch)
            return;
        foreach (var group in tray)
        {
            if (CollectionData.HadDistributeIndex >= CollectionData.NeedDistributeCount.Length)
                return;
            for (int left = CollectionData.NeedDistributeCount[CollectionData.HadDistributeIndex++]; left > 0; left--)
                group.Blocks[Host.Current.Random.Next(group.Blocks.Count)].BlockId = BlockIds.Star;
        }
    }

    void IRoundCompanion.BeforeClearLines(IReadOnlyList<int> lines)
    {
        if (gameData != null)
            CollectCollectibles(gameData.GetChessBoard(), lines);
    }

    /// <summary>Takes the stars from lines that are about to be cleared.</summary>
    public void CollectCollectibles(int[,] board, IReadOnlyList<int> lines)
    {
        if (!CollectionSwitch)
            return;
        var found = new Dictionary<ChessPositionData, int>(); // the views get it, and look at it later
        foreach (int line in lines)
            foreach (var cell in LineId.CellsOf(line))
                if (board[cell.X, cell.Y] > BlockIds.LastColour)
                    found[cell] = board[cell.X, cell.Y];
        if (found.Count == 0)
            return;
        CollectionData.CollectedCount += found.Count;
        HammerCoinManager.Instance.AddClassicCollectCount(found.Count);
        GameEntry.Event.Fire(this, CollectEffectShowEvent.Create(found, GetCurCollectProgress()));
        SaveCollectData();
    }

    void IRoundCompanion.OnIdle() => TryToReward();

    /// <summary>The journey has collected some.</summary>
    public void AddCollectedCount(int count)
    {
        CollectionData.CollectedCount += count;
        SaveCollectData();
    }

    /// <summary>How full the present box is. Above 1 until it is offered.</summary>
    public float GetCurCollectProgress() => (float)MathTools.DivisionRound2(CollectionData.CollectedCount, CollectionData.RewardSetting.NeedCount);

    /// <summary>Offers a box when it is full. There is one at a time.</summary>
    public void TryToReward()
    {
        var box = CollectionData.RewardSetting;
        if (CollectionSwitch && CollectionData.FilledBox == null && box.NeedCount > 0 && CollectionData.CollectedCount >= box.NeedCount)
            Fill(box);
        SaveCollectData();
        OfferFilledBox();
    }

    /// <summary>The player's choice is made: from now on the box has so many boosters, even if the game ends before they arrive.</summary>
    public void MultiplyBox(int multiple)
    {
        if (CollectionData.FilledBox is not { } box)
            return;
        CollectionData.FilledBox = new FilledBox(box.RewardSetting with { RewardNum = box.RewardSetting.RewardNum * multiple }, NeedShowADButton: false);
        SaveCollectData();
    }

    /// <summary>The offered box is done with. Whoever pays it out does so in the same frame.</summary>
    public void EmptyBox()
    {
        (CollectionData.FilledBox, offered) = (null, null);
        SaveCollectData();
    }

    /// <summary>The form has closed. A box that is still full is offered again.</summary>
    public void OnBoxClosed(CollectFormData formData)
    {
        if (offered == formData)
            offered = null;
    }

    /// <param name="hasMultiple">Whether a video has made more of them.</param>
    public void CollectedBooster(int boosterId, int num, bool hasMultiple)
    {
        CollectionData.RoundShowRvCount += hasMultiple ? 1 : 0;
        // At once: no save may have the emptied box without its boosters.
        GameEntry.Event.FireNow(this, BoosterGetEvent.Create((BoosterType)boosterId, BoosterGetFromType.CollectionSystem, num));
        TryToReward();
    }

    private void Fill(CollectRewardSetting box)
    {
        collectRewardRule.GetReward();
        int mostVideos = MostVideos.Int("round_rv_count", 0);
        bool isVideoAllowed = mostVideos == -1 || CollectionData.RoundShowRvCount < mostVideos;
        CollectionData.FilledBox = new FilledBox(box, isVideoAllowed && !CollectionData.IsFirstCollect && BoosterModuleManager.Instance.IsBoosterGuidanceDone(box.Booster));
        CollectionData.CollectedCount -= box.NeedCount;
        CollectionData.RewardSetting = collectRewardRule.GetNextRewardSetting(LookAtRound());
        CollectionData.IsFirstCollect = false;
        CollectionData.TodayRewardCount++;
        CollectionData.RewardBoxTimes++;
    }

    private void OfferFilledBox()
    {
        if (offered != null || CollectionData.FilledBox is not { } box)
            return;
        var formData = offered = new CollectFormData(box);
        GameEntry.Event.Fire(this, PreventClickImageShowEvent.Create()); // in its turn: a round that has just begun lifts the last one
        Host.Current.Timers.Register(SecondsUntilBox, () =>
        {
            if (offered != formData)
                return; // the player has been on the home page meanwhile, and the box is offered anew
            GameEntry.Event.FireNow(this, CollectRewardShowEvent.Create(formData));
            if (formData.IsShown)
                return;
            GameEntry.Event.FireNow(this, PreventClickImageHideEvent.Create());
            OnBoxClosed(formData);
        });
    }

    private void RefreshUI() =>
        GameEntry.Event.Fire(this, CollectRewardInitEvent.Create(CollectionNV.CollectionSwitch, CollectionNV.CollectionSwitch ? GetCurCollectProgress() : 0));

    private BlockGeneratorData LookAtRound() => gameData == null ? round : round.BuildData(gameData);

    private void SaveCollectData() => SaveData(DataKey, CollectionData);
}
