/*
 * Drives a classic screen in a headless host to check how a round ends: which form shows, how long
 * its score counts before the play-again button appears, and how the next round begins. The first
 * test reaches the end by way of a nearly full board and the event that has it judged. The others
 * go through Open, which raises a form directly with chosen numbers and needs no played round.
 * From there simulated time is moved on with Host.Run, and the form is read on both sides of the
 * expected moment.
 */
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Features;
using Lumaret.Platform;
using Lumaret.Studio;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

public sealed class RoundEndTests : IDisposable
{
    private readonly ClassicScreen screen = new();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void Play_again_starts_one_clean_round_however_fast_somebody_clicks()
    {
        screen.Host.Single<RemoteConfiguration>().Set(NavrelTopic.HOMEPAGE_EXPERIENCE, "show_homepage", "false"); // else a round ends on the islands
        int rounds = 0, forms = 0;
        GameEntry.Event.Subscribe<GameStartEvent>((_, _) => rounds++);
        GameEntry.Event.Subscribe<GameOverFormShowEvent>((_, _) => forms++);
        for (int round = 1; round <= 3; round++)
        {
            screen.Set(Boards.NearlyFull, [13, 13, 13]);
            screen.Fire(RotateBoosterUnSelectedEvent.Create()); // has the round judged
            for (int clicks = 0; clicks < 300; clicks++)
                screen.Host.Click(new(0, -334)); // where the button is, before, while and after it is there
            // All four counters must equal the number of the pass. In the second pass each has to
            // be 2, so one click too many that began another round would make the first of them 3.
            Assert.Equal((round, round, round, round), (rounds, forms, screen.Data.PlayerData.GameOverDialogCount, screen.Data.PlayerData.RoundCount));
            Assert.Equal(0, screen.Data.ScoreData.CurScore);
            Assert.True(new ClassicHand(screen.Host).Play());
            Assert.True(screen.Data.ScoreData.CurScore > 0);
            screen.Host.Run(1);
        }
    }

    [Theory]
    [InlineData(3, false, 0, "0", 0.71f)] // no counting for nothing
    [InlineData(3, false, 5, "5", 0.93f)]
    [InlineData(3, false, 1234, "1,234", 1.41f)]
    [InlineData(3, true, 12480, "12,480", 1.41f)]
    [InlineData(0, false, 50, "50", 1.17f)] // the first form ever celebrates
    public void The_score_counts_up_before_play_again_appears(int formsBefore, bool isNewHigh, int score, string shown, float seconds)
    {
        var form = Open<Color2GameOverForm>(new GameOverFormData(20000, score, formsBefore, isNewHigh));
        // Two roads lead to the celebrating group: a new best, or no form shown before. The last
        // row has 50 points against a best of 20,000 and still takes it.
        bool isParty = isNewHigh || formsBefore == 0;
        Assert.Equal((!isParty, isParty), (form.GroupNormal.Active, form.GroupNewBest.Active));
        // Reads the button 0.05 seconds before and after the expected moment. For 1,234 points
        // that is at 1.36 and 1.46 seconds; 12,480 points take no longer, so the counting time
        // stops growing.
        screen.Host.Run(seconds - 0.05f);
        Assert.False(form.BtnAgain.Object.Active);
        screen.Host.Run(0.1f);
        Assert.True(form.BtnAgain.Object.Active);
        Assert.Equal((shown, "20,000"), ((isParty ? form.NewBestScore : form.NormalScore).Text, form.Object.Find("normalBestScore")!.Get<Label>().Text));
        Assert.False(form.BtnJourney.Object.Active);
    }

    [Fact]
    public void A_form_closed_while_it_counts_leaves_nothing_to_the_next_showing()
    {
        var form = Open<Color2GameOverForm>(new GameOverFormData(20000, 9000, 3, false));
        // One second is too short for 9,000 points, so the form is closed in the middle of its
        // counting. Anything still running would change the text or the button of the second
        // showing.
        screen.Host.Run(1);
        GameEntry.UI.CloseAll();
        Open<Color2GameOverForm>(new GameOverFormData(20000, 70, 3, false));
        screen.Host.Run(0.5f);
        Assert.Equal("0", form.NormalScore.Text);
        Assert.False(form.BtnAgain.Object.Active);
    }

    [Fact]
    public void A_round_begun_in_the_settings_is_not_covered_by_the_end_of_the_last()
    {
        var form = Open<Color2GameOverForm>(new GameOverFormData(20000, 9000, 3, false));
        screen.Fire(GameReplayEvent.Create());
        Assert.False(form.Object.IsActiveInTree);
    }

    [Theory]
    [InlineData(false, 450, 0.75f)]
    [InlineData(false, 20000, 5.25f)]
    [InlineData(true, 20000, 5.95f)]
    public void The_first_look_counts_higher_scores_longer(bool isNewHigh, int score, float seconds)
    {
        var form = Open<GameOverForm>(new GameOverFormData(20000, score, 3, isNewHigh));
        Assert.Equal("20000", form.BestScore.Text);
        // The window is 0.1 seconds to each side here. A new best adds 0.7 seconds at 20,000
        // points, 5.95 against 5.25.
        screen.Host.Run(seconds - 0.1f);
        Assert.False(form.BtnAgain.Object.Active);
        screen.Host.Run(0.2f);
        Assert.True(form.BtnAgain.Object.Active);
        Assert.Equal($"{score}", (isNewHigh ? form.NewBestScore : form.NormalScore).Text);
    }

    private T Open<T>(GameOverFormData round) where T : PlayAgainForm
    {
        // The name of the type serves both as the asset's name and as the name to find on the
        // screen, so the two have to agree with the class. The form is looked up only after two
        // frames.
        GameEntry.UI.Open(AssetUtility.GetUIFormAsset(typeof(T).Name), "Page", userData: round);
        screen.Host.Step();
        screen.Host.Step();
        return screen.Find(typeof(T).Name).Get<T>();
    }
}
