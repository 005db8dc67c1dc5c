using Lumaret.Core;
using Lumaret.Journey;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;
using Lumaret.Startup;

namespace Lumaret.Studio;

/// <summary>The game beside the panel, whatever mode it is in, and what can be done to a round from outside.</summary>
public sealed class PanelGame(Host host)
{
    private readonly Dictionary<BaseGameData, ITraySource> trays = [];

    public Host Host => host;

    public TrayWishes Wishes { get; } = new();

    /// <summary>The level that is being played, or null.</summary>
    public JGameData? Journey => host.Procedures.Current is ProcedureRazazorArov journey ? IfPlayed(journey.GetGameData()) : null;

    /// <summary>The classic round that is being played, or null.</summary>
    public GameData? Classic => host.Procedures.Current is ProcedureGameMain classic ? IfPlayed(classic.GetGameData()) : null;

    /// <summary>What is being played, in whatever mode.</summary>
    public BaseGameData? Data => Journey ?? (BaseGameData?)Classic;

    public SceneObject? Board => Data == null ? null : host.Root.AllBelow<IBlockGroupScreen>().FirstOrDefault()?.Board;

    /// <summary>The journey's own trays, which know how the last of them came about. Null until it has been visited.</summary>
    public JourneyTrays? LevelTrays { get; private set; }

    /// <summary>Lets the developer's wishes be dealt.</summary>
    public ITraySource ChooseTrays(BaseGameData game, ITraySource own)
    {
        LevelTrays = own as JourneyTrays ?? LevelTrays;
        return trays[game] = Wishes.Over(game, own);
    }

    /// <summary>Fills an empty cell, or empties a filled one.</summary>
    public void Flip(int x, int y)
    {
        if (Data is not { } game)
            return;
        game.GetChessBoard()[x, y] = game.ChessBoardIsEmpty(x, y) ? 1 : BlockIds.Empty;
        Fire(ChessBlockInitEvent.Create(game.BasicData));
        game.CheckGameOver(out _); // marks the groups that fit nowhere now. The round is judged when the next one is placed
        Fire(BlockGroupStateChangeEvent.Create(game.GetBottomBlocks()));
        game.SaveData();
    }

    /// <summary>Puts another tray in the place of the present one.</summary>
    public void Deal()
    {
        if (Data is not { } game)
            return;
        game.RemoveAllBottomBlockGroup();
        var tray = game.TakeTray(trays[game].Deal());
        (game as JGameData)?.AddGems();
        game.SaveData();
        Fire(BlockGroupReGeneratorEvent.Create(tray));
        Judge();
    }

    /// <summary>Ends the round or the attempt, and offers no revive.</summary>
    public void End()
    {
        Data?.RemoveAllBottomBlockGroup(); // who has nothing to place is stuck
        Judge();
        GameEntry.UI.GetUIForm(UIFormId.SecondChance)?.Close(ignoreFade: true);
        Fire(SecondChanceFailedEvent.Create());
    }

    /// <summary>Lets the game find out whether the round goes on.</summary>
    public void Judge()
    {
        Fire(BlockGroupGeneratorEndEvent.Create()); // one that still waits for its tray would judge nothing
        Fire(RotateBoosterUnSelectedEvent.Create());
    }

    /// <summary>Behind the form at the end lie the data of the next round, which has no tray yet.</summary>
    private static T? IfPlayed<T>(T game) where T : BaseGameData => game.CheckNeedGenBlock() ? null : game;

    private void Fire(GameEvent happened) => host.Events.FireNow(this, happened);
}
