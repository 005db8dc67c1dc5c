/*
 * Calls TipsUIController directly on a ClassicScreen and checks what the player would see, hear or
 * feel after a chosen time. Tips start, travel and vanish by the clock, so a test calls one, moves
 * time on with Host.Run and often looks shortly before and shortly after the expected moment.
 * Results are read from named scene objects, their labels and animators, from events and from the
 * host's sound list.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Motion;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Tests.Presentation.Shared;

public sealed class TipTests : IDisposable
{
    private readonly ClassicScreen screen = new();

    private static TipsUIController Tips => TipsUIController.Required;

    private List<string> Played => screen.Host.Sounds;

    public void Dispose() => screen.Dispose();

    [Theory]
    [InlineData(1, 1, "combo 1")]
    [InlineData(1, 2, "combo 2, shake")]
    [InlineData(1, 3, "feel 3, combo 3, shake")]
    [InlineData(0, 3, "")]
    [InlineData(1, 0, "")]
    public void A_streak_is_told_shaken_and_felt_as_it_grows(int lines, int streak, string expected)
    {
        // All three handlers write to one list, so the expected text fixes the order as well:
        // feel, then combo, then shake.
        var heard = new List<string>();
        GameEntry.Event.Subscribe<VibrationEvent>((_, e) => heard.Add($"feel {e.TriggerTimes}"));
        GameEntry.Event.Subscribe<Color2ComboEffectEvent>((_, e) => heard.Add($"combo {e.ComboNum}"));
        GameEntry.Event.Subscribe<ScreenShakeEvent>((_, _) => heard.Add("shake"));
        float seconds = Tips.TryShowComboEffect(lines, streak, new Vector2(400, -500));
        screen.Host.Run(0.2f);
        Assert.Equal(expected, string.Join(", ", heard));
        // The returned time lies in this range also for the rows that show nothing.
        Assert.InRange(seconds, 0.5f, 0.9f);
        // The place asked for, (400, -500), is not taken as it is: the tip stands at (250, -361).
        if (expected != "")
            Assert.Equal((new Vector2(250, -361), $"{streak}"), (screen.Find("combo_tip").Position, screen.Find("streak").Get<Label>().Text));
    }

    [Theory]
    [InlineData(1, null)]
    [InlineData(2, "Good!")]
    [InlineData(3, "Great!")]
    [InlineData(4, "Excellent!")]
    [InlineData(6, "Amazing!")]
    public void Several_lines_are_praised_with_a_word_and_its_sound(int lines, string? word)
    {
        Played.Clear();
        // The 0.5 is a delay: nothing is heard after 0.4 seconds, and the sound has come after
        // 0.6. The result is above zero only if there is a word to show, which takes at least two
        // lines.
        float seconds = Tips.ShowCompliment(lines, default, 0.5f, 2, isPlaySound: true);
        screen.Host.Run(0.4f);
        Assert.Empty(Played);
        screen.Host.Run(0.2f);
        Assert.Equal(word != null, seconds > 0);
        // The sound is named like the word, in small letters and without its mark: "Good!" plays
        // good.
        Assert.Equal(word == null ? [] : [word.ToLowerInvariant().TrimEnd('!')], Played);
        if (word != null)
            Assert.Equal(word, screen.Find("compliment_tip").Find("word")!.Get<Label>().Text);

        Tips.ShowCompliment(lines, default, 0, 2, isPlaySound: false);
        screen.Host.Run(0.2f);
        // The second praise came without sound, so the count is still the one from the first.
        Assert.Equal(word == null ? 0 : 1, Played.Count);
    }

    [Fact]
    public void Praise_at_the_edge_stays_on_the_screen()
    {
        Tips.ShowCompliment(4, new Vector2(250, 0), 0, 2, isPlaySound: false);
        var word = screen.Find("compliment_tip").Find("word")!;
        // The word is looked at ten times within half a second, since it must fit at each of these
        // moments. World coordinates include any scaling, and the origin is in the middle, so the
        // right edge is at half the design width.
        for (int i = 0; i < 10; i++)
        {
            screen.Host.Run(0.05f);
            float end = word.ToWorld(new Vector2(word.Get<Label>().TextWidth / 2, 0)).X;
            Assert.InRange(end, 0, Screen.Design.X / 2);
        }
    }

    [Fact]
    public void Points_that_follow_quickly_get_a_tip_of_their_own_which_is_used_again()
    {
        var parent = screen.Find("points");
        Tips.ShowScore(1, 1200, default, 0.3f);
        Tips.ShowScore(0, 80, default, 0);
        // Zero points must not make a tip; only the two calls before it are counted below.
        Tips.ShowScore(0, 0, default, 0);
        screen.Host.Run(0.5f);
        Assert.Equal(["+1200", "80"], parent.Children.Select(tip => tip.Find("points")!.Get<Label>().Text));
        screen.Host.Run(1);
        Assert.DoesNotContain(parent.Children, tip => tip.Active);
        Tips.ShowScore(1, 5, default, 0);
        // Both tips have become inactive by now, so the third call takes one of them and the
        // parent still has two children.
        Assert.Equal(2, parent.Children.Count);
    }

    [Fact]
    public void The_crown_of_a_new_best_reaches_the_top_bar()
    {
        var bar = screen.Find("best_place").Get<Animator>();
        Tips.ShowNewBast(0);
        var crown = screen.Find("new_best_tip").Find("crown")!;
        float left = crown.Position.X;
        // The bar jumps between 1.85 and 1.95 seconds after the start, at which time the crown
        // must lie exactly on the one in the top bar.
        screen.Host.Run(1.85f);
        Assert.NotEqual("bestNewScore_jump", bar.Playing);
        screen.Host.Run(0.1f);
        Assert.Equal("bestNewScore_jump", bar.Playing);
        Assert.Equal(screen.UI.TopUIController.GetBestScoreCrownTran().ToWorld(default), crown.ToWorld(default));
        screen.Host.Run(2);
        Assert.False(screen.Find("new_best_tip").Active);
        Tips.ShowNewBast(0);
        screen.Host.Run(0.5f);
        Assert.Equal(left, crown.Position.X); // the next one begins over the score again
    }

    [Fact]
    public void A_full_board_takes_no_touches_until_its_tip_is_hidden()
    {
        Tips.ShowNoPlaceLeft();
        screen.Press(ClassicScreen.Slot(0));
        Assert.False(screen.UI.IsDownTarget);
        // Ends the first touch, so that the second press is a new one.
        screen.Release(ClassicScreen.Slot(0));
        Tips.HideTipNoPlaceLeft();
        screen.Press(ClassicScreen.Slot(0));
        Assert.True(screen.UI.IsDownTarget);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(1.5f)] // the crown is on its way to the top bar
    public void A_new_round_ends_all_tips_even_those_still_to_come(float secondsLater)
    {
        Tips.ShowNewBast(0);
        Tips.ShowNoPlaceLeft();
        Tips.ShowUnbelievable(0);
        // Praise and points are due 0.2 seconds after the new round begins, so they are still
        // waiting when it is announced.
        Tips.ShowCompliment(2, default, secondsLater + 0.2f, 2, isPlaySound: true);
        Tips.ShowScore(1, 10, default, secondsLater + 0.2f);
        Tips.TryShowComboEffect(1, 1, default);
        screen.Host.Run(secondsLater);
        screen.Fire(GameReplayEvent.Create());
        screen.Host.Step();
        Assert.NotEqual("color_board_clearboard", screen.Find("whole").Get<Animator>().Playing); // its gold goes as well
        Played.Clear();
        // Twenty looks at steps of 0.1 seconds outlast the delayed tips and, in the early case,
        // also the moment near 1.95 seconds at which the crown would have arrived.
        for (int i = 0; i < 20; i++)
        {
            Assert.Empty(screen.Find("tips").AllBelow<Image>());
            Assert.NotEqual("bestNewScore_jump", screen.Find("best_place").Get<Animator>().Playing);
            screen.Host.Run(0.1f);
        }
        Assert.DoesNotContain("good", Played);
        // Ending the tips must not block later ones: a new streak shows again.
        Tips.TryShowComboEffect(1, 1, default);
        screen.Host.Run(0.1f);
        Assert.True(screen.Find("streak").IsActiveInTree);
    }
}
