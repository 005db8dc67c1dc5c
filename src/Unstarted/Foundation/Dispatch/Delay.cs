namespace Lumaret.Foundation;

public static class Delay
{
    /// <summary>A routine that waits some game time and then acts. It ends with the component that runs it.</summary>
    public static IEnumerator<Wait> Run(Action action, float delaySeconds)
    {
        yield return Wait.Seconds(delaySeconds);
        action();
    }
}
