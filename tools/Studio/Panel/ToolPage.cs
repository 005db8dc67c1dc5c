namespace Lumaret.Studio;

/// <summary>A page of the panel. All that it lists appears there by itself.</summary>
public abstract class ToolPage
{
    /// <summary>What it tells about the game now.</summary>
    public abstract string Info { get; }

    public abstract IReadOnlyList<Tool> Tools { get; }
}
