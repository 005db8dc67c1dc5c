/*
 * Plays a round into the offer of a revive and checks each way out of it: accepted, refused, timed
 * out, closed, or left by ending the program. The constructor does the common part, so a test
 * begins with the offer already on the screen. Events are noted by name in one list, whose order
 * and length show that an outcome came once and in its turn. The data folder belongs to the test
 * and not to the screen, which lets one test start the game a second time on what the first start
 * stored.
 */
using Lumaret.Ads;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

/// <summary>A round that is stuck and worth a revive.</summary>
public sealed class SecondChanceTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private readonly ClassicScreen screen;
    /// <summary>
    /// Names of the noted events in the order they were fired, without the ending "Event".
    /// </summary>
    private readonly List<string> heard = [];

    public SecondChanceTests()
    {
        // The groups are chosen for the move below: the single group 1 is played, and the two of
        // shape 13 that remain have no place.
        screen = new ClassicScreen(Boards.NearlyFull, [1, 13, 13], dataFolder: folder.Path);
        (screen.Data.PlayerData.RoundCount, screen.Data.PlayerData.GameOverDialogCount) = (5, 5);
        screen.Data.ScoreData.HistoryBestScore = screen.Data.ScoreData.BestScore = 200;
        Note<SecondChanceRewardedEvent>();
        Note<SecondChanceFailedEvent>();
        Note<GameOverEvent>();
        // Has to be set before the move, since the offer writes its first record as soon as it is
        // shown.
        screen.Host.Single<ReportLog>().IsKept = true;
        screen.Host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData().JPlayerData.LTJourneyRoundCount = 7; // of earlier runs
        screen.Place(0, 7, 7); // clears a row and a column, and still no square fits
        screen.Host.ClickOn("settings"); // a hasty player, just before the offer
        screen.Host.Run(0.2f);
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm)); // from there he could go to the home page, and the offer would come after him
        screen.Host.Run(1);
    }

    /// <summary>
    /// Looked up anew at each use, so it can only be asked while the form can be found on the
    /// screen.
    /// </summary>
    private SecondChanceForm Form => screen.Find("SecondChance").Get<SecondChanceForm>();

    public void Dispose()
    {
        // The screen goes first, while its data folder still exists. After the restart test this
        // is the second call for the same screen, so disposing it must bear repetition.
        screen.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void A_revived_round_goes_on_with_its_score_and_three_groups_that_fit()
    {
        int score = screen.Data.ScoreData.CurScore;
        Form.BtnPlayOn.Click();
        // The second click on the same button must not bring a second reward; the list of events
        // below has room for one only.
        Form.BtnPlayOn.Click();
        screen.Host.Run(3);
        Form.BtnClose.Click(); // under the card
        screen.Host.Run(7); // the countdown would have ended long ago
        Assert.False(screen.Find("blocker").Active);
        Assert.Equal(["SecondChanceRewarded"], heard);
        Assert.Equal(score, screen.Data.ScoreData.CurScore);
        // An empty slot would fail here too, as all three groups have to be there and each has to
        // fit the board as it now is.
        Assert.All(screen.Data.GetBottomBlocks(), group => Assert.True(screen.Data.BlockGroupCanPlace(group!.ShapeId)));
        Assert.True(new ClassicHand(screen.Host).Play());
        Assert.True(screen.Data.ScoreData.CurScore > score);
    }

    [Fact]
    public void The_records_of_one_offer_tell_of_the_same_round()
    {
        Form.BtnPlayOn.Click();
        screen.Host.Run(7);
        // Groups the kept records by name. A record whose value is no dictionary counts as one
        // without fields, so it can still be counted by its name.
        var told = screen.Host.Single<ReportLog>().Take().Where(static report => report.Kind == ReportKind.Record).ToLookup(static report => report.Name, static report => report.Value as Dictionary<string, object> ?? []);
        var records = new[] { "RevivePageShow", "RevivePageClick", "ReviveSuccess" }.Select(name => Assert.Single(told[name])).ToArray();
        // In the order of the names above: the 7 set in the constructor is in the record of the
        // page shown, while those of the click and of the success have 0.
        Assert.Equal([7, 0, 0], records.Select(static fields => fields["LTJourneyRoundCount"]));
        // Most of these come from the constructor: 5 rounds, a best of 200, and one block placed
        // by its single move. The three records must agree on each field.
        foreach (var (field, expected) in new[] { ("RoundShowNum", 1), ("LTRoundCount", 5), ("BoardPlaceBlockCount", 1), ("BoardHistoryBestScore", 200), ("BoardBlockNum", screen.Data.GetBoardBlockNum()) })
            Assert.All(records, fields => Assert.Equal(expected, fields[field]));
        Assert.All(records, static fields => Assert.Equal(1, fields["NvCaseID"]));
        GameEntry.GameMode = GameMode.Journey;
        ReviveReports.Instance.ReportReviveSuccess(6);
        // Single holds because the Take above emptied the log, which leaves only the record made
        // in journey mode.
        Assert.Equal(0, Assert.IsType<Dictionary<string, object>>(screen.Host.Single<ReportLog>().Take().Single().Value)["NvCaseID"]); // levels have no such experiment
        Assert.Single(told["Reward_Video_Entrance"]);
        Assert.Single(told["Should_Show_Reward_Video"]);
    }

    [Theory]
    [InlineData("refused")]
    [InlineData("timed out")]
    [InlineData("closed by others")]
    [InlineData("card closed early")]
    [InlineData("no card ready")]
    public void A_round_without_a_revive_ends_once_and_its_score_is_shown(string how)
    {
        int score = screen.Data.ScoreData.CurScore;
        // "timed out" has no case of its own: nothing is clicked, and the countdown runs off in
        // the twelve seconds below.
        switch (how)
        {
            case "refused":
                Form.BtnClose.Click();
                // Comes after the refusal and must not turn it into a revive.
                Form.BtnPlayOn.Click();
                break;
            case "closed by others":
                GameEntry.UI.CloseAll();
                break;
            case "card closed early":
                Form.BtnPlayOn.Click();
                screen.Host.Run(1);
                // One second into the card is before its reward, so closing it counts as a
                // failure.
                screen.Find("AdCard").Get<AdCard>().CloseButton.Click();
                break;
            case "no card ready":
                // Exchanged only now, when the offer is already open, so that the lack of a card
                // is met at the click and not before the offer.
                AppLovinMediationAdapter.Instance.Network = new NoAds();
                Form.BtnPlayOn.Click();
                break;
        }
        screen.Host.Run(12);
        // The failure has to come before the end of the round, and neither may come twice.
        Assert.Equal(["SecondChanceFailed", "GameOver"], heard);
        Assert.Equal(MathTools.ThousandSeparator(score), screen.Find("normalScore").Get<Label>().Text);
        // The click on the settings made in the constructor must be dropped, not kept back until
        // the offer is gone.
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.ColorSettingForm));
    }

    [Fact]
    public void The_countdown_is_seen_and_ticks_six_times()
    {
        screen.Host.Run(3);
        Assert.Equal("2", Form.CountDownText.Text);
        // Runs well past the end of the countdown, so a tick too many would be counted as well.
        screen.Host.Run(9);
        Assert.Equal(6, screen.Host.Sounds.Count(s => s == "reward_popup_count_down"));
    }

    [Fact]
    public void A_round_left_during_the_offer_shows_its_end_at_the_next_start_and_nothing_over_it()
    {
        int score = screen.Data.ScoreData.CurScore;
        // A filled and multiplied box, and below it a rating count of 3 that meets the 3 in the
        // remote settings, give the next start two more things to show. Neither may come up over
        // the end of the round.
        CollectionManager.Instance.CollectionData.FilledBox = new(new(5, (int)BoosterType.Rotate, 1), NeedShowADButton: false);
        CollectionManager.Instance.MultiplyBox(1);
        for (int round = 0; round < 3; round++)
            RateManager.Instance.AddRateCount();
        folder.Write("remote.json", """{"keys": {"Application.Rate.count": "3"}}""");
        // The first game has to be closed before the second starts, because both use the same
        // folder and the same static instances.
        screen.Dispose();
        using var next = new ClassicScreen(dataFolder: folder.Path, isFresh: false);
        var shown = new HashSet<string>();
        for (int frame = 0; frame < 300; frame++)
        {
            next.Host.Step();
            // Collected after every frame and not just at the end, so a form that shows for a
            // moment only is caught too.
            shown.UnionWith(next.Host.Root.AllBelow<UGuiForm>().Select(static form => form.GetType().Name));
        }
        Assert.Equal(["CollectionGameOverForm"], shown);
        Assert.Equal(MathTools.ThousandSeparator(score), next.Find("normalScore").Get<Label>().Text);
        next.Host.ClickOn("continue");
        next.Host.Run(0.5f);
        new ClassicHand(next.Host).EnterClassic();
        next.Host.Run(4);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.FreeBonus)); // the box was only put off
    }

    [Fact]
    public void Help_lasts_some_trays_and_never_reaches_the_next_round()
    {
        var manager = SecondChanceManager.Instance;
        screen.Fire(SecondChanceRewardedEvent.Create()); // deals the first tray
        manager.CommonGameData.MaxChapterGenBlockCount = 1;
        // With a count of 1 the next tray still gets chapter 9002, and the two after it get none.
        Assert.Equal([9002, null, null], new int[3].Select(_ => ChapterOfNextTray()));

        // Help is switched on again so that the end of the round has something to end. A new
        // instance is then given the same game data, and must deal its first tray without a
        // chapter.
        manager.CommonGameData.IsInSecondChance = true;
        ((IRoundCompanion)manager).OnRoundOver(isWon: false);
        SecondChanceManager.Dispose(); // another start
        SecondChanceManager.Instance.SetGameData(screen.Data);
        Assert.Null(ChapterOfNextTray());
    }

    private int? ChapterOfNextTray()
    {
        ((IRoundCompanion)SecondChanceManager.Instance).BeforeTray();
        return screen.Data.DramaData.ReviveChapterId;
    }

    /// <summary>
    /// Subscribes for one type of event; the constructor does so before its move, so nothing fired
    /// by the move is missed.
    /// </summary>
    private void Note<T>() where T : GameEvent => GameEntry.Event.Subscribe<T>((_, _) => heard.Add(typeof(T).Name.Replace("Event", "")));
}
