namespace Lumaret.Foundation;

/// <summary>Brings work to the main thread, the only one that may touch the game's state.</summary>
public static class MainThreadTask
{
    /// <summary>Runs the action in the next frame, or in this one when it is still updating. Any thread may call.</summary>
    public static void AddTask(Action action) => Host.Current.Post(action);
}
