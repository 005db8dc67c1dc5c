/*
 * Works the studio panel as its user does, with clicks on a game that runs without a window, and
 * reads the outcome from the game data, the open forms and the labels. The constructor starts the
 * panel and enters a classic round past its tutorial; xUnit makes a new instance for each test, so
 * no host is shared. Click and its helpers find a tool by name on the page in front, so its page
 * has to be opened first, while panel.Use sets a value directly. Much takes effect only in later
 * frames, hence the runs between an action and its check.
 */
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Engine.Input;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests.Tools;

public sealed class StudioPanelTests : IDisposable
{
    /// <summary>
    /// The fixed seed makes the deals repeatable.
    /// </summary>
    private readonly HeadlessHost host = new(LumaretGame.Setup with { Width = 1600, Height = 900, Seed = 3, Clock = new ReadingClock() });
    private readonly ClassicHand hand;
    private readonly StudioPanel panel;

    public StudioPanelTests()
    {
        panel = StudioPanel.Start(host);
        hand = new ClassicHand(host);
        hand.EnterClassic();
        hand.SkipTutorial();
    }

    private Label Info => panel.Object.Find("info")!.Get<Label>();

    /// <summary>
    /// The data of the classic round. A level keeps its own under ProcedureRazazorArov, which the
    /// tests of levels ask instead.
    /// </summary>
    private GameData Round => host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_round_is_edited_with_the_mouse()
    {
        Click("EditBoard");
        var board = host.Root.AllBelow<IBlockGroupScreen>().First().Board;
        // Fills columns 0 to 6 of row 2. The two clicks after the loop remove the first block and
        // put it back, so seven remain and only column 7 is open.
        for (int x = 0; x < 7; x++)
            host.Click(board.ToWorld(ChessBoardBlocks.BlockPosition(x, 2)));
        host.Click(board.ToWorld(ChessBoardBlocks.BlockPosition(0, 2)));
        host.Click(board.ToWorld(ChessBoardBlocks.BlockPosition(0, 2)));
        Assert.Equal(7, Round.GetBoardBlockNum());
        Click("EditBoard");

        // One plus raises the second shape from 0 to 1, a single cell, while the other slots stay
        // at 0 and are dealt empty.
        Click("Shape2", "plus");
        Click("Deal");
        host.Run(1);
        Assert.Equal([0, 1, 0], Round.GetBottomIds());
        // The cell completes row 2, which clears all eight blocks and empties the tray at once.
        hand.Drop(1, new ChessPositionData(7, 2));
        host.Run(1);
        Assert.Equal(0, Round.GetBoardBlockNum());
        Assert.DoesNotContain(null, Round.GetBottomBlocks()); // the game deals again

        Click("Stars", "plus");
        Click("EndRound");
        host.Run(4);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.CollectionGameOverForm));
        Assert.Equal("No round is being played.", Info.Text);
        Click("Weapons"); // a form does not cover the panel
        Assert.True(host.Root.Find("StartTest")!.IsActiveInTree);
    }

    [Fact]
    public void Tiers_choose_weapons_by_the_complexity_of_the_board()
    {
        var wishes = new TrayWishes();
        Assert.Null(wishes.GetPlanId(500)); // the game deals
        // Only the entry at index 1 of a tier gets a weapon and a weight, so the choice must pass
        // over the unset one before it.
        foreach (var (tier, weapon, above) in new[] { (0, 400, 900), (2, 97, 300) })
            (wishes.Tiers[tier].Complexity, wishes.Tiers[tier].Weapons[1], wishes.Tiers[tier].Weights[1]) = (above, weapon, 5);
        // The bound of tier 2 is exclusive: 300 still belongs to tier 0 and 301 to tier 2. Tier 0
        // serves even -15, so its own number 900 does not hold it back.
        Assert.Equal([400, 400, 97], new float[] { -15, 300, 301 }.Select(complexity => wishes.GetPlanId(complexity)));
    }

    [Fact]
    public void A_level_is_entered_dealt_and_won()
    {
        Click("Journey");
        panel.Use("Level", 2);
        Click("GoToLevel");
        hand.WaitForLevel();
        var level = host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();
        // The panel counts levels from 1, the data from 0: level 2 is 1 here.
        Assert.Equal(1, level.JLevelData.CurLevel);
        panel.Use("Weapon", 97);
        Click("DealByWeapon");
        Assert.Equal(97, level.JStrategyData.CurWeaponId);
        panel.Use("Target", 5);
        // The target is taken over by the deal, so it has to be chosen before this click.
        Click("DealByWeapon");
        Assert.Equal(5, level.JStrategyData.JourneyFuuuTarget);
        Click("ForgetTarget");
        Click("Win");
        Assert.Equal(2, level.JLevelData.CurLevel);
        hand.PassIslands();
        hand.WaitForLevel();
        // The target was forgotten before the win, so the next level must not inherit the 5.
        Assert.NotEqual(5, level.JStrategyData.JourneyFuuuTarget);
        Click("Lose");
        // A loss keeps the level number, whereas the win above raised it from 1 to 2.
        Assert.Equal((LevelState.LevelLose, 2), (level.JLevelData.CurLevelState, level.JLevelData.CurLevel));
        host.Run(3);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.RazazorArovOver));
        Click("GoToLevel");
        Assert.False(GameEntry.UI.HasUIForm(UIFormId.RazazorArovOver));
        Assert.Equal(1, level.JLevelData.CurLevel);
        hand.WaitForLevel();
        // No frames are run between the win and the new visit beyond those of the clicks, so the
        // ending of the won level is still under way when the next one is set up.
        Click("Win");
        Click("GoToLevel");
        hand.WaitForLevel();
        Assert.All(host.Root.AllBelow<BottomUIController>().First().GetBlockGroups(), static group => Assert.NotEqual(0, group!.Object.Scale.X)); // the won level has not cleared it away
    }

    /// <summary>The ways between the screens. A step is the name of what is clicked, here or on the panel, or a number for the panel.</summary>
    [Theory]
    [InlineData("settings, home", "Classic")]
    [InlineData("EndRound", "Best 1,234")]
    [InlineData("EndRound, continue", "Your adventure begins!")]           // the journey has opened
    [InlineData("EndRound, continue, adventure", "Eliminate once")]        // its first level
    [InlineData("Level 2, GoToLevel, darkness, Lose", "Still missing: 8")] // the darkness explains this kind of level
    [InlineData("Level 2, GoToLevel, darkness, Lose, retry, settings", "Restart")] // it has begun again
    [InlineData("Level 2, GoToLevel, darkness, Level 3, GoToLevel, settings", "Restart")] // it is known by now, and nothing covers the level
    [InlineData("settings, home, Level 2, GoToLevel, darkness, settings", "Restart")]
    [InlineData("Stars 3, EndRound, collect, Level 2, GoToLevel, darkness, settings", "Restart")]
    [InlineData("Level 2, GoToLevel, Win, Level 5, GoToLevel", "Level 5: score")] // the darkness of the won one sets nothing off
    [InlineData("Level 5, GoToLevel, Win, hold", "Hold to build!")]        // who lets go is reminded
    public void Who_goes_this_way_reads_these_words(string way, string words)
    {
        (Round.ScoreData.BestScore, Round.PlayerData.GameOverDialogCount) = (1234, 1); // the very first end celebrates
        foreach (string step in way.Split(", "))
        {
            // Only a step of exactly two words sets a number on the panel; any other is the name
            // of an object to click. "Level 2" chooses the level, and "GoToLevel" then enters it.
            if (step.Split(' ') is [var tool, var number])
                panel.Use(tool, int.Parse(number));
            else
                host.ClickOn(step);
            // Each step gets four seconds, since the next one may click something that is still
            // opening.
            host.Run(4);
        }
        // The texts of all labels are joined, so the words may stand anywhere on the screen but
        // have to lie within one label or in neighbouring ones.
        Assert.Contains(words, string.Join(' ', host.Root.AllBelow<Label>().Select(static label => label.Text)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(9999)]
    public void A_level_that_there_is_not_is_refused(int number) => Assert.Contains($"{number}", Assert.Throws<MistakeException>(() => LevelVisit.ChooseSeries(number)).Message);

    [Fact]
    public async Task Weapons_are_tested_while_the_game_goes_on()
    {
        Click("Weapons");
        panel.Use("Tries", 2);
        // A second click on a weapon removes it, which leaves 400, 97 and 0.
        foreach (string weapon in new[] { "Weapon400", "Weapon97", "Weapon0", "Weapon3", "Weapon3" }) // the last is taken back
            Click(weapon);
        Click("StartTest");
        string file = await WaitForResult();
        using var folder = new TemporaryFolder();
        // The same test is run directly with equal tries and seed. Equal files show that neither
        // the game running alongside nor the order of the clicks changes the result.
        Assert.Equal(File.ReadAllText(await new WeaponTesting([0, 97, 400]).Run(2, WeaponTesting.UsualSeed, folder.Path, host.Clock)), File.ReadAllText(file));

        // So many tries that the stop comes before the end.
        panel.Use("Tries", 1000);
        Click("ChooseAll");
        Click("StartTest");
        Click("StopTest");
        // A stopped test still writes a complete file: one line of headings and four for each
        // weapon.
        Assert.Equal(1 + 4 * WeaponTesting.AllWeapons.Length, File.ReadAllLines(await WaitForResult()).Length);
    }

    [Fact]
    public void A_bot_plays_and_stops()
    {
        Click("Bot");
        host.Run(5);
        int placed = Round.GetCurPutCount();
        Assert.InRange(placed, 1, 3);
        Click("Bot");
        host.Run(5);
        Assert.InRange(Round.GetCurPutCount(), placed, placed + 1); // one may have been on its way

        // The solver is switched on first so that the bot has something to replace: only one of
        // the two may play.
        Click("Solver");
        Click("Bot"); // in its place
        Assert.Equal((true, false), (IsOn("Bot"), IsOn("Solver")));
        Click("EndRound");
        host.Run(5);
        Assert.False(IsOn("Bot")); // it has found nothing to place
        Assert.Empty(SolverPlans.Instance.Plans); // a bot makes none
    }

    [Fact]
    public void A_bot_leaves_the_groups_of_a_lost_level_alone()
    {
        hand.EnterLevel(2);
        Click("Bot");
        int[,] board = host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData().GetChessBoard();
        // On a chequered board no two free cells touch, so nothing larger than a single cell fits,
        // and no line is full. The values are written straight into the array that the level plays
        // on.
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                board[x, y] = (x + y) % 2;
        panel.Use("Shape1", 13); // a square, which fits nowhere
        Click("Deal");
        host.Run(5);
        Assert.True(GameEntry.UI.HasUIForm(UIFormId.RazazorArovOver));
        Assert.False(IsOn("Bot"));
    }

    [Fact]
    public void What_the_solver_has_planned_is_kept_and_shown_again()
    {
        // Row 2 lacks only column 7, so the single cell dealt below has an obvious best place that
        // clears one line.
        for (int x = 0; x < 7; x++)
            Round.GetChessBoard()[x, 2] = 1;
        panel.Use("Shape2", 1);
        Click("Deal");
        Click("Solver");
        // The solver needs this time to make its plan; the click after it switches the solver off,
        // so that no second plan is added.
        host.Run(3);
        Click("Solver");
        // With the plans in memory gone, the page can show only what was stored.
        SolverPlans.Dispose(); // as if the game had been started anew
        Click("Plans");
        Assert.StartsWith("Plan 1 of 1\n", Info.Text);
        var first = panel.Object.Find("plan")!.Children[0];
        Assert.Equal("1. Shape 1\nclears 1 line", first.Find("text")!.Get<Label>().Text);
        Assert.Equal(8, first.Find("field")!.Children.Count);
    }

    [Fact]
    public void The_screen_heats_up_at_the_streaks_that_are_chosen()
    {
        Assert.Equal(["0", "1", "99"], new[] { "Level1", "Level2", "Level3" }.Select(ValueOf)); // those of the look
        // With a streak of 7, a bound of 7 is reached and one of 8 is not. Level 4 then applies
        // although the 99 of level 3 is far off; without it the screen falls back to level 2,
        // whose bound is 1. No frame is run, so Use has to take effect at once.
        Round.GetStreakData().SequenceStep = 7;
        panel.Use("Level4", 7);
        Assert.Equal(GameUILevel.Level4, GameUILevelManager.Instance.CurGameUILevel);
        panel.Use("Level4", 8);
        Assert.Equal(GameUILevel.Level2, GameUILevelManager.Instance.CurGameUILevel);
    }

    [Fact]
    public void A_held_plus_runs()
    {
        host.Pointers.Press(0, PlaceOf("Stars", "plus"));
        // The press counts once, and repeats begin only after a delay longer than 0.3 seconds.
        host.Run(0.3f);
        Assert.Equal("1", ValueOf("Stars"));
        host.Run(1.5f);
        Assert.InRange(int.Parse(ValueOf("Stars")), 10, 98);
        host.Pointers.Release(0, PlaceOf("Stars", "plus"));
        // The release is taken in by this step, so the value is read after it and must then stand
        // still.
        host.Step();
        string reached = ValueOf("Stars");
        host.Run(1);
        Assert.Equal(reached, ValueOf("Stars"));
    }

    /// <summary>In either mode, where the host throws what goes wrong.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_button_can_be_clicked(bool inJourney)
    {
        var opened = new List<Uri>();
        // Takes the place of opening a real browser and notes each address instead.
        host.Single<Browser>().Show = opened.Add;
        if (inJourney)
            hand.EnterLevel(4);
        foreach (string page in new[] { "Round", "Weapons", "Journey", "Plans" })
        {
            Click(page);
            // The buttons are copied into an array before the first click, because a click may
            // change the tree that is being walked.
            foreach (var tool in host.Root.Find("tools")!.Find(page)!.Children)
                foreach (var button in tool.AllBelow<Button>().ToArray())
                {
                    // Null for a tool without a value. One that has a plus must show another value
                    // after the click.
                    string? before = tool.Find("value")?.Get<Label>().Text;
                    host.Click(button.Object.ToWorld(button.Object.Rect.Middle));
                    host.Run(0.2f);
                    if (button.Object.Name == "plus")
                        Assert.NotEqual(before, tool.Find("value")!.Get<Label>().Text);
                }
        }
        // Among all the buttons of the four pages, exactly one opens an address, and does so once.
        Assert.Single(opened);
    }

    /// <summary>Plays on until the page names its file.</summary>
    private async Task<string> WaitForResult()
    {
        do
        {
            // The page changes only while the game steps, and the short wait leaves the running
            // test some time. The token ends the loop if the result never comes.
            host.Step();
            await Task.Delay(1, TestContext.Current.CancellationToken);
        }
        while (!Info.Text.StartsWith("Tested"));
        // The second line of the text is the file name, without its folder.
        return Path.Combine(WeaponTesting.FolderIn(host.DataFolder), Info.Text.Split('\n')[1]);
    }

    /// <summary>A part of a tool on the page in front.</summary>
    private SceneObject Find(string tool, string part) =>
        panel.Object.AllBelow<Graphic>().Select(static graphic => graphic.Object).First(found => found.Name == part && Above(found).Any(above => above.Name == tool));

    private bool IsOn(string tool) => Find(tool, "light").Get<Image>().Enabled;

    /// <summary>
    /// Goes from the parent up to the root and leaves out the item itself, so a part is never taken
    /// for its own tool.
    /// </summary>
    private static IEnumerable<SceneObject> Above(SceneObject item)
    {
        for (var above = item.Parent; above != null; above = above.Parent)
            yield return above;
    }

    /// <summary>
    /// The origin of the part, in world coordinates, which is where the pointer presses.
    /// </summary>
    private Vector2 PlaceOf(string tool, string part) => Find(tool, part).ToWorld(default);

    private string ValueOf(string tool) => Find(tool, "value").Get<Label>().Text;

    /// <summary>
    /// The step afterwards lets the panel take the click in, so a check may follow directly unless
    /// the effect itself needs time.
    /// </summary>
    private void Click(string tool, string part = "caption")
    {
        host.Click(PlaceOf(tool, part));
        host.Step();
    }
}
