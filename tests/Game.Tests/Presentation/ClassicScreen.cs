using System.Numerics;
using Lumaret.Core;
using Lumaret.Engine.Drawing;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;
using Lumaret.Studio;
using Lumaret.Tests.Core;

namespace Lumaret.Tests.Presentation;

/// <summary>The whole game with a round on the classic screen, played by the pointer.</summary>
internal sealed class ClassicScreen : IDisposable
{
    private static readonly Vector2 BoardMiddle = new(0, 96), TrayMiddle = new(0, -598);

    /// <param name="board">From the top row down; a digit is a block's colour.</param>
    /// <param name="tray">Shapes, 0 for an empty slot.</param>
    /// <param name="streak">The streak that is under way.</param>
    /// <param name="dataFolder">Where the game is saved, to have another one go on with it.</param>
    /// <param name="isFresh">Whether a round is set up; else the saved one goes on.</param>
    public ClassicScreen(string board = "", int[]? tray = null, int streak = -1, string? dataFolder = null, bool isFresh = true)
    {
        Host = new HeadlessHost(LumaretGame.Setup with { DataFolder = dataFolder, Seed = 3, Clock = new ReadingClock() });
        LumaretGame.Start(Host);
        // All said before the first frame, which may lead into the tutorial.
        Data = Host.Procedures.GetProcedure<ProcedureGameMain>().GetGameData();
        Data.PlayerData.GuideLevel = PlayerData.MaxGuideLevel;
        if (isFresh)
        {
            Set(board, tray ?? [1, 1, 1]);
            (Data.GetStreakData().SequenceStep, Data.GetStreakData().ComboLeftStep) = (streak, streak < 0 ? 0 : 3);
        }
        Host.Run(0.3f);
        Find("loading").Active = false; // it waits for pictures that nobody draws here
        new ClassicHand(Host).EnterClassic();
        Host.Run(0.5f);
    }

    public HeadlessHost Host { get; }

    public GameData Data { get; }

    public GameUIController UI => GameUIController.Required;

    public IReadOnlyList<BlockGroupEntity?> Groups => UI.BottomUIController.GetBlockGroups();

    public string Score => Find("score_number").Get<Label>().Text;

    /// <summary>How many cells show where the held group would land.</summary>
    public int Ghosts => Find("ghosts").Children.Count;

    public int Blocks => Find("cells").Children.Count;

    public SceneObject Find(string name) => Host.Root.Find(name) ?? throw new ArgumentException($"There is no {name}.");

    public static Vector2 Slot(int slot) => TrayMiddle + BottomBlockGroupMono.GetBlockGroupLocation(slot);

    /// <summary>Where a pointer is that has dragged a group with its origin onto a cell.</summary>
    public Vector2 PointerFor(int slot, int x, int y)
    {
        var shape = Shapes.Get(Data.GetBottomBlocks()[slot]!.ShapeId);
        var fromOrigin = new Vector2(shape.CheckRightX, shape.CheckBottomY + shape.CheckTopY) / 2 * Look.Current.BlockSize;
        var lift = new Vector2(-5, 380);
        return BoardMiddle + ChessBoardBlocks.BlockPosition(x, y) + fromOrigin - lift;
    }

    public void Press(Vector2 place, int pointer = 0)
    {
        Host.Pointers.Press(pointer, place);
        Host.Step();
    }

    public void Move(Vector2 place, int pointer = 0)
    {
        Host.Pointers.Move(pointer, place);
        Host.Step();
    }

    public void Release(Vector2 place, int pointer = 0)
    {
        Host.Pointers.Release(pointer, place);
        Host.Step();
    }

    /// <summary>Drags a group with its origin onto a cell and lets it go.</summary>
    public void Place(int slot, int x, int y) => Host.Drag(Slot(slot), PointerFor(slot, x, y));

    /// <summary>As <see cref="Place"/>, but all within the frame to come: a fast hand, or a slow frame.</summary>
    public void Flick(int slot, int x, int y)
    {
        var place = PointerFor(slot, x, y);
        Host.Pointers.Press(0, Slot(slot));
        Host.Pointers.Move(0, place);
        Host.Pointers.Release(0, place);
    }

    public void Fire(GameEvent happened)
    {
        GameEntry.Event.Fire(this, happened);
        Host.Step();
    }

    /// <summary>Sets the data of a round that is worth 100 points. The views learn of it with the next round.</summary>
    public void Set(string board, int[] tray)
    {
        Data.Set(board, tray);
        Data.ScoreData.CurScore = 100;
    }

    public void Dispose()
    {
        Host.MakeCurrent();
        Host.Dispose();
    }
}
