/*
 * Checks that hammers are never lost while islands are built, across kills, updates, changed
 * settings and missing assets. Each test writes its own island settings and starts hosts one after
 * another on the same saved folder, so that every start continues from the last. The hammers built
 * in and those still waiting are added up and compared with what was earned. Start sets the price
 * of islands and the waiting hammers before the managers load, and Build plays the builder frame
 * by frame.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Journey;

/// <summary>Two islands of three buildings, which cost 100 and 50 hammers.</summary>
public sealed class IslandTests : IDisposable
{
    private const string Settings = "RazazorArov/Remote/Config/Island/IslandSetting.json";

    /// <summary>
    /// Settings and saves are kept apart, so a test can change the islands between two starts
    /// without touching the player's progress.
    /// </summary>
    private readonly TemporaryFolder assets = new(), saved = new();

    public IslandTests()
    {
        assets.Write("config/remote.json", "{}");
        WriteIslands(2);
    }

    private static ThemeIslandManager Islands => ThemeIslandManager.Instance;

    private static int Waiting => HammerCoinManager.Instance.GetWaitBuildCollectionCount();

    /// <summary>
    /// Complete islands count with their full cost, and the number of them is also the index of the
    /// one in work. With 149 built in, that is 100 for the first and 0.98 * 50 = 49 for the second.
    /// Progress is a fraction, hence the rounding.
    /// </summary>
    private static int BuiltIn => Islands.GetCompleteIslandId().Sum(CostOf) + (int)MathF.Round(Islands.GetCurIslandProgress() * CostOf(Islands.GetCompleteIslandId().Count));

    public void Dispose()
    {
        assets.Dispose();
        saved.Dispose();
    }

    /// <summary>
    /// Equal weights split 100 into 33, 33 and 34, and 50 into 16, 16 and 18. So 83 hammers finish
    /// two buildings (66) and leave 17 of 34 in the third, and 149 leave 49 - 32 = 17 of 18. Of 170
    /// only 150 can be used, and 20 keep waiting.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 0, 0)]
    [InlineData(32, 0, 0, 32 / 33f, 0)]
    [InlineData(33, 0, 1, 0, 0)]
    [InlineData(83, 0, 2, 17 / 34f, 0)] // the last building costs what rounding has left
    [InlineData(100, 1, 0, 0, 0)]
    [InlineData(149, 1, 2, 17 / 18f, 0)]
    [InlineData(170, 2, 0, 1, 20)]
    public void Hammers_that_wait_at_a_start_are_built_in(int hammers, int complete, int building, float progress, int left)
    {
        using var host = Start(hammers);
        Assert.Equal(complete, Islands.GetCompleteIslandId().Count);
        Assert.Equal(left, Waiting);
        if (complete == 2)
            Assert.True(Islands.IsAllIslandComplete());
        else
            Assert.Equal((building, progress), (Islands.GetCurBuildingIndex(), Islands.GetCurBuildingProcess()));
    }

    [Fact]
    public void Whenever_the_game_is_killed_each_hammer_is_built_in_or_waits()
    {
        var random = new Random(3);
        int earned = 0;
        for (int run = 0; run < 20; run++)
        {
            using var host = Start();
            // The start has built in what the run before left waiting, so setting a new count
            // below overwrites nothing.
            Assert.Equal((earned, 0), (BuiltIn, Waiting));
            int hammers = random.Next(1, 12);
            earned += hammers;
            HammerCoinManager.Instance.SetWaitBuildCollectionCount(hammers);
            Islands.ShowIslandBuilder();
            for (int frames = random.Next(0, 200); frames > 0; frames--)
            {
                host.Step();
                // False means that there is nothing more to build at present.
                if (!Islands.AddBuildingProcess())
                    break;
            }
            // However many frames were played, each hammer is on one side or the other.
            Assert.Equal(earned, BuiltIn + Waiting);
        }
        using var last = Start();
        // With this seed the twenty runs earn at least 100 but fewer than 150, enough for just one
        // island.
        Assert.Single(Islands.GetCompleteIslandId());
    }

    [Fact]
    public void The_last_island_is_celebrated_before_the_home_page_comes()
    {
        // 140 leaves the last island 10 short. Of the 25 that follow, 15 must remain.
        using var host = Start(140);
        var events = new List<string>();
        Action? endFeast = null;
        // The end of the feast is kept and not called, so the test can see that the builder and
        // the home page wait for it.
        host.Events.Subscribe<IslandBuildCompleteEvent>((_, feast) => endFeast = feast.CallBack);
        host.Events.Subscribe<HideIslandBuilderEvent>((_, _) => events.Add("builder closed"));
        host.Events.Subscribe<ShowHomePageEvent>((_, _) => events.Add("home"));
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(25);
        Build(host);
        Assert.Empty(events);
        Assert.NotNull(endFeast);
        endFeast();
        host.Step();
        Assert.Equal(["builder closed", "home"], events);
        Assert.Equal("Coming Soon", Islands.GetIslandName());
        Assert.Equal(15, Waiting);
    }

    [Fact]
    public void An_island_that_an_update_adds_begins_empty()
    {
        using (Start(150))
            Assert.True(Islands.IsAllIslandComplete());
        // The settings change between two runs, as an update would change them. The finished
        // islands must stay finished and the third start from nothing.
        WriteIslands(3);
        using var next = Start();
        Assert.Equal(("Island 2", 0, 0f), (Islands.GetIslandName(), Islands.GetCurBuildingIndex(), Islands.GetCurIslandProgress()));
    }

    /// <summary>An island that was begun when a star brought 10 hammers, with some of them still in hand.</summary>
    [Theory]
    [InlineData(1, 10)]
    [InlineData(9, 10)]
    [InlineData(34, 7)]
    [InlineData(83, 2)]
    [InlineData(131, 2)] // of the second one
    public void When_a_star_brings_fewer_hammers_an_island_takes_no_more_stars(int hammers, int stars)
    {
        using (var host = Start(1))
        {
            const string key = "JourneyThemeBuildingData_JourneyThemeBuildingData";
            host.Step();
            string saved = host.Store.Get(key, "");
            // Makes sure that the field is there, or the replacement below would change nothing
            // and the test would prove nothing.
            Assert.Contains(",\"HammersPerStar\":10", saved);
            host.Store.Set(key, saved.Replace(",\"HammersPerStar\":10", "")); // which early versions did not write
            // One hammer is already built in by the first start, so this brings the total to the
            // wanted number.
            HammerCoinManager.Instance.SetWaitBuildCollectionCount(hammers - 1);
        }
        int complete = hammers / 100;
        // The stars in the table are those still needed at 10 hammers each, rounded up: 34 of 100
        // leave 66, which is 7 stars. At 4 hammers a star the same 7 must do, though they bring
        // only 28.
        using (Start(hammersPerStar: 4))
            Assert.Equal(complete, Islands.GetCompleteIslandId().Count);
        using (Start((stars - 2) * 4, hammersPerStar: 4)) // what is rounded is rounded for the player
            Assert.Equal(complete, Islands.GetCompleteIslandId().Count);
        // The last two stars, 8 hammers, must finish the island that was still open one start
        // before.
        using (Start(2 * 4, hammersPerStar: 4))
            Assert.Equal(complete + 1, Islands.GetCompleteIslandId().Count);
    }

    [Fact]
    public void When_all_is_built_nothing_brings_hammers()
    {
        Assert.Equal((30, 50), EndRounds(149));
        // One more hammer makes 149 into 150 and completes both islands, after which neither a
        // round nor a level brings any.
        Assert.Equal((0, 0), EndRounds(1));

        (int OfRound, int OfLevel) EndRounds(int hammers)
        {
            using var host = Start(hammers);
            host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", "true");
            var coins = HammerCoinManager.Instance;
            coins.AddClassicCollectCount(3);
            coins.ClassicGameOver();
            // Three collected at 10 each give the 30 that wait, and they are read before the
            // reset.
            var brought = (Waiting, coins.GetHammerCountWhenJourneyOver(4));
            // Without this the 30 hammers of the first call would stay in the save and be built in
            // at the next start.
            coins.SetWaitBuildCollectionCount(0);
            return brought;
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("{")]
    [InlineData("""{"Islands": [{"IslandId": 0, "BuildingOrder": ["a"], "BuildingWeight": [0]}]}""")]
    public void Without_islands_the_game_goes_on_and_nothing_is_lost(string? settings)
    {
        // Builds 40 in while the islands are still there, so the later starts have progress to
        // lose.
        using (Start(40))
            Assert.Equal(40, BuiltIn);
        if (settings == null)
            File.Delete(Path.Combine(assets.Path, Settings));
        else
            assets.Write(Settings, settings);
        using (var host = Start(7))
        {
            bool goesOn = false;
            host.Events.Subscribe<StartNewGameEvent>((_, _) => goesOn = true);
            Islands.ShowIslandBuilder();
            host.Run(1);
            // ShowIslandBuilder has nothing to show, so it must pass on to a new game instead of
            // leaving the player waiting.
            Assert.True(goesOn);
            Assert.Equal("No Island", Islands.GetIslandName());
        }
        WriteIslands(2);
        using var next = Start();
        // The 40 built in and the 7 that waited without islands are both found again.
        Assert.Equal(47, BuiltIn);
    }

    [Fact]
    public void A_feast_that_a_change_of_mode_has_cut_short_does_not_stop_building()
    {
        using var host = Start(90);
        HammerCoinManager.Instance.SetWaitBuildCollectionCount(20);
        // The feast ends at once here, so building could go on straight away.
        host.Events.Subscribe<IslandBuildCompleteEvent>((_, feast) => feast.CallBack());
        Build(host, frames: 60);
        Assert.Single(Islands.GetCompleteIslandId());
        // Cancels what is still scheduled after the feast, as a change of mode does. The 10
        // hammers left over must still find their way into the second island.
        host.Timers.CancelAll();
        Build(host);
        Assert.Equal(0, Waiting);
    }

    private static int CostOf(int island) => island == 0 ? 100 : 50;

    /// <summary>
    /// Plays until nothing is left to build or the frames run out, so a builder that stalls ends in
    /// a failed assertion and not in an endless loop.
    /// </summary>
    private static void Build(HeadlessHost host, int frames = 600)
    {
        Islands.ShowIslandBuilder();
        while (frames-- > 0 && Islands.AddBuildingProcess())
            host.Step();
    }

    private void WriteIslands(int count) => assets.Write(Settings, $$"""{"Islands": [{{string.Join(',', Enumerable.Range(0, count).Select(static id =>
        $$"""{"IslandId": {{id}}, "IslandDisplayName": "Island {{id}}", "BuildingOrder": ["a", "b", "c"], "BuildingWeight": [1, 1, 1]}"""))}}]}""");

    /// <param name="hammers">Left by the last run.</param>
    private HeadlessHost Start(int hammers = 0, int hammersPerStar = 10)
    {
        var host = new HeadlessHost(new HostSetup { AssetFolder = assets.Path, DataFolder = saved.Path });
        // The costs are stars times hammers per star: 10 and 5 stars at 10 each give 100 and 50.
        // This has to be set before the managers start.
        host.Single<RemoteConfiguration>().Set(NavrelTopic.BUILD_TOPIC, "build_strategy", $$"""{"build_resource": [10, 5], "build_display_ratio": {{hammersPerStar}}}""");
        HammerCoinManager.Instance.Init();
        // With 0 the count in the save stays as it is, which lets a test go on from the last run.
        if (hammers > 0)
            HammerCoinManager.Instance.SetWaitBuildCollectionCount(hammers);
        Islands.Init();
        // Waiting hammers are built in during the start, so their count must be set by now.
        Islands.OnResourceLoaded();
        return host;
    }
}
