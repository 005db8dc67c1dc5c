using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Platform;

namespace Lumaret.Features;

/// <summary>What sets one kind of rewarded offer apart from the others.</summary>
/// <param name="Entrance">Ends the name of the reports about offer and click; without one they are left out.</param>
/// <param name="Classic">What the video is for in the classic game; <paramref name="Journey"/> in any other mode.</param>
/// <param name="Declines">How often in a row the player has declined.</param>
/// <param name="SetDeclines">Null when this kind only reports what another counts.</param>
public sealed record RewardOfferKind(string? Entrance, RewardVideoPlayType Classic, RewardVideoPlayType Journey, Func<GlobalPlayerDataClass, int> Declines, Action<GlobalPlayerDataClass, int>? SetDeclines)
{
    /// <summary>A stuck round may go on.</summary>
    public static readonly RewardOfferKind Revive = new("revive", RewardVideoPlayType.classic_revive, RewardVideoPlayType.journey_revive,
        static p => p.SecondChanceNotClickRvBtnTimes, static (p, times) => p.SecondChanceNotClickRvBtnTimes = times);

    /// <summary>A used up booster is filled again.</summary>
    public static readonly RewardOfferKind FreeBooster = new("proactively_add", RewardVideoPlayType.classic_proactively_add, RewardVideoPlayType.journey_proactively_add,
        static p => p.FreeBoosterNotClickRvBtnTimes, static (p, times) => p.FreeBoosterNotClickRvBtnTimes = times);

    /// <summary>A gift box pays several times over.</summary>
    public static readonly RewardOfferKind GiftBox = new("box", RewardVideoPlayType.classic_box, RewardVideoPlayType.journey_box,
        static p => p.FreeBoosterNotClickRvBtnTimes, null);

    /// <summary>What a round has earned is doubled at its end.</summary>
    public static readonly RewardOfferKind RoundEnd = new(null, RewardVideoPlayType.classic_box, RewardVideoPlayType.classic_box, static _ => 0, null);
}

/// <summary>
/// One showing of an offer that a video pays for. It ends once: while the video plays and after the first outcome,
/// further clicks, a countdown's end and late answers change nothing.
/// </summary>
public sealed class RewardOffer(RewardOfferKind kind)
{
    private enum Stage
    {
        Open,
        Watching,
        Ended,
    }

    private Stage stage;

    /// <summary>Whether the player can still choose.</summary>
    public bool IsOpen => stage == Stage.Open;

    /// <summary>What the video is for, as reports call it.</summary>
    public RewardVideoPlayType PlayType { get; } = GameEntry.GameMode == GameMode.Common ? kind.Classic : kind.Journey;

    private static GlobalPlayerDataClass Player => GlobalPlayerData.LTData;

    /// <summary>Reports that the player sees it.</summary>
    public void Show()
    {
        PlatformBridge.LogAppEvent($"rewardvideo_entrance_show_{GameDefault.GetGameModeName(GameEntry.GameMode)}_{kind.Entrance}");
        Report("Reward_Video_Entrance", new() { ["NotClick"] = kind.Declines(Player) });
    }

    /// <summary>Shows the video. When none is ready the player is told so, and the offer stands.</summary>
    /// <returns>Whether a video is being shown now.</returns>
    public bool Watch(Action rewarded, Action failed, Action? notReady = null)
    {
        if (!IsOpen)
            return false;
        CountDeclines(0);
        if (kind.Entrance != null)
            Report("Should_Show_Reward_Video", []);
        stage = Stage.Watching;
        return RewardVideoAdManager.Instance.ShowReadyAdIfReady(PlayType, () =>
        {
            stage = Stage.Open;
            GameEntry.UI.OpenUIForm(UIFormId.MsgTip, StringUtility.NoAdToast);
            notReady?.Invoke();
        }, () => End(rewarded), () => End(failed));
    }

    /// <summary>The player says no.</summary>
    /// <returns>False when it was too late for that.</returns>
    public bool Decline()
    {
        if (!TryEnd())
            return false;
        CountDeclines(kind.Declines(Player) + 1);
        return true;
    }

    /// <summary>Ends it without an answer, as when its time is up.</summary>
    /// <returns>False when it was too late for that.</returns>
    public bool TryEnd()
    {
        if (!IsOpen)
            return false;
        stage = Stage.Ended;
        return true;
    }

    private void End(Action outcome)
    {
        stage = Stage.Ended;
        outcome();
    }

    private void CountDeclines(int times)
    {
        if (kind.SetDeclines == null)
            return;
        kind.SetDeclines(Player, times);
        GlobalPlayerData.Instance.Save();
    }

    private void Report(string name, Dictionary<string, object> fields)
    {
        fields["Entrance"] = PlayType.ToString();
        Statistics.SendAdES(name, fields);
    }
}
