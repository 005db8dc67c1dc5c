using Lumaret.Engine.Scenes;

namespace Lumaret.Engine.Framework;

/// <summary>
/// A window or page that covers part of the game, on the root of its template. Its instance is used again, so a form
/// sets all that can be seen whenever it opens.
/// </summary>
public abstract class Form : Component
{
    /// <summary>The key it was opened by.</summary>
    public string AssetName { get; internal set; } = "";

    /// <summary>The number of this opening, or 0 while it is closed.</summary>
    public int SerialId { get; internal set; }

    internal FormGroup Group { get; set; } = null!; // set before any of the hooks below can run

    /// <summary>From the lowest form of its group, 1, up.</summary>
    internal int Place { get; set; }

    internal bool PausesCovered { get; set; }

    internal bool IsPaused { get; set; }

    internal bool IsCovered { get; set; }

    /// <summary>Called once for an instance, before it opens for the first time.</summary>
    protected internal virtual void OnInit(object? userData) { }

    protected internal virtual void OnOpen(object? userData) { }

    protected internal virtual void OnClose(bool isShutdown) { }

    /// <summary>Closed, and ready to be used again.</summary>
    protected internal virtual void OnRecycle() { }

    /// <summary>A form above it has stopped it.</summary>
    protected internal virtual void OnPause() { }

    protected internal virtual void OnResume() { }

    /// <summary>Another form of its group lies above it.</summary>
    protected internal virtual void OnCover() { }

    protected internal virtual void OnReveal() { }

    /// <summary>It was open and has been brought to the front.</summary>
    protected internal virtual void OnRefocus(object? userData) { }

    /// <summary>Called each frame while it is open and not paused.</summary>
    protected internal virtual void OnUpdate(float elapseSeconds, float realElapseSeconds) { }

    /// <param name="depthInUIGroup">1 is the lowest form.</param>
    protected internal virtual void OnDepthChanged(int uiGroupDepth, int depthInUIGroup) { }
}
