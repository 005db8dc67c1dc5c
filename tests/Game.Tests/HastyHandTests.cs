/*
 * Plays random moves, interruptions and restarts against a headless game and checks that the
 * picture on screen agrees with the state the game holds. Start builds the host and the hand that
 * plays it, and runs again in the middle of a game to imitate a restart on the same saved folder.
 * Every fourth step that had a move to make, CompareAtRest lets the animations settle and compares
 * the board, the trays and the score; CompareLevel takes over from it inside a journey level.
 * Seeds fix both the moves and the deals, so a failing run can be repeated.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Journey;
using Lumaret.Journey.Presentation;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;

namespace Lumaret.Tests;

public sealed class HastyHandTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private HeadlessHost host;
    private ClassicHand hand;

    public HastyHandTests() => Start();

    /// <summary>
    /// Looked up anew on each use, because Start replaces the host and a kept screen would belong
    /// to the disposed one.
    /// </summary>
    private IBlockGroupScreen Screen => host.Root.AllBelow<IBlockGroupScreen>().First();

    private JGameData Journey => host.Procedures.GetProcedure<ProcedureRazazorArov>().GetGameData();

    public void Dispose()
    {
        // The host goes first, since its saved data lives in the folder.
        host.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 0)]
    [InlineData(3, 0)]
    [InlineData(4, 1)]  // gems
    [InlineData(7, 4)]  // points
    [InlineData(5, 7)]  // apples and letters
    [InlineData(6, 21)] // parcels and stones
    public void What_is_seen_in_the_end_is_what_the_game_holds(int seed, int level)
    {
        var random = new Random(seed);
        hand.SkipTutorial();
        // Level 0 stands for the classic round, in which no level is entered.
        if (level > 0)
            hand.EnterLevel(level);
        for (int step = 1; step < 60; step++)
        {
            // Without a move the pattern fails on null and the step is used up waiting, which also
            // skips the comparison below.
            if (hand.FindMove() is not var (slot, cell))
            {
                host.Run(1); // the next tray or round is on its way
                hand.WaitForLevel();
                continue;
            }
            // Of twelve numbers four interrupt the game and the other eight drop a block, so about
            // two steps in three are plain moves.
            switch (random.Next(12))
            {
                // The new host reads what the old one saved in the same folder, so the game must
                // resume from there.
                case 0:
                    host.Dispose();
                    Start();
                    if (level > 0)
                        hand.ReturnToLevel();
                    break;
                case 1:
                    GameEntry.Event.Fire(this, GameReplayEvent.Create());
                    break;
                case 2:
                    GameEntry.UI.OpenUIForm(UIFormId.ColorSettingForm, new SettingFormData(OnSettingClickPage.Classic));
                    host.Step();
                    GameEntry.UI.GetUIForm(UIFormId.ColorSettingForm)?.Close(ignoreFade: true);
                    break;
                // The block is held over a cell where it would fit, but the pointers are lost
                // instead of released.
                case 3:
                    hand.DragOver(slot, cell);
                    host.Pointers.LoseAll();
                    break;
                default:
                    hand.Drop(slot, cell);
                    break;
            }
            // The pause is random and below 0.4, so the next action can fall into a running
            // animation.
            host.Step(random.NextSingle() * 0.4f);
            if (step % 4 == 0)
                CompareAtRest();
        }
    }

    /// <summary>
    /// The attribute tells the compiler that the constructor, which only calls this method, leaves
    /// neither field null.
    /// </summary>
    [MemberNotNull(nameof(host), nameof(hand))]
    private void Start()
    {
        var clock = new ManualClock(new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 5, Clock = clock });
        hand = ClassicHand.Start(host);
    }

    private void CompareAtRest()
    {
        // Moves and fades must have ended, or blocks still on their way would count as misplaced.
        host.Run(4);
        hand.PassIslands();
        if (hand.FindMove() == null || host.Root.AllBelow<UGuiForm>().Any())
            return; // the round has ended
        // Both sides are drawn as text, so a failure shows the two boards. A block that is there
        // but hidden, shifted or scaled counts as an empty cell.
        Assert.Equal(Draw((x, y) => Screen.BoardMask[x, y]), Draw((x, y) => Screen.Blocks.BlockAt(x, y) is { } block && IsAt(block.Object, ChessBoardBlocks.BlockPosition(x, y), Screen.Board, 1)));
        foreach (var group in host.Root.AllBelow<BottomUIController>().First().GetBlockGroups().OfType<BlockGroupEntity>())
            Assert.All(group.BlockEntityIndex.Values, block => Assert.True(IsAt(block.Object, block.Object.Position, group.Object, GameConfig.GroupInitScale)));
        Assert.DoesNotContain(host.Root.AllBelow<Canvas>(), form => form.Object.Name.EndsWith("(Clone)")); // what is left of a closed one
        if (GameEntry.GameMode == GameMode.Common)
            Assert.Equal(MainGameManager.Instance.MainGameDataGetter?.GetRealTimeScore().ToString(), host.Root.Find("score_number")?.Get<Label>().Text);
        else
            CompareLevel();
    }

    private void CompareLevel()
    {
        var (level, board) = (Journey.JLevelData, Journey.GetChessBoard());
        // A cell without a block on screen is read as empty, so a leftover block and a missing one
        // both fail here.
        for (int x = 0; x < BoardMask.Size; x++)
            for (int y = 0; y < BoardMask.Size; y++)
                Assert.Equal(board[x, y], Screen.Blocks.BlockAt(x, y)?.BlockEntityData?.BlockId ?? BlockIds.Empty);
        // The label stops at the goal: a score of 130 with 120 needed must read 120. For collected
        // goals a hidden count stands for 0 missing, and the order of the goals must agree too.
        if (level.CurMode == JLevelMode.Score)
            Assert.Equal(Math.Min(level.Score, level.CurNeedScore).ToString(), host.Root.Find("current")?.Get<Label>().Text);
        else
            Assert.Equal(level.CurCollectSetting.Select(goal => $"{goal.ItemId} {goal.Missing}"),
                host.Root.AllBelow<JCollectItemIndicator>().Select(goal => $"{goal.ItemId} {(goal.Count.Object.Active ? goal.Count.Text : "0")}"));
    }

    /// <summary>Whether it is seen at a place of another object, upright and in that size.</summary>
    private static bool IsAt(SceneObject item, Vector2 place, SceneObject other, float scale)
    {
        // The world image of the x axis, less that of the origin, gives turn and size at once:
        // upright at scale 1 it is (1, 0), while a quarter turn moves the length into y.
        var middle = item.ToWorld(default);
        return item.IsActiveInTree && Vector2.Distance(middle, other.ToWorld(place)) < 1 && Vector2.Distance(item.ToWorld(Vector2.UnitX) - middle, new(scale, 0)) < 0.01f;
    }

    /// <summary>
    /// Row 0 asks for y = Size - 1, so the top of the board comes first in the text.
    /// </summary>
    private static string Draw(Func<int, int, bool> isFilled) => string.Join('/',
        Enumerable.Range(0, BoardMask.Size).Select(row => string.Concat(Enumerable.Range(0, BoardMask.Size).Select(x => isFilled(x, BoardMask.Size - 1 - row) ? '#' : '.'))));
}
