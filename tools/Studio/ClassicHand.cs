using System.Numerics;
using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Plays as a player does, with the pointer alone: classic rounds and levels. For tests and tools.</summary>
public sealed class ClassicHand(HeadlessHost host)
{
    private const int MostFrames = 100, MostFramesOfStart = 600;
    private const int MostPlacements = 200; // some rounds are kind for good, and this player does not tire
    private const float Eagerness = 0.25f;

    /// <summary>Starts the game and leads onto the classic screen.</summary>
    public static ClassicHand Start(HeadlessHost host)
    {
        LumaretGame.Start(host);
        var hand = new ClassicHand(host);
        hand.EnterClassic();
        return hand;
    }

    private IBlockGroupScreen Screen => host.Root.AllBelow<IBlockGroupScreen>().First();

    /// <summary>Waits until the classic screen can be played on. Who knows the game comes there over the home page.</summary>
    public void EnterClassic()
    {
        for (int frames = 0; GameUIController.Instance == null || (host.Shown("loading") ?? host.Shown("home_stage")) != null; frames++)
        {
            if (frames > MostFramesOfStart)
                throw new TimeoutException("The game does not get to the classic screen.");
            host.Step();
            if (host.Shown("loading") != null)
                continue;
            PassIslands();
            if (GameEntry.GameMode == GameMode.Journey)
                ProcedureChangeGameMode.ChangeTo(GameMode.Common); // the first hint leads there, wherever one clicks
        }
    }

    /// <summary>When the game has led to the islands: builds with all hammers, and goes on from the home page with what was played.</summary>
    public void PassIslands()
    {
        for (int patience = 100; host.Shown("home_stage") != null && patience > 0; patience--)
        {
            if (host.Shown("hold") is { } button)
                host.Pointers.Press(0, button.ToWorld(default));
            else if (host.Shown("page") != null)
                Click(GameEntry.GameMode == GameMode.Journey ? "adventure" : "classic");
            host.Run(0.5f);
        }
        host.Pointers.LoseAll();
        host.Step();
    }

    /// <summary>Leaves the tutorial, if it is there, for a first round.</summary>
    public void SkipTutorial()
    {
        if (Click("skip"))
            host.Run(1);
    }

    /// <summary>Goes into a level of the journey and waits until it can be played.</summary>
    public void EnterLevel(int number)
    {
        LevelVisit.Begin(number);
        WaitForLevel();
    }

    /// <summary>Goes on with the level that the last game has left.</summary>
    public void ReturnToLevel()
    {
        LevelVisit.Return();
        WaitForLevel();
    }

    /// <summary>Waits until the next level can be played, and clicks away what explains it or tells that the last one is lost.</summary>
    public void WaitForLevel()
    {
        host.Run(1);
        for (int patience = 20; patience > 0 && (host.Shown("JourneyLevelTip") ?? host.Shown("RazazorArovOver") ?? host.Shown("JourneyCollectionGuidanceForm") ?? host.Shown("blocker")) != null; patience--)
        {
            _ = Click("darkness") || Click("retry");
            host.Run(0.5f);
        }
    }

    /// <summary>A move that clears as many lines as one can, else one far down.</summary>
    /// <returns>The slot of the tray and where its group's origin goes, or null when nothing fits.</returns>
    public (int Slot, ChessPositionData Cell)? FindMove()
    {
        var board = Screen.BoardMask;
        (int Slot, ChessPositionData Cell)? best = null;
        var least = (Lines: 0, Cells: ulong.MaxValue); // the higher a group lies, the greater is its mask
        for (int slot = 0; slot < GameConfig.DepthCount; slot++)
            foreach (var placement in GroupIn(slot) is { } group ? Shapes.Get(group.EntityData.GroupData.ShapeId).Placements : [])
            {
                if (!board.Fits(placement.Cells))
                    continue;
                board.Place(placement.Cells, out int lines);
                if ((-lines, placement.Cells).CompareTo(least) < 0)
                    (least, best) = ((-lines, placement.Cells), (slot, placement.Origin));
            }
        return best;
    }

    /// <summary>Such a move, after what the last one has set off, when the next tray has come.</summary>
    public (int Slot, ChessPositionData Cell)? WaitForMove()
    {
        host.Run(1);
        TakeGifts();
        for (int patience = 6; FindMove() == null && patience > 0; patience--)
            host.Run(0.5f);
        return FindMove();
    }

    /// <summary>Empties a gift box and follows its hint: nothing else can be clicked before.</summary>
    public void TakeGifts()
    {
        bool hasLearned = false;
        for (int patience = 40; patience > 0; patience--)
        {
            if (host.Shown("booster_rotate_guidance") != null)
                hasLearned = Click("click");
            else if (host.Shown("FreeBonus") != null)
                _ = Click("take") || Click("cancel");
            else if (host.Shown("blocker") == null)
                break;
            host.Run(0.5f);
        }
        if (hasLearned)
            Click("booster_rotate"); // this player does not turn groups
    }

    /// <summary>Waits for such a move and makes it.</summary>
    /// <returns>Whether there was one.</returns>
    public bool Play()
    {
        if (WaitForMove() is not var (slot, cell))
            return false;
        Drop(slot, cell);
        return true;
    }

    /// <summary>Lets the solver place some groups, until nothing fits.</summary>
    public void Solve(int groups)
    {
        var solver = new AutoPutBlock(host, new OrderPlanner());
        for (; groups > 0 && WaitForMove() != null && solver.CheckPosition(); groups--)
            while (solver.IsBusy)
                host.Step();
    }

    /// <summary>Plays until nothing fits or it has been enough, and begins anew.</summary>
    public void PlayRound()
    {
        for (int placed = 0; Play(); placed++)
            if (placed == MostPlacements)
            {
                GameEntry.Event.Fire(this, GameReplayEvent.Create());
                host.Run(1);
                return;
            }
        for (int patience = 20; patience > 0; patience--)
        {
            host.Run(0.5f);
            if ((host.Shown("again") ?? host.Shown("continue") ?? host.Shown("collect")) == null)
                continue;
            host.Run(1); // the card has to come to rest
            _ = Click("again") || Click("continue") || Click("collect");
            host.Run(0.5f);
            EnterClassic();
            return;
        }
        throw new TimeoutException("The round does not end.");
    }

    /// <summary>Drags the group of a slot so that its origin lies on a cell, and lets it go.</summary>
    public void Drop(int slot, ChessPositionData cell)
    {
        var (_, to) = DragOver(slot, cell);
        host.Pointers.Release(0, to);
        host.Step();
    }

    /// <summary>Where a pointer has to press and let go for such a drop. The group is back in its slot afterwards.</summary>
    public (Vector2 From, Vector2 To) FindWay(int slot, ChessPositionData cell)
    {
        var way = DragOver(slot, cell);
        host.Pointers.LoseAll();
        host.Run(0.5f);
        return way;
    }

    private bool Click(string name)
    {
        if (host.Shown(name) == null)
            return false;
        host.ClickOn(name);
        return true;
    }

    private BlockGroupEntity? GroupIn(int slot) =>
        host.Root.AllBelow<BottomUIController>().First().GetBlockGroups().ElementAtOrDefault(slot) is { BlockEntityIndex.Count: > 0 } group ? group : null; // a placed one is empty

    /// <summary>Drags the group of a slot so that its origin lies on a cell, and goes on holding it.</summary>
    public (Vector2 From, Vector2 To) DragOver(int slot, ChessPositionData cell)
    {
        var group = GroupIn(slot) ?? throw new ArgumentException($"There is no group in slot {slot}.");
        Vector2 from = group.Object.ToWorld(default), to = from + new Vector2(0, 60);
        host.Pointers.Press(0, from);
        host.Run(0.3f); // the blocks rise to where they hover above the pointer
        host.Pointers.Move(0, to); // a hand that hardly moves has only clicked
        host.Step();
        // They may run ahead of it or come late, so the eye leads the hand.
        var wanted = Screen.Board.ToWorld(ChessBoardBlocks.BlockPosition(cell.X, cell.Y));
        for (int frame = 0; frame < MostFrames && group.BlockEntityIndex.TryGetValue(0, out var origin); frame++)
        {
            var missing = wanted - origin.Object.ToWorld(default);
            if (missing.Length() < 2)
                break;
            to += missing * Eagerness;
            host.Pointers.Move(0, to);
            host.Step();
        }
        return (from, to);
    }
}
