/*
 * Plays classic rounds without views and checks their rules: the order of events, scoring, the end
 * of a round, revives, new days, best scores and start boards. A test usually sets board and tray,
 * drops a group or fires an event, lets time run and then reads the data or the noted events.
 * Boards are drawn from the top, so the last row of a drawing is y 0. Time passes only through
 * Run, Step and the helpers that call them, which lets a test act while something delayed is still
 * on its way.
 */
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Tests.Generation.Weapons;

namespace Lumaret.Tests.Core;

public class RoundTests
{
    [Fact]
    public void A_turn_tells_what_has_come_of_it_in_order()
    {
        using var game = new ClassicGame();
        // Shape 9 is a square of two by two with its origin at the top left. Dropped at y 1 with x
        // 0, 2 and 4, the three lie side by side and fill no line.
        game.Set("", 9, 9, 9);
        game.Events.Clear();
        game.Drop(0, 0, 1);
        Assert.Equal("BlockGroupPutEnd GameEffectShow BlockGroupRemove GameWarningShow BlockGroupStateChange", string.Join(' ', game.Events));
        game.Drop(1, 2, 1);
        game.Events.Clear();
        // The third drop empties the tray, so BlockGroupReGenerator comes in addition, before the
        // warning and the change of state.
        game.Drop(2, 4, 1);
        Assert.Equal(
            "BlockGroupPutEnd GameEffectShow BlockGroupRemove BlockGroupReGenerator GameWarningShow BlockGroupStateChange", string.Join(' ', game.Events));
    }

    [Fact]
    public void An_event_that_was_kept_has_forgotten_its_blocks()
    {
        using var game = new ClassicGame();
        var (kept, blocks) = (new List<BlockGroupPutEndEvent>(), 0);
        game.On<BlockGroupPutEndEvent>(happened =>
        {
            kept.Add(happened);
            // The blocks have to be counted while the event is handled. Its list is emptied
            // afterwards, so a handler that needs the cells later must copy them.
            blocks += happened.XyIndex.Count;
        });
        game.Set("", 9, 9, 9);
        game.Drop(0, 0, 1);
        Assert.Equal(4, blocks);
        Assert.Empty(kept[0].XyIndex);
    }

    [Fact]
    public void Lines_are_cleared_and_scored()
    {
        using var game = new ClassicGame();
        // Shape 35 is three wide and two high and fills the gaps of the two lowest rows. That
        // gives 6 points for its cells and 20 for the two rows.
        game.Set("......../......../......../......../......../......../#####.../#####...", 35, 9, 9);
        game.Drop(0, 5, 1);
        Assert.True(game.Data.BasicData.ChessIsEmpty());
        Assert.Equal(6 + 20, game.Data.ScoreData.CurScore); // an empty board is worth nothing that early
        Assert.Equal((2, 0), (game.Data.PlayerData.ClearLineCount, game.Data.GetStreakNum()));
    }

    [Fact]
    public void An_empty_board_is_worth_something_from_the_eleventh_placement_on()
    {
        using var game = new ClassicGame();
        foreach (int placed in new[] { 9, 10 })
        {
            // This is the count before the drop, so 9 makes it the tenth placement and 10 the
            // eleventh. The tenth brings 1 for the cell and 10 for the row, the eleventh 300 more.
            game.Data.PlayerData.PutBlockCount = placed;
            game.Set("......../......../......../......../......../......../......../#######.", 1, 9, 9);
            int score = game.Data.ScoreData.CurScore;
            // Otherwise the row cleared in the first pass could count as a streak in the second
            // and change its score.
            game.Data.ResetStreak();
            game.Drop(0, 7, 0);
            Assert.Equal(placed == 9 ? 11 : 311, game.Data.ScoreData.CurScore - score);
        }
    }

    /// <summary>There is no form here that could lead to it.</summary>
    [Fact]
    public void A_stuck_round_ends_once_and_the_next_one_follows()
    {
        using var game = new ClassicGame();
        game.Set(Boards.NearlyFull, 1, 13, 13);
        game.Data.SetScore(500);
        game.Drop(0, 7, 7); // clears a row and a column, and still no square fits
        Assert.Equal(RoundStage.Over, game.Round.Stage);
        game.Run(0.2f);
        // Both events reach a round that is already over. The checks for a single GameOverTrigger
        // and a single GameOver show that neither ends it again.
        game.Fire(BlockGroupGeneratorEndEvent.Create());
        game.Fire(RotateBoosterUnSelectedEvent.Create());
        game.Run(3);
        Assert.Single(game.Events, e => e == "GameOverTrigger");
        Assert.Single(game.Events, e => e == "GameOver");
        Assert.Equal((0, 1, 1), (game.Data.PlayerData.GameOverDialogCount, game.Data.PlayerData.RoundCountToday, game.Data.PlayerData.RoundCount));
        Assert.Equal((RoundStage.Playing, 0), (game.Round.Stage, game.Data.ScoreData.CurScore));
        Assert.True(game.DropFirstFit());
    }

    [Fact]
    public void What_an_old_round_has_delayed_leaves_the_next_one_alone()
    {
        using var game = new ClassicGame();
        game.Set(Boards.NearlyFull, 1, 13, 13);
        game.Drop(0, 7, 7);
        game.Fire(GameReplayEvent.Create()); // before the end is shown
        // Longer than the three seconds in which the test above sees the end and the next round,
        // so a leftover end would have shown itself.
        game.Run(5);
        Assert.DoesNotContain("GameOver", game.Events);
        Assert.Equal(RoundStage.Playing, game.Round.Stage);

        // With a single group in the tray, one drop empties it and makes a new tray due.
        game.Set("", 1, 0, 0);
        game.Events.Clear();
        // Fired directly because Drop would also run 0.2 seconds and let the next tray come, while
        // here the replay has to arrive before it.
        game.Fire(BlockGroupPutEvent.CreateEvent(BaseBlockGroupEntityData.Create(game.Data.GetBottomBlocks()[0]!, null, default), 0, 0, default));
        game.Fire(GameReplayEvent.Create()); // while the next tray is on its way
        game.Run(1);
        Assert.Single(game.Events, e => e == "BlockGroupReGenerator");
        // The block just dropped must be gone with its round.
        Assert.True(game.Data.BasicData.ChessIsEmpty());
    }

    [Fact]
    public void A_revive_saves_only_the_round_that_it_was_offered_in()
    {
        using var game = new ClassicGame();
        game.Set(Boards.NearlyFull, 13, 13, 13);
        // Neither answer to an offer may do anything while the round is playing: stage and tray
        // stay as they were.
        game.Fire(SecondChanceFailedEvent.Create());
        game.Fire(SecondChanceRewardedEvent.Create());
        Assert.Equal(RoundStage.Playing, game.Round.Stage);
        Assert.Equal([13, 13, 13], game.Data.GetBottomIds());

        // The stage is set by hand, with a tray that does not fit. The event after it must not
        // move the round out of waiting.
        game.Round.Stage = RoundStage.AwaitingRevive;
        game.Fire(RotateBoosterUnSelectedEvent.Create());
        Assert.Equal(RoundStage.AwaitingRevive, game.Round.Stage);
        game.Fire(SecondChanceRewardedEvent.Create());
        // The first reward has already used up the offer, so the second must not add another
        // revive to the list.
        game.Fire(SecondChanceRewardedEvent.Create());
        Assert.Single(game.Data.PlayerData.RoundReviveBlockPlacedList);
        Assert.NotEqual([13, 13, 13], game.Data.GetBottomIds());
    }

    [Fact]
    public void A_new_day_counts_its_rounds_and_records_anew()
    {
        using var game = new ClassicGame();
        (game.Data.PlayerData.RoundCountToday, game.Data.ScoreData.TodayBestScoreChangeCount) = (3, 2);
        // A replay on the same day leaves the count at 3. Only the round that starts after the
        // clock has moved a day sets both counts back to 0.
        game.Fire(GameReplayEvent.Create());
        game.Run(0.5f);
        Assert.Equal(3, game.Data.PlayerData.RoundCountToday);
        game.Clock.Now += TimeSpan.FromDays(1);
        game.Fire(GameReplayEvent.Create());
        game.Run(0.5f);
        Assert.Equal((0, 0), (game.Data.PlayerData.RoundCountToday, game.Data.ScoreData.TodayBestScoreChangeCount));
    }

    [Fact]
    public void A_new_best_score_is_celebrated_once_a_round_but_not_in_the_first()
    {
        using var game = new ClassicGame();
        Assert.Empty(Celebrations());
        // From here on the round no longer passes for the player's first, in which the same three
        // drops celebrated nothing.
        game.Data.PlayerData.RoundCount = 1;
        (game.Data.ScoreData.BestScore, game.Data.ScoreData.IsNewHigh) = (game.Data.ScoreData.CurScore + 3, false);
        Assert.Equal([2], Celebrations()); // the first only equals it

        // The placements, of three to six, that were celebrated.
        List<int> Celebrations()
        {
            var found = new List<int>();
            for (int placement = 1; placement <= 3; placement++)
            {
                game.Set("", 4, 9, 9);
                // Handlers stay subscribed, but each pass has a variable of its own, so those of
                // earlier passes cannot change this one.
                bool isShown = false;
                game.On<GameEffectShowEvent>(effect => isShown |= effect.IsShowBestScoreEffect);
                game.Drop(0, 0, 7);
                if (isShown)
                    found.Add(placement);
            }
            return found;
        }
    }

    [Fact]
    public void A_best_score_that_only_the_bonus_for_an_empty_board_beats_is_celebrated_too()
    {
        using var game = new ClassicGame();
        game.Data.PlayerData.RoundCount = 1;
        // Makes the next drop the eleventh placement. Cell and row bring only 11 points, less than
        // the best of 100, but the bonus of 300 goes beyond it.
        game.Data.PlayerData.PutBlockCount = 10;
        (game.Data.ScoreData.BestScore, game.Data.ScoreData.IsNewHigh) = (100, false);
        game.Set("......../......../......../......../......../......../......../#######.", 1, 9, 9);
        bool isShown = false;
        game.On<GameEffectShowEvent>(effect => isShown = effect is { IsShowBestScoreEffect: true, IsNewHigh: true });
        game.Drop(0, 7, 0);
        Assert.True(isShown);
    }

    /// <summary>The rows of the start board come from the top. Here they are repeated.</summary>
    [Theory]
    [InlineData("0000000011111110", "9, 9, 5", 28, "9 9 5")]
    [InlineData("0000000011111110", "-1, -1, -1", 28, null)] // the tray is dealt
    [InlineData("0000000011111110", null, 28, null)]
    [InlineData("0000000011111110", "9, 99, 5", 28, null)]
    [InlineData("00000000x1111110", "9, 9, 5", 0, "9 9 5")]
    [InlineData("0000000", "9, 9, 5", 0, "9 9 5")]
    [InlineData("0101010110101010", "9, 1, 9", 32, "9 1 9")]
    [InlineData("0101010110101010", "9, 9, 5", 0, "9 9 5")] // nothing fits, and the round would be over
    [InlineData("0101010110101010", null, 0, null)]
    public void A_round_can_begin_on_a_board_of_its_own(string rows, string? shapes, int blocks, string? tray)
    {
        using var game = new ClassicGame();
        // Repeating fills the 64 cells: 16 characters go in four times. Seven characters go in
        // nine times and make 63, one too few, so that board is refused and stays empty.
        string board = string.Concat(Enumerable.Repeat(rows, 64 / rows.Length)), first = shapes == null ? "" : $", \"PlaceBlock\": [{shapes}]";
        Host.Current.Single<RemoteConfiguration>().Set(NavrelTopic.PROTECTION_STRATEGY_TOPIC_ID, "initial_board_layout",
            $$"""{"BoardData": [{"BoardDataID": 1, "When": {"round_count": [0, -1]}, "Board": "{{board}}"{{first}}}]}""");
        // The settings have to be read again before the replay, which starts the round that uses
        // them.
        Host.Current.Single<SettingRefresh>().ReadAll();
        game.Fire(GameReplayEvent.Create());
        game.Run(0.5f);

        Assert.Equal(blocks, game.Data.GetBoardBlockNum());
        // The second row from the top is y 6, and it begins with a 1 in the boards that are
        // accepted. This would fail if the rows were read from the bottom.
        Assert.Equal(blocks == 0 ? 0 : 1, game.Data.GetChessBoard()[0, 6]);
        Assert.All(game.Data.GetBottomBlocks(), Assert.NotNull);
        // No expected tray means that it is dealt, so only its being full can be checked.
        if (tray != null)
            Assert.Equal(tray, string.Join(' ', game.Data.GetBottomIds()));
    }

    [Fact]
    public void Turning_counts_while_the_player_may_turn()
    {
        using var game = new ClassicGame();
        // Just three cells side by side are free. Shape 4 is three cells upright, so it fits only
        // when turned: with turning allowed it is grey but the round goes on, without it the round
        // is over.
        game.Set("########/########/########/########/########/########/########/#####...", 4, 0, 0);
        game.Data.SetTurning(true);
        Assert.False(game.Data.CheckGameOver(out int grey));
        Assert.Equal(1, grey);
        Assert.True(game.Data.GetBottomBlocks()[0]!.IsGrey);
        game.Data.SetTurning(false);
        Assert.True(game.Data.CheckGameOver(out _));
        Assert.Equal(0, game.Data.PlayerData.GreyBlockCount);
    }
}
