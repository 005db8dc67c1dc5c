/*
 * Plays a game from a round's last drop into the next round and checks that the same earnings come
 * out wherever it is broken off. One full run records each change of the store file with its
 * frame. Each record is then tried twice, as a killed game that has just that text and as a game
 * closed shortly before. Begin sets up the round, and PlayOn clicks through it and sums up the
 * result as the text that is compared.
 */
using Lumaret.Core;
using Lumaret.Features;
using Lumaret.Tests.Generation.Weapons;
using Lumaret.Tests.Journey;
using Lumaret.Tests.Presentation;

namespace Lumaret.Tests.Features;

/// <summary>The game ends somewhere between a round's last drop, which brings a star, and the next round.</summary>
public sealed class LeftRoundTests : IDisposable
{
    /// <summary>
    /// The order is a priority, as PlayOn clicks the first of these that is shown.
    /// </summary>
    private static readonly string[] WaysOn = ["close", "collect", "hold", "classic", "take"];

    private readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void Whenever_the_game_ends_all_that_was_earned_is_there_once()
    {
        const string earned = "4 hammers, best score 121, round 6, 3 boosters of 1 gift box, 0 stars left";
        var saves = new List<(int Frame, string Text)>();
        using (var game = Begin("played"))
            Assert.Equal(earned, PlayOn(game, frame =>
            {
                if (game.Host.Shown("hold") != null)
                    return; // HomePageTests looks at each hammer
                game.Host.Store.Flush();
                string text = File.ReadAllText(Path.Combine(game.Host.DataFolder, Host.StoreFile));
                // A text is kept only when it differs from the one before, so its frame is the
                // first in which it was seen.
                if (saves.Count == 0 || text != saves[^1].Text)
                    saves.Add((frame, text));
            }));

        Parallel.ForEach(saves, save =>
        {
            var (frame, text) = save;
            string killed = Path.Combine(folder.Path, $"killed {frame}"), closed = $"closed {frame}";
            Directory.CreateDirectory(killed);
            File.WriteAllText(Path.Combine(killed, Host.StoreFile), text);
            CheckNextStart(killed);
            // A text first seen in frame 40 was there after 41 steps, while this run takes 39 and
            // is then disposed. For frame 0 the limit is -1 and no step is taken.
            using (var game = Begin(closed))
                PlayOn(game, frames: frame - 1); // as late as it can be before what is saved here
            CheckNextStart(closed);
        });

        void CheckNextStart(string name)
        {
            using var next = new ClassicScreen(dataFolder: Path.Combine(folder.Path, name), isFresh: false);
            // The name stands on both sides only to tell in a failure which start went wrong.
            Assert.Equal($"{name}: {earned}", $"{name}: {PlayOn(next)}");
        }
    }

    private ClassicScreen Begin(string name)
    {
        var screen = new ClassicScreen(Boards.NearlyFull, [1, 13, 13], dataFolder: Path.Combine(folder.Path, name));
        var data = screen.Data;
        (data.PlayerData.RoundCount, data.PlayerData.GameOverDialogCount, data.ScoreData.HistoryBestScore) = (5, 5, 110);
        // The star shares a line with (7, 7), where the drop below goes, so that drop clears it.
        data.GetChessBoard()[0, 7] = BlockIds.Star;
        CollectionManager.Instance.OnNewRound();
        CollectionManager.Instance.CollectionData.RewardSetting = new(1, (int)BoosterType.Rotate, 2);
        BoosterModuleManager.Instance.Rotate.GuidanceComplete = GlobalPlayerData.LTData.HomePageGuidanceShowed = true;
        GlobalPlayerData.Instance.Save();
        screen.Place(0, 7, 7); // clears a row and a column, and still no square fits
        return screen;
    }

    /// <summary>An impatient player clicks on until he has opened the gift box in the next round.</summary>
    /// <returns>What he has then.</returns>
    private static string PlayOn(ClassicScreen screen, Action<int>? look = null, int frames = 2000)
    {
        var (host, score, gifts) = (screen.Host, screen.Data.ScoreData, CollectionManager.Instance.CollectionData);
        // Running out of frames is no error here: the text returned then shows what was reached.
        for (int frame = 0; frame < frames && (score.CurScore > 0 || !LumaretGame.HasTray || gifts.RewardBoxTimes == 0 || gifts.FilledBox != null); frame++)
        {
            // The pointer is down for 19 frames and let go in the 20th, which makes one click in
            // 20 frames. The place is looked up anew each frame, so a moving button is followed.
            if (WaysOn.Select(host.Shown).FirstOrDefault(static way => way != null)?.ToWorld(default) is { } place)
                if (frame % 20 < 19)
                    host.Pointers.Press(0, place);
                else
                    host.Pointers.Release(0, place);
            host.Step();
            look?.Invoke(frame);
        }
        int boosters = BoosterModuleManager.Instance.Rotate.count;
        return $"{HomePageTests.Hammers} hammers, best score {score.BestScore}, round {screen.Data.PlayerData.RoundCount}, {boosters} boosters of {gifts.RewardBoxTimes} gift box, {gifts.CollectedCount} stars left";
    }
}
