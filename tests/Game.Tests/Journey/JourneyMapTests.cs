/*
 * Tests the journey map on a full headless game, with forms opened and buttons clicked as a player
 * would. Each test gets its own host, on which the classic tutorial is skipped first. Levels are
 * reached by writing their index into the level data, after which Open shows the map and lets its
 * movements end. The checks cover the table of series, the line on the map, and the drawing that a
 * finished series brings.
 */
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests.Journey;

public sealed class JourneyMapTests : IDisposable
{
    private readonly HeadlessHost host = new(LumaretGame.Setup with { Seed = 3 });
    private readonly ClassicHand hand;

    public JourneyMapTests()
    {
        hand = ClassicHand.Start(host);
        hand.SkipTutorial();
    }

    /// <summary>
    /// Looked up anew each time, so it gives the data that the procedure holds at that moment.
    /// </summary>
    private static JGameData Levels => GameEntry.Procedure.GetProcedure<ProcedureRazazorArov>().GetGameData();

    private JourneyMapForm Map => host.Root.AllBelow<JourneyMapForm>().Single();

    public void Dispose() => host.Dispose();

    [Fact]
    public void The_map_knows_the_series_that_are_played()
    {
        // Rows count from 1 and name their successor, with 0 or less at the end, while the saved
        // series id counts from 0. The level lists must join: after a first series of 40 levels
        // the next one starts at 41.
        int first = 1, id = 1;
        while (id > 0)
        {
            var series = GameEntry.DataTable.GetDataRow<DRJourney>(id)!;
            GlobalPlayerData.Instance.SetJourneyParaId(id - 1);
            JLevelManager.Instance.FirstLoadLevel();
            Assert.Equal(JLevelManager.Instance.GetJourneyLevelCount(), series.MaxLevelNumber);
            Assert.Equal(Enumerable.Range(first, series.MaxLevelNumber), series.LevelList);
            Assert.NotNull(JourneySouvenirItemUIController.GetIcon(JourneyMap.Instance.GetSouvenir(id)));
            (first, id) = (first + series.MaxLevelNumber, series.NextJourneyId);
        }
        // One past the last series there is nothing to load, and the manager must answer with no
        // levels.
        GlobalPlayerData.Instance.SetJourneyParaId(GlobalPlayerData.LTData.CurJourneyLevelParaId + 1);
        JLevelManager.Instance.FirstLoadLevel();
        Assert.Equal(0, JLevelManager.Instance.GetJourneyLevelCount());
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(7, 6)]
    [InlineData(9, 6)] // it goes on at every third level
    [InlineData(40, 39)]
    public void The_line_follows_the_levels(int level, int drawn)
    {
        BeginLevel(level);
        Open();
        // Level 9 has 8 levels behind it, of which two whole groups of three are drawn: 6 / 40 =
        // 0.15.
        Assert.Equal(drawn / 40f, Map.MapLine.Progress, 0.001f);
        Assert.Equal($"LEVEL {level}", Map.CurrLevelText.Text);
    }

    [Fact]
    public void A_series_that_is_won_brings_a_drawing_once_and_then_the_next_one_begins()
    {
        // Level 40 is the last of the first series, so moving on from it finishes the series.
        BeginLevel(40);
        JLevelManager.Instance.FirstLoadLevel();
        new LevelSystem(Levels).MoveOn();
        Open();
        Assert.True(Map.MapCollection.Object.Active);
        // The button leads from the drawing to the next series, levels 41 to 80.
        host.Click(Map.ContinueButton.Object.ToWorld(default));
        host.Run(4);
        Assert.Equal("LEVEL 41", Map.CurrLevelText.Text);
        Assert.Contains("level 80<", Map.MaxLevelText.Text);

        host.Click(Map.SouvenirButton.Object.ToWorld(default));
        host.Run(1);
        int places = host.Root.AllBelow<JourneySouvenirItemUIController>().Count(); // a drawing more needs another in the template
        Assert.Equal($"1/{places}", host.Root.AllBelow<JourneySouvenirForm>().Single().CountText.Text);
        host.Click(host.Root.AllBelow<JourneySouvenirForm>().Single().CloseButton.Object.ToWorld(default));
        host.Run(1);

        host.Click(Map.BackButton.Object.ToWorld(default));
        host.Run(1);
        // A placement in the classic game lies between the two visits, and the drawing must still
        // not come again.
        Assert.True(hand.Play());
        Open();
        Assert.Equal((false, "LEVEL 41"), (Map.MapCollection.Object.Active, Map.CurrLevelText.Text));
    }

    /// <summary>
    /// The number is what the player reads; both fields hold an index from 0. They are equal only
    /// within the first series, so this helper doesn't serve later ones.
    /// </summary>
    private static void BeginLevel(int number) => (Levels.JLevelData.ConfigLevelId, Levels.JLevelData.CurLevel) = (number - 1, number - 1);

    private void Open()
    {
        GameEntry.UI.OpenUIForm(UIFormId.JourneyMap);
        host.Run(12);
    }
}
