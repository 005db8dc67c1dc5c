/*
 * Checks that events for the attribution service are told once each: for streaks, cleared lines,
 * rewarded videos and time played. Most tests call the reporting class directly, often with
 * repeats, and compare the names that `Told` takes from the `ReportLog`. The last one plays real
 * rounds in three runs over one data folder, with a service that notes what it is sent.
 */
using Lumaret.Analytics;
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Studio;

namespace Lumaret.Tests.Analytics;

public sealed class MilestoneTests
{
    /// <summary>
    /// On day 0 a streak of 9 also brings the event for 4. The events of a round are stricter: a
    /// streak of 10 in round 1 brings nothing, though it has passed 4.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 9, 1, "day0_streak4 day0_streak9")]
    [InlineData(0, 1, 4, 4, "day0_streak4 lt_round1_streak4 lt_combo4")]
    [InlineData(1, 2, 9, 5, "lt_round2_streak9")]
    [InlineData(1, 1, 10, 0, "")]
    [InlineData(1, 7, 15, 1, "lt_streak15")]
    public void Firsts_of_a_placement_are_told_once(int day, int round, int streak, int lines, string expected)
    {
        using var host = TestHost.Create();
        host.Single<ReportLog>().IsKept = true;
        GlobalGameData.Instance.ActivateNumberDay = day;
        var player = new PlayerData { PutBlockCount = 3 };
        // The second pass repeats the same placement and must add nothing.
        for (int i = 0; i < 2; i++)
            MilestoneReports.Instance.ReportStreak(round, streak, lines, player);
        Assert.Equal(expected, Told(host));
    }

    [Fact]
    public void Six_lines_go_by_the_name_of_five_and_count_for_themselves()
    {
        using var host = TestHost.Create();
        host.Single<ReportLog>().IsKept = true;
        // The first 5 and the first 6 each bring an event, and their repeats bring none. What has
        // been told is thus remembered by the number of lines, not by the name of the event.
        foreach (int lines in new[] { 5, 6, 5, 6 })
            MilestoneReports.Instance.ReportStreak(3, 0, lines, new PlayerData());
        Assert.Equal("lt_combo5 lt_combo5", Told(host));
    }

    [Fact]
    public void Rewarded_videos_are_counted_in_all_and_by_what_they_were_for()
    {
        using var host = TestHost.Create();
        host.Single<ReportLog>().IsKept = true;
        // Both kinds of revive share one count, so six videos give the 1st, 3rd and 5th of "all"
        // and of "revive". The box is the 7th in all and has no event of its own here; the last
        // video is the 8th in all, which is not told, but the first for a booster.
        for (int i = 0; i < 6; i++)
            MilestoneReports.Instance.ReportRewardVideo(i % 2 == 0 ? RewardVideoPlayType.classic_revive : RewardVideoPlayType.journey_revive);
        MilestoneReports.Instance.ReportRewardVideo(RewardVideoPlayType.classic_box);
        MilestoneReports.Instance.ReportRewardVideo(RewardVideoPlayType.journey_proactively_add);
        Assert.Equal(
            "all_rewardvideo_1th revive_rewardvideo_1th all_rewardvideo_3th revive_rewardvideo_3th all_rewardvideo_5th revive_rewardvideo_5th all_rewardvideo_7th booster_rewardvideo_1th",
            Told(host));
    }

    [Fact]
    public void Hours_of_play_are_told_one_by_one_the_least_first()
    {
        using var host = TestHost.Create();
        host.Single<ReportLog>().IsKept = true;
        // A single time can have passed several marks, so it is repeated to let them be told one
        // after the other. The check sees names and order, not which call told them; nothing
        // follows 5800, even at 9000.
        foreach (float time in new[] { 600, 2400, 2400, 2400, 2400, 5800, 5800, 5801, 9000 })
            ProgressReports.Instance.ReportGameTime(time);
        Assert.Equal(string.Join(' ', new[] { 600, 1100, 2300, 3400, 5800 }.Select(static seconds => $"roundover_inningtime_lt_{seconds}")), Told(host));
    }

    [Fact]
    public void The_attribution_service_hears_of_each_first_once_in_the_life_of_an_installation()
    {
        using var folder = new TemporaryFolder();
        // Outlives the three hosts, so its list spans all the runs. What was told before can reach
        // the next host only through the folder.
        var service = new Attribution();
        for (int run = 0; run < 3; run++)
        {
            using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 3, Clock = new ReadingClock() });
            host.Single<OutsideServices>().Attribution = service;
            host.Single<RemoteConfiguration>().Set("libCommons.Analytics.FlyerKey", "12345");
            host.Single<Consent>().Answer = true;
            var hand = ClassicHand.Start(host);
            hand.SkipTutorial();
            // The condition does the work: up to 25 placements, or fewer when `Play` returns
            // false.
            for (int placed = 0; placed < 25 && hand.Play(); placed++)
            {
            }
        }
        // The first run has no session event.
        Assert.Equal(["session_2th", "session_3th"], service.Events.Where(static name => name.StartsWith("session")));
        // Shows that play did bring events, without which the next check would prove little.
        Assert.Contains("day0_streak4", service.Events);
        Assert.Equal(service.Events.Distinct(), service.Events);
    }

    /// <summary>
    /// `Take` empties the log, so a second call would give only what came since.
    /// </summary>
    private static string Told(HeadlessHost host) =>
        string.Join(' ', host.Single<ReportLog>().Take().Where(static report => report.Kind == ReportKind.AttributionEvent).Select(static report => report.Name));

    /// <summary>
    /// Keeps the names of the events, and checks that the key from the settings arrives.
    /// </summary>
    private sealed class Attribution : IAttributionService
    {
        public List<string> Events { get; } = [];

        public void Start(string key, string userId, ZVAppsFlyer listener) => Assert.Equal("12345", key);

        public void Log(string eventName, IReadOnlyDictionary<string, string>? fields) => Events.Add(eventName);
    }
}
