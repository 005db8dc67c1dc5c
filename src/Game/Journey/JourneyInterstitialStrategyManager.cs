using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Platform;
using Newtonsoft.Json;

namespace Lumaret.Journey;

/// <summary>How often ads come while a player has won so many levels.</summary>
/// <param name="PassLevelRangeConditionList">The first number of won levels and the last.</param>
/// <param name="InterRound">One at every so many occasions.</param>
/// <param name="CoolDownTime">Seconds between two ads at least.</param>
public sealed record JourneyInterstitialCoolDownBean(
    [property: JsonProperty("journey_pass_level")] IReadOnlyList<int>? PassLevelRangeConditionList,
    [property: JsonProperty("inter_round")] int InterRound = 99999,
    [property: JsonProperty("cooldown_time")] int CoolDownTime = 0)
{
    public bool IsFor(int wins) => PassLevelRangeConditionList is [var first, var last] && first <= wins && wins <= last;
}

/// <summary>Paces ads between the attempts at levels: none for a new player, then one at every so many ends and replays.</summary>
public sealed class JourneyInterstitialStrategyManager : SingletonPrefsData<JourneyInterstitialStrategyManager>, IRoundCompanion
{
    private const int DueAtOnce = 999999;
    private const string UsualCoolDowns = """
        [{"journey_pass_level": [0, 10], "inter_round": 2, "cooldown_time": 0},
        {"journey_pass_level": [11, 999999], "inter_round": 2, "cooldown_time": 0}]
        """;

    private static readonly Parameter Begin =
        new(NavrelTopic.InterstitialStrategy, "interstitial_begin", """{"interstitial_begin_round_journey": 5}""");
    private static readonly Setting<List<JourneyInterstitialCoolDownBean>> CoolDowns =
        new(new(NavrelTopic.InterstitialStrategy, "interstitial_cooldown", "{}"), ReadCoolDowns) { StaysWithVariations = true };

    private JGameData? game;
    private bool isWon;

    /// <summary>Occasions since the last ad was due.</summary>
    private int CurrInterRound
    {
        get => Kept(DueAtOnce);
        set => Keep(value);
    }

    private int Wins => game?.JPlayerData.JourneyLevelTotalPass ?? 0;

    public override string GetModuleKey() => "JourneyInterstitialManager";

    public void Init(JGameData journey)
    {
        game = journey;
        InterAdTopics.Instance.GetJourneyCoolTime = GetCoolDownTime;
    }

    /// <summary>Seconds between two ads at least.</summary>
    public float GetCoolDownTime() => GetCurrCoolDown()?.CoolDownTime ?? 0;

    /// <summary>Whether an ad is due at this occasion, which counts.</summary>
    public bool IsNeedShowInterstitial()
    {
        if (Wins < Begin.Int("interstitial_begin_round_journey", 99999) || GetCurrCoolDown() is not { } pace)
            return false;
        bool isDue = CurrInterRound >= pace.InterRound;
        CurrInterRound = isDue ? 1 : CurrInterRound + 1;
        return isDue;
    }

    void IRoundCompanion.OnReplay() => Show(InterAdEntrance.JourneyReplay, null);

    void IRoundCompanion.OnRoundOver(bool isWon) => this.isWon = isWon;

    bool IRoundCompanion.ShowsInBetween(Action goOn) => Show(isWon ? InterAdEntrance.JourneyLevelWin : InterAdEntrance.JourneyLevelLose, goOn);

    private bool Show(InterAdEntrance entrance, Action? done)
    {
        if (!IsNeedShowInterstitial())
            return false;
        InterstitialManager.Instance.ShowInterstitialAds(entrance, done, done);
        return true;
    }

    /// <summary>Who is beyond all ranges goes on with the last.</summary>
    private JourneyInterstitialCoolDownBean? GetCurrCoolDown() =>
        CoolDowns.Value.Find(pace => pace.IsFor(Wins)) ?? CoolDowns.Value.LastOrDefault();

    private static List<JourneyInterstitialCoolDownBean> ReadCoolDowns(string text) =>
        RecordJson.ReadSome<List<JourneyInterstitialCoolDownBean>>(
            LitJsonTool.GetStringValue(JsonTree.Parse(text), "interstitial_cooldown_journey", UsualCoolDowns));
}
