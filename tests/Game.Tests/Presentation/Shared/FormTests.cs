/*
 * Opens the game's forms and checks what they show, what their buttons do and when they go away:
 * settings, messages, the question about reports and the request for stars. Most tests lay a form
 * over a ClassicScreen, click, and then ask GameEntry.UI which forms are still open. The question
 * about reports instead starts the whole game on a bare host. Open and Rate prepare settings forms
 * and the rating record. Where saved values matter, a manager is disposed or initialised again, so
 * that the next read comes from storage.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Presentation.Shared;

public class FormTests
{
    /// <summary>
    /// The height follows the buttons: 540 with neither, 733 with replay, 960 with replay and home.
    /// The way home needs both a classic round and a home page that is switched on.
    /// </summary>
    [Theory]
    [InlineData(OnSettingClickPage.HomePage, false, 540, false, false)]
    [InlineData(OnSettingClickPage.Classic, false, 733, true, false)]
    [InlineData(OnSettingClickPage.Classic, true, 960, true, true)]
    public void The_settings_show_what_leads_somewhere_at_each_opening(OnSettingClickPage page, bool hasHomePage, float height, bool hasReplay, bool hasHome)
    {
        using var screen = new ClassicScreen();
        // The first opening shows a classic round, so the case for the home page also proves that
        // the replay button and the height of last time are taken back.
        Open(screen, new SettingFormData(OnSettingClickPage.Classic)).Close(ignoreFade: true); // it is used again
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", $"{hasHomePage}");
        var form = Open(screen, new SettingFormData(page));
        Assert.Equal(height, form.BgTransform.Size.Y);
        Assert.Equal((hasReplay, hasHome), (form.Replay.Object.IsActiveInTree, form.HomeButton.Object.IsActiveInTree));
        Assert.False(form.VibrateSwitch.Object.IsActiveInTree || form.PrivacyBtn.Object.IsActiveInTree);
    }

    [Fact]
    public void Switches_act_at_once_and_are_saved()
    {
        using var screen = new ClassicScreen();
        var played = screen.Host.Sounds;
        bool musicChanged = false;
        GameEntry.Event.Subscribe<OnBGMusicMuteStateChanged>((_, _) => musicChanged = true);
        var form = Open(screen, new SettingFormData(OnSettingClickPage.Classic));
        // The form has to have settled, because the clicks below go to positions on the screen and
        // not to the buttons themselves.
        screen.Host.Run(0.5f);

        // Forgets the sounds of the opening, so that the list holds only those of the clicks.
        played.Clear();
        screen.Host.Click(form.MusicSwitch.Object.ToWorld(default));
        Assert.Equal(["audio_buttonClick"], played);
        screen.Host.Click(form.SoundSwitch.Object.ToWorld(default));
        // Sound is off by now. Neither the click that switched it off nor this call may add to the
        // one sound that the music switch made.
        AudioManager.Instance.PlayGoodAudio();
        Assert.Equal(["audio_buttonClick"], played);
        Assert.True(musicChanged);
        GameSetting.Dispose(); // the next to ask reads them anew
        // Mute is the opposite of its switch: the sound switch is off, so Mute is true, while
        // BgMusic is false like its switch.
        Assert.Equal((false, true), (GameSetting.Instance.BgMusic, GameSetting.Instance.Mute));

        form.CloseButton.Click();
        form = Open(screen, new SettingFormData(OnSettingClickPage.Classic));
        Assert.Equal((false, false), (form.MusicSwitch.IsOn, form.SoundSwitch.IsOn));
    }

    [Fact]
    public void Replay_begins_one_new_round()
    {
        using var screen = new ClassicScreen();
        int replays = 0;
        GameEntry.Event.Subscribe<GameReplayEvent>((_, _) => replays++);
        var form = Open(screen, new SettingFormData(OnSettingClickPage.Classic));
        form.Replay.Click();
        // A second click before the next step, as by an impatient finger, must not begin a second
        // round.
        form.Replay.Click();
        screen.Host.Step();
        Assert.Equal(1, replays);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
    }

    [Fact]
    public void Nobody_gets_home_from_settings_that_he_opened_just_before_the_round_got_stuck()
    {
        // One single cell is all the tray holds, so placing it uses the tray up and a new one is
        // due.
        using var screen = new ClassicScreen(Boards.NearlyFull, [1, 0, 0]);
        screen.Place(0, 7, 7);
        for (int slot = 0; slot < GameConfig.DepthCount; slot++)
            screen.Data.GetBottomBlocks()[slot] = BlockGroupData.Create(slot, 13, -1, -1, 0); // the tray that is about to come
        // Opened after the last drop but before the round is found to be stuck. Within 0.2 s the
        // form has to be gone, so that its home button cannot lead out of a round that is ending.
        Open(screen, new SettingFormData(OnSettingClickPage.Classic));
        screen.Host.Run(0.2f);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
    }

    [Fact]
    public void The_game_goes_on_while_the_picture_of_a_closed_form_fades()
    {
        using var screen = new ClassicScreen();
        Open(screen, new SettingFormData(OnSettingClickPage.Classic)).CloseButton.Click();
        // Finding the title shows that the picture is still there, although the form counts as
        // closed. The press below goes through it to the group in the tray.
        Assert.Equal("Settings", screen.Find("ColorSettingForm(Clone)").Find("title")!.Get<Label>().Text);
        screen.Press(ClassicScreen.Slot(0));
        Assert.True(screen.UI.IsDownTarget);
        screen.Host.Run(0.15f);
        Assert.Null(screen.Host.Root.Find("ColorSettingForm(Clone)"));
    }

    /// <summary>
    /// Three presses of Escape, three outcomes. The form on top refuses and also shields the
    /// settings beneath it; once it is gone the settings close; with nothing open the press does
    /// nothing and must not throw.
    /// </summary>
    [Fact]
    public void Escape_closes_the_uppermost_form_and_only_one_that_can_be_closed()
    {
        using var screen = new ClassicScreen();
        Open(screen, new SettingFormData(OnSettingClickPage.Classic));
        GameEntry.UI.OpenUIForm(UIFormId.GDPRForm); // wants an answer
        screen.Host.Run(0.5f);
        Escape();
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
        GameEntry.UI.CloseUIForm(UIFormId.GDPRForm);
        Escape();
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
        Escape(); // nothing is open

        void Escape()
        {
            screen.Host.Pointers.Escape();
            screen.Host.Step();
        }
    }

    /// <summary>
    /// Counted from the second message, touches are blocked at 0.5 s and free at 0.7 s, the text is
    /// still fully visible at 3 s, and the form is gone at 4.5 s. The time of the first message
    /// must not shorten this.
    /// </summary>
    [Fact]
    public void A_message_lets_touches_through_soon_and_closes_once_it_can_have_been_read()
    {
        using var screen = new ClassicScreen();
        GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "Hello");
        screen.Host.Run(0.5f);
        GameEntry.UI.OpenUIForm(UIFormId.MsgTip, "Your progress cannot be saved");
        screen.Host.Run(0.5f);
        var form = Assert.Single(screen.Host.Root.AllBelow<MsgTipForm>()); // not one over the other
        Assert.True(form.DisableClick.Active);
        screen.Host.Run(0.2f);
        Assert.False(form.DisableClick.Active);
        screen.Host.Run(2.3f);
        Assert.Equal(("Your progress cannot be saved", 1), (form.ContextText.Text, form.Message.Alpha));
        screen.Host.Run(1.5f);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.MsgTip));
    }

    /// <summary>
    /// The words are names of objects to click, one after the other, so refusing takes two clicks:
    /// "more", then "no".
    /// </summary>
    [Theory]
    [InlineData("yes", true)]
    [InlineData("more no", false)]
    public void Either_answer_about_reports_begins_the_game(string clicks, bool expected)
    {
        using var host = new HeadlessHost(LumaretGame.Setup);
        host.Single<RemoteConfiguration>().Set("Application.Receivers.Reports", "https://localhost:1");
        LumaretGame.Start(host);
        host.Run(1);
        // After a whole second the game still waits here, as nobody has answered. Both answers
        // lead on to the guidance, and only the stored consent differs.
        Assert.IsType<ProcedureEnterGame>(host.Procedures.Current);
        foreach (string button in clicks.Split(' '))
            host.Click(host.Root.Find(button)!.ToWorld(default));
        host.Run(0.5f);
        Assert.IsType<ProcedureGuidanceGame>(host.Procedures.Current);
        Assert.Equal(expected, PlatformBridge.GetGranted());
    }

    /// <summary>
    /// Fifteen rounds would leave room for further offers at 11 and 14; the limit of three stops
    /// them.
    /// </summary>
    [Fact]
    public void The_player_is_asked_for_stars_after_three_rounds_three_times_at_most()
    {
        using var screen = new ClassicScreen();
        var rate = Rate(screen, most: 3);
        var offers = new List<int>();
        for (int round = 1; round <= 15; round++)
        {
            bool goesOn = false;
            rate.AddRateCount();
            // The callback runs at once when there is nothing to ask. Otherwise it is held back
            // until the form closes, which is how the loop tells a round with an offer from one
            // without.
            rate.OnGameStart(() => goesOn = true);
            screen.Host.Step();
            if (goesOn)
                continue;
            offers.Add(round);
            GameEntry.UI.CloseUIForm(UIFormId.RatePopupForm);
            Assert.True(goesOn);
        }
        Assert.Equal([2, 5, 8], offers); // a new record counts one round already
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void Stars_are_given_once_and_fewer_than_five_are_thanked_for(int stars, bool isThanked)
    {
        using var screen = new ClassicScreen();
        var rate = Rate(screen, most: 9);
        // Two rounds on top of the one that a new record counts make the three that bring the form
        // up.
        rate.AddRateCount();
        rate.AddRateCount();
        rate.OnGameStart();
        screen.Host.Step();
        var form = (RatePopupForm)GameEntry.UI.GetUIForm(UIFormId.RatePopupForm)!;
        // The button to send appears only after a star has been chosen.
        Assert.False(form.RateButton.Object.Active);
        form.StarButtons[stars - 1].Click();
        form.RateButton.Click();
        screen.Host.Run(0.5f);
        Assert.Equal(isThanked, GameEntry.UI.HasUIForm(UIFormId.MsgTip));

        // Nine more rounds, with up to nine offers allowed, would bring the form again if no stars
        // had been given. The callback now has to run at once, without even a step.
        for (int round = 0; round < 9; round++)
            rate.AddRateCount();
        bool goesOn = false;
        rate.OnGameStart(() => goesOn = true);
        Assert.True(goesOn);
    }

    /// <summary>
    /// The old record, with 4 stars, lies in the store of another manager. The first Init takes it
    /// over and deletes it there; the second must find nothing to move, or the 4 would overwrite
    /// the 5 chosen in between.
    /// </summary>
    [Fact]
    public void An_old_record_of_ratings_moves_once_and_leaves_its_neighbours_alone()
    {
        using var screen = new ClassicScreen();
        SecondChanceManager.Instance.SaveData("Other", 7);
        SecondChanceManager.Instance.SaveData("RateData", new RateData { RateUsStar = 4 });
        RateManager.Instance.Init();
        RateManager.Instance.SelectStar(5);
        RateManager.Instance.Init();
        Assert.Equal(5, RateManager.Instance.GetData("RateData", new RateData()).RateUsStar);
        Assert.False(SecondChanceManager.Instance.HasKey("RateData"));
        // A new instance knows only what was saved. That it can still clear "Other" shows that
        // moving RateData out did not drop the neighbour from the saved list of keys.
        SecondChanceManager.Dispose();
        SecondChanceManager.Instance.ClearData([]); // finds by its list what belongs to it
        Assert.False(SecondChanceManager.Instance.HasKey("Other"));
    }

    /// <summary>
    /// The step comes before the lookup, so a caller gets a form that has had a frame and can be
    /// clicked. The data decides which page the settings believe they were opened from.
    /// </summary>
    private static SettingForm Open(ClassicScreen screen, SettingFormData data)
    {
        GameEntry.UI.OpenUIForm(UIFormId.ColorSettingForm, data);
        screen.Host.Step();
        return (SettingForm)GameEntry.UI.GetUIForm(UIFormId.ColorSettingForm)!;
    }

    /// <summary>
    /// The limit is set before Init, so that the record starts under it.
    /// </summary>
    private static RateManager Rate(ClassicScreen screen, int most)
    {
        screen.Host.Single<RemoteConfiguration>().Set("Application.Rate.count", $"{most}");
        RateManager.Instance.Init();
        return RateManager.Instance;
    }
}
