/*
 * Plays the way of a gift box on a headless classic screen. ClearStars completes a row with stars;
 * CollectionManager counts them, saves the filled box and opens its form after a delay; a click on
 * the form pays the boosters into the inventory. The tests disturb this way at different points:
 * by a restart, another mode, the end of a round, a second box or a missing video. Data is saved
 * in one folder for each test, so a new screen or manager on it sees what a restarted game would
 * see.
 */
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

/// <summary>Stars fill a gift box, and its boosters become the player's, whatever happens on the way.</summary>
public sealed class GiftBoxTests : IDisposable
{
    /// <summary>
    /// Counted from the filled box to the moment when its buttons can be clicked, from the choice
    /// to the paid boosters, and for a whole video. Longer animations in the game need longer times
    /// here.
    /// </summary>
    private const float SecondsUntilChoice = 3.2f, SecondsUntilPaid = 1.2f, SecondsOfVideo = 7;

    /// <summary>
    /// Belongs to the test and not to the screen, so the saved data outlives a screen that is
    /// replaced by another.
    /// </summary>
    private readonly TemporaryFolder folder = new();
    private ClassicScreen screen;

    public GiftBoxTests()
    {
        screen = new ClassicScreen("", [1, 4, 4], dataFolder: folder.Path);
        Manager.OnNewRound();
        // Set after the round has begun, in place of the box from the settings: 5 stars fill it,
        // and it holds 2 boosters. Most numbers in the tests follow from this and from the 1
        // booster at hand.
        Manager.CollectionData.RewardSetting = new(5, (int)BoosterType.Rotate, 2);
        (Boosters.count, Boosters.GuidanceComplete) = (1, true);
        // Saved at once, because some tests read the count from the saved data and not from the
        // running game.
        Boosters.SaveData();
    }

    private static CollectionManager Manager => CollectionManager.Instance;

    private static BoosterDataBase Boosters => BoosterModuleManager.Instance.GetBoosterData(BoosterType.Rotate)!;

    private static bool IsBoxOpen => GameEntry.UI.HasUIForm(UIFormId.FreeBonus);

    public void Dispose()
    {
        // The screen goes first, as its host works with files in the folder.
        screen.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void Collected_stars_fly_to_the_bar_and_fill_it_once()
    {
        ClearStars(3);
        screen.Host.Run(0.1f);
        Assert.Equal(3, screen.Find("gift_stars").Children.Count);
        // The stars are still in the air. The bar grows on their arrival, to 3 of 5, which is 0.6.
        Assert.Equal(0, screen.Find("gift_progress").Get<DoubleImageAddSlider>().Value);
        screen.Host.Run(2);
        Assert.Empty(screen.Find("gift_stars").Children);
        Assert.Equal(0.6f, screen.Find("gift_progress").Get<DoubleImageAddSlider>().Value);
        Assert.Equal(3, HammerCoinManager.Instance.GetRoundCollectedCount());
        Assert.False(IsBoxOpen);

        // Switched off for a while, the bar comes back as it was.
        screen.Fire(CollectRewardInitEvent.Create(false, 0));
        Assert.False(screen.Find("gift_bar").Active);
        screen.Fire(CollectRewardInitEvent.Create(true, 0));
        ClearStars(1);
        screen.Host.Run(2);
        // One more star makes 4 of 5, so nothing was lost while the bar was hidden.
        Assert.Equal(0.8f, screen.Find("gift_progress").Get<DoubleImageAddSlider>().Value);
    }

    [Fact]
    public void Whenever_the_game_is_killed_the_boosters_are_paid_or_in_the_box()
    {
        // Five of the seven stars go into the box and two stay for the next.
        ClearStars(7);
        var seen = new List<(int Stars, int InBox, int Boosters)>();
        for (int frame = 0; frame < 60 * (SecondsUntilChoice + SecondsUntilPaid); frame++)
        {
            if (frame == (int)(60 * SecondsUntilChoice))
                Click("take");
            // Reads in each frame what a game killed right now would find at its next start.
            var saved = new CollectionManager();
            saved.Init();
            int boosters = new BoosterGroupData().RegisterBooster<RotateBoosterData>(new BoosterNvBase()).count;
            // The pattern gives the three numbers a name, and they are added only when they differ
            // from the last entry. The list thus holds the changes and not the frames.
            if ((saved.CollectionData.CollectedCount, saved.CollectionData.FilledBox?.RewardSetting.RewardNum ?? 0, boosters) is var now && (seen.Count == 0 || seen[^1] != now))
                seen.Add(now);
            screen.Host.Step();
        }
        // The 2 boosters move from the box to the inventory between two frames, 1 + 2 = 3. A state
        // with both or with neither would show up here as an entry of its own.
        Assert.Equal([(2, 2, 1), (2, 0, 3)], seen);
        Assert.False(IsBoxOpen);
        Assert.False(screen.Find("blocker").Active);
    }

    [Fact]
    public void A_box_that_was_left_unopened_comes_again_with_the_next_game()
    {
        ClearStars(5);
        screen.Host.Run(SecondsUntilChoice);
        screen.Dispose();
        // Not fresh, so this screen starts from the folder in which the box was left.
        screen = new ClassicScreen(dataFolder: folder.Path, isFresh: false);
        Click("settings"); // the box is on its way, and would lie over them
        screen.Host.Run(SecondsUntilChoice);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
        Click("take");
        // The second click must not pay again: 1 + 2 = 3, not 5.
        Click("take");
        screen.Host.Run(SecondsUntilPaid);
        Assert.Equal((3, false), (Boosters.count, IsBoxOpen));
        Assert.Equal(1, Manager.CollectionData.RewardBoxTimes);
    }

    [Fact]
    public void In_a_level_it_comes_after_the_banner_and_the_first_hint()
    {
        ClearStars(5);
        screen.Host.Run(SecondsUntilChoice);
        screen.Dispose();
        // Starts a level in place of the classic round, on the same saved data. This host is
        // disposed when the test method ends, before Dispose deletes the folder.
        using var host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path });
        LumaretGame.Start(host, new LevelProcedure(2));
        var shown = new HashSet<string>();
        for (int frame = 0; frame < 600; frame++)
        {
            host.Step();
            // Notes which forms are open in each frame. Two at the same time would make a new
            // entry with "over" in it, so the set proves that they come one after another.
            shown.Add(string.Join(" over ", host.Root.AllBelow<UGuiForm>().Select(static form => form.GetType().Name)));
            // Tries about every 1.7 seconds to close the form that is open, as a player would by a
            // tap beside it.
            if (frame % 100 == 99 && host.Shown("darkness") != null)
                host.ClickOn("darkness");
        }
        Assert.Equal(["", "JourneyLevelTipForm", "JourneyCollectionGuidanceForm", "CollectForm"], shown);
    }

    [Fact]
    public void A_box_on_its_way_when_the_player_goes_to_another_mode_comes_there()
    {
        ClearStars(5);
        // Leaves the classic mode before the box has opened, so it has to open over the level
        // instead.
        new ClassicHand(screen.Host).ReturnToLevel();
        screen.Host.Run(SecondsUntilChoice);
        Assert.True(IsBoxOpen);
    }

    [Fact]
    public void A_box_that_comes_as_the_player_returns_from_the_home_page_comes_once()
    {
        StyleManager.Instance.ChangeStyle(Look.Flare); // whose rounds take their time to begin
        screen.Host.Run(1);
        screen.Data.ScoreData.CurScore = 0;
        // Fills the box by hand, so that it is already on its way when the home page appears.
        Manager.CollectionData.CollectedCount = 5;
        Manager.TryToReward();
        screen.Fire(ShowHomePageEvent.Create());
        screen.Host.Run(1);
        Click("classic");
        for (int tries = 0; tries < 20; tries++)
        {
            screen.Host.Run(0.5f);
            if (IsBoxOpen)
                Click("take"); // at once, before another can come
        }
        // A box that came twice would have been taken twice in these ten seconds and would have
        // left 5 boosters.
        Assert.Equal((3, false), (Boosters.count, IsBoxOpen));
    }

    /// <summary>A group that was in the hand before goes back.</summary>
    [Fact]
    public void A_box_on_its_way_never_opens_over_the_end_of_a_round()
    {
        // Shape 13 is a square of three by three. Once the single cell lies at (7, 7) there is no
        // room for either square, and the round would be over.
        screen.Set(Boards.NearlyFull, [1, 13, 13]);
        screen.Fire(BlockGroupReGeneratorEvent.Create(screen.Data.GetBottomBlocks()));
        screen.Host.Run(0.4f);
        var place = screen.PointerFor(0, 7, 7); // then no square fits
        screen.Press(ClassicScreen.Slot(0));
        screen.Move(place);
        Manager.CollectionData.CollectedCount = 5;
        // The box starts while the group is still held. The release after it must not place the
        // group, or the round would end under the box.
        Manager.TryToReward();
        screen.Host.Run(0.1f);
        screen.Release(place);
        screen.Host.Run(SecondsUntilChoice);
        Assert.Equal(["CollectForm"], screen.Host.Root.AllBelow<UGuiForm>().Select(static form => form.GetType().Name));
    }

    [Fact]
    public void A_second_box_waits_for_the_first()
    {
        // The first box takes 4 of the 7 stars. The 3 that stay are just enough for the second,
        // which is set up after it.
        Manager.CollectionData.RewardSetting = new(4, (int)BoosterType.Rotate, 2);
        ClearStars(7);
        Manager.CollectionData.RewardSetting = new(3, (int)BoosterType.Rotate, 1);
        Manager.TryToReward(); // as after a revive
        // The stars are not taken while the first box is unpaid, so the second cannot replace it.
        Assert.Equal(3, Manager.CollectionData.CollectedCount);
        screen.Host.Run(SecondsUntilChoice);
        Click("take");
        screen.Host.Run(SecondsUntilPaid + SecondsUntilChoice);
        // Just the first box has been paid, 1 + 2 = 3, and the second is open with its booster
        // still inside.
        Assert.Equal((3, true), (Boosters.count, IsBoxOpen));
    }

    [Fact]
    public void A_box_that_cannot_open_is_kept_and_nobody_is_locked_out()
    {
        // Occupies the form with another box, so that the one filled below finds no place to open.
        GameEntry.UI.OpenUIForm(UIFormId.FreeBonus, new CollectFormData(new FilledBox(new(5, (int)BoosterType.Rotate, 1), NeedShowADButton: false)));
        Manager.CollectionData.CollectedCount = 5;
        Manager.TryToReward();
        screen.Host.Step();
        Assert.True(screen.Find("blocker").Active);
        screen.Host.Run(SecondsUntilChoice);
        // The blocker has to go even though no form came, or the player could click nothing any
        // more.
        Assert.False(screen.Find("blocker").Active);
        GameEntry.UI.CloseAll();
        Manager.TryToReward();
        screen.Host.Run(SecondsUntilChoice);
        Click("take");
        screen.Host.Run(SecondsUntilPaid);
        // The 2 boosters of the kept box have been paid, and not the 1 of the box that stood in
        // its way.
        Assert.Equal(3, Boosters.count);
    }

    [Theory]
    [InlineData(true, 8)] // the pointer stands in the middle
    [InlineData(false, 2)]
    public void A_video_multiplies_what_is_in_a_later_box(bool isWatched, int won)
    {
        // The very first box has just the button to take it; the dial and the video come with
        // later ones.
        Manager.CollectionData.IsFirstCollect = false;
        ClearStars(5);
        screen.Host.Run(SecondsUntilChoice);
        var pointer = screen.Find("slide").Get<Slider>();
        // Steps until the pointer stands where the 2 boosters become 8, and gives up after 200
        // frames so that a dial that stands still fails the test and does not hang it.
        for (int frame = 0; frame < 200 && screen.Find("gift_count").Get<Label>().Text != "x8"; frame++)
            screen.Host.Step();
        // The dial has seven slots, and the fourth, from 3/7 to 4/7, holds the greatest multiple:
        // 2 x 4 = 8.
        Assert.InRange(pointer.Value, 3 / 7f, 4 / 7f);
        Assert.Equal("COLLECT", screen.Find("cancel_text").Get<Label>().Text);
        Click(isWatched ? "video" : "cancel");
        screen.Host.Run(isWatched ? SecondsOfVideo : 0.3f);
        var saved = new CollectionManager(); // as after a restart
        saved.Init();
        // The chosen number is saved in the box before it is paid, so a restart at this point
        // still brings all 8.
        Assert.Equal(won, saved.CollectionData.FilledBox?.RewardSetting.RewardNum);
        screen.Host.Run(SecondsUntilPaid);
        Assert.Equal((1 + won, false), (Boosters.count, IsBoxOpen));
        Assert.Equal(isWatched ? 1 : 0, Manager.CollectionData.RoundShowRvCount);
    }

    [Fact]
    public void Without_a_video_the_pointer_goes_on()
    {
        Manager.CollectionData.IsFirstCollect = false;
        // With 0 here, leaving without a video brings nothing, and the button reads CANCEL where
        // it otherwise reads COLLECT.
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.BlockBooster, "collection_rv_rule", """{"reward_rotate_free_num": [0]}""");
        ClearStars(5);
        screen.Host.Run(SecondsUntilChoice);
        AppLovinMediationAdapter.Instance.Network = new NoAds();
        Click("video");
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.MsgTip));
        var pointer = screen.Find("slide").Get<Slider>();
        float before = pointer.Value;
        screen.Host.Run(0.3f);
        // The click on the video had to do with the pointer's place, so after a refusal it must be
        // seen to move again.
        Assert.NotEqual(before, pointer.Value);
        screen.Host.Run(4); // the message has gone
        Assert.Equal("CANCEL", screen.Find("cancel_text").Get<Label>().Text);
        Click("cancel");
        screen.Host.Run(0.5f);
        Assert.Equal((1, false), (Boosters.count, IsBoxOpen)); // this box gives nothing without one
        // A box that was declined is gone as well, and does not come back at the next start.
        Assert.Null(Manager.CollectionData.FilledBox);
    }

    [Fact]
    public void A_star_stays_on_a_group_that_is_turned()
    {
        var tray = screen.Data.GetBottomBlocks();
        // Shape 4 is a column of three cells, and the last of them becomes the star. The event
        // after it is needed because the tray was changed directly in the data.
        tray[1] = BlockGroupData.Create(1, 4, -1, -1, 0);
        tray[1]!.Blocks[2].BlockId = BlockIds.Star;
        screen.Fire(BlockGroupReGeneratorEvent.Create(tray));
        screen.Fire(JBoosterShowEvent.Create(BoosterModuleManager.Instance.GetAllBoosterData()));
        screen.Host.Run(0.4f);
        Click("booster_rotate");
        screen.Host.Click(ClassicScreen.Slot(1));
        screen.Host.Run(0.5f);
        new ClassicHand(screen.Host).Drop(1, new(2, 3));
        screen.Host.Run(0.3f);
        // The turned group lies in row 3 with three cells. They are sorted before the comparison,
        // so the star may be at either end, but it has to be there.
        Assert.Equal([0, 0, 0, 1, 1, BlockIds.Star], Enumerable.Range(0, 6).Select(x => screen.Data.GetChessBoard()[x, 3]).Order());
    }

    [Fact]
    public void A_booster_without_a_button_is_paid_all_the_same()
    {
        Manager.CollectionData.RewardSetting = new(5, (int)BoosterType.Magnet, 1);
        int won = 0;
        // There is no button whose count could be read, so the gain itself is caught.
        GameEntry.Event.Subscribe<BoosterGetEvent>((_, gain) => won += gain.GetCount);
        ClearStars(5);
        screen.Host.Run(SecondsUntilChoice);
        Click("take");
        screen.Host.Run(SecondsUntilPaid);
        Assert.Equal((1, false), (won, IsBoxOpen));
    }

    [Theory]
    [InlineData("double", 24)]
    [InlineData("collect", 12)]
    public void The_stars_of_a_round_become_hammers_which_a_video_doubles(string button, int hammers)
    {
        ClearStars(3);
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", "true");
        HammerCoinManager.Instance.ClassicGameOver();
        GameEntry.UI.OpenUIForm(UIFormId.CollectionGameOverForm, new GameOverFormData(500, 100, 1, false));
        screen.Host.Run(1);
        var count = screen.Find("normalCount").Get<Label>();
        Assert.Equal("x12", count.Text);
        Click(button);
        // The form has been decided by the first click. The other two must neither add hammers nor
        // undo the choice: 24 stays 24 and 12 stays 12.
        Click("collect");
        Click("continue");
        screen.Host.Run(button == "double" ? SecondsOfVideo + 1.5f : 0.5f);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.CollectionGameOverForm));
        var saved = new HammerCoinManager();
        saved.Init();
        // Read by a new manager, so the saved number is compared with the one on the form.
        Assert.Equal((hammers, $"x{hammers}"), (saved.GetWaitBuildCollectionCount(), count.Text));
    }

    /// <summary>Completes the lowest row, which has so many stars.</summary>
    private void ClearStars(int stars)
    {
        // Column 0 stays empty for the single cell that completes the row. The row has room for at
        // most seven stars, in columns 1 to 7.
        for (int x = 1; x < 8; x++)
            screen.Data.GetChessBoard()[x, 0] = x <= stars ? BlockIds.Star : 1;
        screen.Data.GetBottomBlocks()[0] = BlockGroupData.Create(0, 1, -1, -1, 0);
        // Board and tray were written directly into the data, so the screen must be told of the
        // new tray and given time to bring it in before a group can be dragged.
        screen.Fire(BlockGroupReGeneratorEvent.Create(screen.Data.GetBottomBlocks()));
        screen.Host.Run(0.4f);
        screen.Place(0, 0, 0);
        screen.Host.Step();
    }

    /// <summary>
    /// Runs a single frame after the click, so that the waiting times of the tests keep their
    /// meaning.
    /// </summary>
    private void Click(string name)
    {
        screen.Host.Click(screen.Find(name).ToWorld(default));
        screen.Host.Step();
    }
}
