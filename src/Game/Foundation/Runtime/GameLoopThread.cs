namespace Lumaret.Foundation.Runtime;

/// <summary>The game's own thread for work that has to keep its order. It starts when it is first asked for.</summary>
public sealed class GameLoopThread : SingletonScript<GameLoopThread>
{
    private readonly ZVFLoopThread thread = new();

    public void AddTask(Action act) => thread.Post(act);

    protected override void OnSingletonInit() => thread.Start("GameLoopThread");
}
