using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Studio;

namespace Lumaret.Tests;

public sealed class HastyHandTests : IDisposable
{
    private readonly TemporaryFolder folder = new();
    private HeadlessHost host;
    private ClassicHand hand;

    public HastyHandTests() => Start();

    private static GameUIController Screen => GameUIController.Required;

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void What_is_seen_in_the_end_is_what_the_round_holds(int seed)
    {
        var random = new Random(seed);
        hand.SkipTutorial();
        for (int step = 1; step < 60; step++)
        {
            if (hand.FindMove() is not var (slot, cell))
            {
                host.Run(1); // the next tray or round is on its way
                continue;
            }
            switch (random.Next(12))
            {
                case 0:
                    host.Dispose();
                    Start();
                    break;
                case 1:
                    GameEntry.Event.Fire(this, GameReplayEvent.Create());
                    break;
                case 2:
                    GameEntry.UI.OpenUIForm(UIFormId.ColorSettingForm, new SettingFormData(OnSettingClickPage.Classic));
                    host.Step();
                    GameEntry.UI.GetUIForm(UIFormId.ColorSettingForm)?.Close(ignoreFade: true);
                    break;
                case 3:
                    hand.DragOver(slot, cell);
                    host.Pointers.LoseAll();
                    break;
                default:
                    hand.Drop(slot, cell);
                    break;
            }
            host.Step(random.NextSingle() * 0.4f);
            if (step % 4 == 0)
                CompareAtRest();
        }
    }

    [MemberNotNull(nameof(host), nameof(hand))]
    private void Start()
    {
        var clock = new ManualClock(new DateTimeOffset(2026, 3, 1, 12, 0, 0, TimeSpan.Zero));
        host = new HeadlessHost(LumaretGame.Setup with { DataFolder = folder.Path, Seed = 5, Clock = clock });
        hand = ClassicHand.Start(host);
    }

    private void CompareAtRest()
    {
        host.Run(4);
        if (hand.FindMove() == null)
            return; // the round has ended
        Assert.Equal(Draw((x, y) => Screen.BoardMask[x, y]), Draw((x, y) => Screen.Blocks.BlockAt(x, y) is { } block && IsAt(block.Object, ChessBoardBlocks.BlockPosition(x, y), Screen.Board, 1)));
        foreach (var group in Screen.BottomUIController.GetBlockGroups().OfType<BlockGroupEntity>())
            Assert.All(group.BlockEntityIndex.Values, block => Assert.True(IsAt(block.Object, block.Object.Position, group.Object, GameConfig.GroupInitScale)));
        Assert.Equal(MainGameManager.Instance.MainGameDataGetter?.GetRealTimeScore().ToString(), host.Root.Find("score_number")?.Get<Label>().Text);
        Assert.DoesNotContain(host.Root.AllBelow<Canvas>(), form => form.Object.Name.EndsWith("(Clone)")); // what is left of a closed one
    }

    /// <summary>Whether it is seen at a place of another object, upright and in that size.</summary>
    private static bool IsAt(SceneObject item, Vector2 place, SceneObject other, float scale)
    {
        var middle = item.ToWorld(default);
        return item.IsActiveInTree && Vector2.Distance(middle, other.ToWorld(place)) < 1 && Vector2.Distance(item.ToWorld(Vector2.UnitX) - middle, new(scale, 0)) < 0.01f;
    }

    private static string Draw(Func<int, int, bool> isFilled) => string.Join('/',
        Enumerable.Range(0, BoardMask.Size).Select(row => string.Concat(Enumerable.Range(0, BoardMask.Size).Select(x => isFilled(x, BoardMask.Size - 1 - row) ? '#' : '.'))));
}
