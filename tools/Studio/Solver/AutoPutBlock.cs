using Lumaret.Core;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>Plays on the screen, for all to see, whatever mode it shows.</summary>
public sealed class AutoPutBlock(Host host, IPlanner planner)
{
    private const float SecondsBetweenMoves = 2, MoveSeconds = 0.3f, SecondsARow = 0.05f;

    private readonly GroupHand hand = new(host);
    private GameTimer? next;

    /// <summary>Whether a group is on its way.</summary>
    public bool IsBusy => hand.IsBusy;

    /// <summary>Whether it plays by itself. It stops when it finds no move.</summary>
    public bool IsPlaying => next is { IsDone: false };

    /// <summary>Lets it play by itself, or stops it.</summary>
    public void AutoPlay(bool isOn)
    {
        next?.Cancel();
        if (isOn)
            next = host.Timers.Register(SecondsBetweenMoves, () => AutoPlay(CheckPosition()), owner: host.Root);
    }

    /// <summary>Makes a move.</summary>
    /// <returns>False when nothing fits, nothing lies in the tray yet, or the round is over.</returns>
    public bool CheckPosition()
    {
        BaseGameData? game = host.Procedures.Current switch
        {
            ProcedureRazazorArov journey => journey.GetGameData(),
            ProcedureGameMain classic => classic.GetGameData(),
            _ => null, // the tutorial takes no move but its own
        };
        if (game == null || game.CheckNeedGenBlock())
            return false; // the screen can still show the last tray
        var tray = Enumerable.Range(0, GameConfig.DepthCount).Select(slot => hand.GroupIn(slot) is { } group ? Shapes.Get(group.EntityData.GroupData.ShapeId) : null);
        return planner.Plan(SolverBoard.Of(game.GetChessBoard()), [.. tray]) is [var (slot, cell), ..] && hand.Put(slot, cell, MoveSeconds + SecondsARow * cell.Y);
    }
}
