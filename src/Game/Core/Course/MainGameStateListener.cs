namespace Lumaret.Core;

/// <summary>The points of a round where other features join in. Each is called within the step that it names.</summary>
public sealed class MainGameStateListener
{
    public Action? StartNewGame { get; set; }

    public Action? GameStart { get; set; }

    public Action? BeforePutBlockGroup { get; set; }

    /// <summary>Gets the group, which lies on the board. Its lines are still there, and nothing is saved yet.</summary>
    public Action<BaseBlockGroupEntityData>? AfterPutBlockGroup { get; set; }

    public Action? GenBlockGroup { get; set; }

    public Action? GenBlockGroupEnd { get; set; }

    public Action? GameOver { get; set; }
}
