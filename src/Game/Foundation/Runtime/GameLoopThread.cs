namespace Lumaret.Foundation.Runtime;

/// <summary>The game's own thread for work that has to keep its order. It starts when it is first asked for.</summary>
public sealed class GameLoopThread : SingletonScript<GameLoopThread>
{
    private readonly ZVFLoopThread thread = new();

    public void AddTask(Action act) => thread.Post(act);

    /// <summary>Waits until all that has been posted is done. For moments after which the program may be gone.</summary>
    public void Finish()
    {
        using var done = new ManualResetEventSlim();
        thread.Post(done.Set);
        done.Wait();
    }

    protected override void OnSingletonInit() => thread.Start("GameLoopThread");
}
