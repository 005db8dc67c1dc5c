/*
 * Starts the whole game without a window and checks which procedure, scenes, forms and saved
 * values come of it. Most tests write files into a temporary folder, start a host on it with Start
 * or StartExperienced, and drive it by events, clicks and pauses. Tests that need a second start
 * dispose the first host and start another on the same folder. Frames are advanced with Run and
 * Step, while the date comes from a clock that the tests move by hand.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Startup;

public sealed class StartTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly ReadingClock clock = new();

    private string StoreFile => Path.Combine(folder.Path, Host.StoreFile);

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_new_player_begins_with_the_tutorial()
    {
        using var host = Start();
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        Assert.Equal(GameMode.Common, GameEntry.GameMode);
        Assert.Equal(["LoadingScene", "Color2Scene"], host.Scenes.Loaded);
    }

    [Fact]
    public void A_device_that_can_vibrate_does_so_before_the_first_round()
    {
        // The settings are read at the start, so the file has to be there before the host is.
        folder.Write("remote.json", """{"keys": {"Application.Vibration.IsThere": true}}""");
        using var host = Start();
        GameSetting.Instance.VibratorSwitch = host.Single<ReportLog>().IsKept = true;
        // A fired event waits for the next frame, hence the step before the reports are taken.
        host.Events.Fire(this, VibrationEvent.Create(VibrationTypeEnum.PickBlock));
        host.Step();
        Assert.Contains(host.Single<ReportLog>().Take(), static report => report.Kind == ReportKind.Haptics);
    }

    [Fact]
    public void A_damaged_store_is_kept_aside_and_the_game_begins()
    {
        File.WriteAllText(StoreFile, "{ half a fi");
        using var host = Start();
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        // The text is kept unchanged under a new name, so the game can write a fresh store without
        // destroying what was there.
        Assert.Equal("{ half a fi", File.ReadAllText(StoreFile + ".broken1"));
    }

    [Fact]
    public void A_player_who_refuses_can_play_and_is_not_asked_again()
    {
        // With a receiver for reports set, the start stops at the question of consent. The first
        // test has none and goes straight to the tutorial.
        folder.Write("remote.json", """{"keys": {"Application.Receivers.Reports": "https://localhost:1"}}""");
        using (var host = Start())
        {
            // The refusal takes two clicks, and the game has to be waiting in the same procedure
            // before both of them.
            foreach (string button in new[] { "more", "no" })
            {
                Assert.IsType<ProcedureEnterGame>(host.Procedures.Current);
                host.Click(host.Root.Find("GDPRForm")!.Find(button)!.ToWorld(default));
            }
            host.Run(0.5f);
            Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        }
        // Starts on the same folder, where the first host left the answer when it was disposed.
        using var next = Start();
        Assert.IsType<ProcedureGuidanceGame>(next.Procedures.Current);
        Assert.False(PlatformBridge.GetGranted());
    }

    [Fact]
    public void Without_a_folder_to_write_to_the_game_begins_and_says_that_it_forgets()
    {
        string blocked = folder.Write("file", ""); // no folder can be made below a file
        using var host = Start(LumaretGame.Setup with { DataFolder = Path.Combine(blocked, "data") });
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        Assert.Contains("cannot be saved", ((MsgTipForm)GameEntry.UI.GetUIForm(UIFormId.MsgTip)!).ContextText.Text);
        // Turning away saves the round, which is impossible here. The test passes if that does not
        // throw.
        host.Pause(true);
    }

    [Fact]
    public async Task Each_time_that_progress_cannot_be_saved_the_player_hears_of_it()
    {
        using var host = Start();
        // A folder with the name of the file that is written first makes the save fail until it is
        // deleted.
        string obstacle = StoreFile + ".new";
        // The second pass shows that a successful save in between makes the next failure worth
        // telling again.
        for (int time = 0; time < 2; time++)
        {
            Directory.CreateDirectory(obstacle);
            await Save();
            Assert.True(GameEntry.UI.HasUIForm(UIFormId.MsgTip));
            Directory.Delete(obstacle);
            await Save();
            host.Run(5);
            Assert.False(GameEntry.UI.HasUIForm(UIFormId.MsgTip));
        }

        // Waits for a write that may still be running, then makes a change so that there is
        // something to save. The step starts from the request, the second wait brings its outcome,
        // and the last frames let the notice open.
        async Task Save()
        {
            await host.Store.Writing;
            host.Store.Set("played", host.Store.Get("played", 0) + 1);
            host.Store.FlushSoon();
            host.Step();
            await host.Store.Writing;
            host.Run(0.1f);
        }
    }

    [Fact]
    public void Missing_tables_and_unreadable_settings_do_not_keep_the_game_from_beginning()
    {
        string assets = CopyAssetsWithout("Setting.txt", "EffectResource.txt");
        // Spoils the copy in the temporary folder. The game's own assets stay as they are.
        File.WriteAllText(Path.Combine(assets, "config", "remote.json"), "{ half a fi");
        using var host = Start(LumaretGame.Setup with { AssetFolder = assets });
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
    }

    /// <summary>
    /// Null stands for no file at all. The others are broken JSON, JSON without levels, and a level
    /// that can be parsed but not played.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("{ half a fi")]
    [InlineData("{}")]
    [InlineData("""{"levelData": [{"AllData": [[0, 13, 1]], "TouchBlockData": [], "GuideType": 0}]}""")]
    public void Without_a_file_that_can_be_used_the_tutorial_is_over(string? text)
    {
        // The name is matched as a part of the path, so this leaves out every file whose path
        // contains it.
        string assets = CopyAssetsWithout("MainGameGuidance");
        if (text != null)
            File.WriteAllText(Path.Combine(assets, "config", "MainGameGuidanceDataV2.json"), text);
        using var host = Start(LumaretGame.Setup with { AssetFolder = assets });
        host.Run(1);
        Assert.IsType<ProcedureGameMain>(host.Procedures.Current);
    }

    [Fact]
    public void An_installation_without_the_table_of_forms_says_so()
    {
        // Builds the host itself, because the exception comes out of LumaretGame.Start, which the
        // helper would call before the test could catch it.
        using var host = new HeadlessHost(LumaretGame.Setup with { AssetFolder = CopyAssetsWithout("UIForm.txt") });
        Assert.Contains("UIForm", Assert.Throws<FileNotFoundException>(() => LumaretGame.Start(host)).Message);
    }

    [Fact]
    public void Whatever_fails_at_the_start_the_home_page_opens()
    {
        Exception? fault;
        int asked = 0;
        do
        {
            // Written anew for each pass, since the host before it has saved over the file. This
            // player is past the tutorial and has the journey open, which leads to the home page.
            folder.Write(Host.StoreFile, """{"GameData_PlayerData": "{\"GuideLevel\":200}", "GlobalPlayerData_GlobalPlayerDataClass": "{\"IsJourneyOpen\":true}"}""");
            // In pass n the clock fails at the n-th question, so each pass breaks the start at a
            // later place.
            var failing = new FailingClock { UntilFault = ++asked };
            using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Clock = failing });
            LumaretGame.Start(host);
            fault = null;
            // The frames go on after a fault, and the latest one is remembered. An exception from
            // the constructor or from Start is not caught here and would fail the test.
            for (int frame = 0; frame < 60; frame++)
                fault = Record.Exception(() => host.Step()) ?? fault;
            failing.UntilFault = 0; // the end is another matter
            // A missing object gives null, which equals neither true nor false, so both have to
            // exist: the home page visible and the loading screen hidden.
            Assert.True(host.Root.Find("home_stage")?.IsActiveInTree == true && host.Root.Find("loading")?.IsActiveInTree == false, fault?.ToString());
        }
        while (fault != null); // else no step has asked so often
        // Guards against a loop that ended early, for example because a fault was swallowed and
        // looked like a pass without one.
        Assert.True(asked > 10);
    }

    [Theory]
    [InlineData(new[] { GameMode.Journey, GameMode.Journey }, GameMode.Journey, typeof(ProcedureRazazorArov))]
    [InlineData(new[] { GameMode.Journey, GameMode.Common }, GameMode.Common, typeof(ProcedureGameMain))]
    [InlineData(new[] { GameMode.Editor }, GameMode.Common, typeof(ProcedureGameMain))]
    public void The_last_wish_for_another_mode_counts_and_one_without_a_scene_does_not(GameMode[] wishes, GameMode expected, Type procedure)
    {
        using var host = StartExperienced();
        // All wishes are fired before a frame passes, so they meet in the same one.
        foreach (var wish in wishes)
            host.Events.Fire(this, GameModeChangeEvent.Create(wish));
        host.Run(0.5f);
        Assert.Equal(expected, GameEntry.GameMode);
        Assert.IsType(procedure, host.Procedures.Current);
        // After Journey and then Common, the journey's scene is not among the loaded ones.
        Assert.Equal(["LoadingScene", ProcedureChangeGameMode.GetSceneName(expected)!], host.Scenes.Loaded);
    }

    [Fact]
    public void A_change_of_mode_ends_timers_views_and_forms_and_leaves_other_waits_alone()
    {
        using var host = StartExperienced();
        host.Run(1);
        var heard = new List<string>();
        // Three ways to wait: the timer belongs to the mode and must not be heard, while the delay
        // and the wait for a condition must outlive the change.
        host.Timers.Register(0.1f, () => heard.Add("timer"));
        CustomUpdate.Add(0.1f, () => heard.Add("delay"));
        CoroutineHelper.WaitUntil(() => host.Procedures.Current is ProcedureRazazorArov, () => heard.Add(string.Join(' ', host.Scenes.Loaded)));
        var group = GameUIController.Required.BottomUIController.GetBlockGroups()[0]!;
        // The id is remembered as a number because the group object itself can be used again under
        // another id.
        int id = group.Id;
        host.Forms.OpenUIForm(UIFormId.ColorSettingForm);
        host.Step();
        Assert.True(host.Forms.HasUIForm(UIFormId.ColorSettingForm));

        host.Events.Fire(this, GameModeChangeEvent.Create(GameMode.Journey));
        host.Run(0.5f);
        // The condition is met as soon as the new procedure runs, with its scene already loaded,
        // and so comes before the delay.
        Assert.Equal(["LoadingScene JourneyTempScene", "delay"], heard);
        Assert.False(host.Forms.HasUIForm(UIFormId.ColorSettingForm));
        Assert.NotEqual(id, group.Id); // it may already serve the other mode
    }

    [Fact]
    public void A_session_is_counted_when_the_last_was_long_enough_ago()
    {
        using var host = Start();
        // The time adds up over the pauses: after 0 and 121.999 seconds the count is still 1, and
        // 0.001 more makes 122 and the second session. Another 60 are too few, and 3600 more make
        // the third.
        int[] counts = [.. new[] { 0, 121.999, 0.001, 60, 3600 }.Select(seconds =>
        {
            clock.Now += TimeSpan.FromSeconds(seconds);
            host.Pause(true);
            host.Pause(false);
            host.Step();
            return host.Store.Get("session_count", 0);
        })];
        Assert.Equal([1, 1, 2, 2, 3], counts);
    }

    [Fact]
    public void Turning_away_writes_the_round_and_coming_back_is_told()
    {
        using var host = StartExperienced();
        host.Single<ReportLog>().IsKept = true;
        host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.PutBlockCount = 7;
        host.Pause(true);
        // The file is read right after the pause, so the round must be on disk when Pause returns.
        // It is JSON inside a JSON string, which is why the quotes carry a backslash.
        Assert.Contains("\\\"PutBlockCount\\\":7", File.ReadAllText(StoreFile));
        clock.Now += TimeSpan.FromMinutes(1);
        host.Pause(false);
        host.Step();
        var reports = host.Single<ReportLog>().Take();
        Assert.Contains(reports, r => r.Name == "warmstart");
        // The minute that the clock moved between the two pauses is told in seconds, as a double.
        Assert.Equal(60.0, Assert.IsType<Dictionary<string, object>>(reports.Single(r => r.Name == "HotStart").Value)["OfflineTimeInterval"]);
    }

    [Fact]
    public void The_end_of_a_round_leads_to_the_next()
    {
        // A chequered board has no two free cells side by side, so after the single block is
        // placed nothing else in the tray has room and the round ends.
        using var screen = new ClassicScreen("1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1/1.1.1.1./.1.1.1.1", [1, 13, 13]);
        screen.Place(0, 1, 7); // the squares fit nowhere
        screen.Host.Run(6);
        var form = screen.Find("CollectionGameOverForm");
        // The round began with 100 points and the one placed block adds 1.
        Assert.Equal("101", form.Find("newBestScore")!.Get<Label>().Text);
        screen.Host.Click(form.Find("continue")!.ToWorld(default));
        screen.Host.Run(1);
        var hand = new ClassicHand(screen.Host);
        hand.EnterClassic(); // over the home page, which points at the journey
        Assert.Equal(0, screen.Data.ScoreData.CurScore);
        Assert.True(hand.Play());
        Assert.True(screen.Data.ScoreData.CurScore > 0);
    }

    [Theory]
    [InlineData(0, false)] // the window is closed right after a placement
    [InlineData(3, true)] // the process is killed
    public async Task The_next_start_goes_on_with_the_last_placement(float secondsLater, bool isKilled)
    {
        string before;
        string survived = Path.Combine(folder.Path, "survived.json");
        // Leaving this block disposes the host, which is the orderly end that the first case
        // tests.
        using (var host = StartExperienced())
        {
            host.Run(1.5f);
            var data = host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
            Assert.True(new ClassicHand(host).Play());
            before = Draw(data);
            host.Run(secondsLater);
            // Run advances the frames and not the clock, so the clock is moved by the same time.
            clock.Pass(TimeSpan.FromSeconds(secondsLater));
            if (isKilled)
            {
                await host.Store.Writing; // these seconds pass faster than a disk writes
                // The step may start another write after the one just awaited, so that is awaited
                // as well.
                host.Step();
                await host.Store.Writing;
                // Copied while the host is still alive, because disposing it would save once more.
                File.Copy(StoreFile, survived);
            }
        }
        // Puts back the file as it was at the kill, over what the orderly end has written since.
        if (isKilled)
            File.Copy(survived, StoreFile, overwrite: true);
        using var next = Start();
        Assert.Equal(before, Draw(next.Procedures.GetProcedure<ProcedureGameMain>().GetGameData()));
    }

    /// <summary>Many steps ask it for the date, and one of them gets no answer.</summary>
    private sealed class FailingClock : TimeProvider
    {
        /// <summary>
        /// The number of the question that fails, counted from now: 1 fails the next one. From 0
        /// the count runs into the negative and no question fails.
        /// </summary>
        public int UntilFault { get; set; }

        public override DateTimeOffset GetUtcNow() => --UntilFault == 0 ? throw new InvalidOperationException("Nobody knows the date.") : DateTimeOffset.UnixEpoch;
    }

    /// <summary>
    /// Puts board, tray and score into one string, so that two rounds can be compared at once. An
    /// empty slot is written as 0.
    /// </summary>
    private static string Draw(GameData data) =>
        $"{data.BasicData.Mask} {string.Join(',', data.GetBottomBlocks().Select(group => group?.ShapeId ?? 0))} {data.ScoreData.CurScore}";

    /// <summary>
    /// Copies the game's assets into the test's folder and returns the path of the copy, for use as
    /// AssetFolder.
    /// </summary>
    private string CopyAssetsWithout(params string[] names)
    {
        foreach (string file in Directory.EnumerateFiles(LumaretGame.Setup.AssetFolder, "*", SearchOption.AllDirectories))
            if (!names.Any(file.Contains))
                folder.Write(Path.Combine("Assets", Path.GetRelativePath(LumaretGame.Setup.AssetFolder, file)), File.ReadAllText(file));
        return Path.Combine(folder.Path, "Assets");
    }

    /// <summary>A game whose player has done the tutorial.</summary>
    private HeadlessHost StartExperienced()
    {
        var host = Start(isExperienced: true);
        new ClassicHand(host).EnterClassic();
        return host;
    }

    /// <summary>
    /// A data folder named in the setup is kept, otherwise the test's own is used, so that several
    /// starts in one test share a store. Clock and seed are replaced in either case. The caller
    /// disposes the host.
    /// </summary>
    private HeadlessHost Start(HostSetup? setup = null, bool isExperienced = false)
    {
        var host = new HeadlessHost((setup ?? LumaretGame.Setup) with { DataFolder = setup?.DataFolder ?? folder.Path, Clock = clock, Seed = 3 });
        LumaretGame.Start(host);
        if (isExperienced) // said before the first frame, which may lead into the tutorial
            host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData().PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        // Long enough for loading to end and the first procedure of play, or the question of
        // consent, to be reached.
        host.Run(0.6f);
        return host;
    }
}
