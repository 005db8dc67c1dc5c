namespace Lumaret.Core;

/// <summary>The points of a round where other features join in. Each is called within the step that it names.</summary>
public sealed class MainGameStateListener
{
    public Action? StartNewGame { get; set; }

    public Action? GameStart { get; set; }

    public Action? BeforePutBlockGroup { get; set; }

    public Action? GenBlockGroup { get; set; }

    public Action? GenBlockGroupEnd { get; set; }

    public Action? GameOver { get; set; }
}
