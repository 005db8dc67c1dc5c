using Lumaret.Core;
using Lumaret.Platform;
using Lumaret.Presentation.Shared;

namespace Lumaret.Journey.Presentation;

/// <summary>The root of the screen on which levels are played. It shows each block as the table says.</summary>
public sealed class JGameUIController : SceneSingleton<JGameUIController>, IBlockGroupScreen
{
    /// <summary>The last lines have burst by then.</summary>
    private const float SecondsUntilCleared = 0.9f;

    private int[,] board = new int[0, 0];

    public required JChessBoardUIController ChessBoard { get; set; }

    public required BottomUIController Tray { get; set; }

    public required JManController Man { get; set; }

    public bool IsDownTarget { get; set; }

    public bool IsGreyBlockOpen => ColorEffectSetting.Instance.IsGreyBlockOpen;

    public SceneObject Board => ChessBoard.Object;

    public ChessBoardBlocks Blocks => ChessBoard.Blocks;

    public BoardMask BoardMask => board.Length > 0 ? BoardMask.Of(board) : BoardMask.Full;

    public BaseBlockEntity? ShowBlock(BlockEntityData data) =>
        GameEntry.Entity.Show<BlockEntity>(data, JBlockHelper.Instance.GetBlockSettingData(data.BlockId).PrefabName, "Block");

    protected override void Init()
    {
        Listen<ChessBlockInitEvent>((_, level) => board = level.ChessBoardArr);
        Listen<JGameOverEvent>(OnLevelOver);
    }

    protected override void OnStart() => GameEntry.Event.Fire(this, HideLoadingUIEvent.Create(0.3f));

    private void OnLevelOver(object? sender, JGameOverEvent level)
    {
        if (level.IsWin)
            this.AttachTimer(SecondsUntilCleared, ClearAway);
        else
            Tray.BottomBlockGroupMono.GameOver();
    }

    /// <summary>The feast for a won level finds the board clear.</summary>
    private void ClearAway()
    {
        Blocks.ShrinkAll();
        Tray.BottomBlockGroupMono.ShrinkAll();
    }
}
