namespace Lumaret.Foundation;

/// <summary>Puts something off for as long as the game runs, across all changes of scenes.</summary>
public static class CoroutineHelper
{
    /// <summary>Acts in the first frame in which the condition holds.</summary>
    public static void WaitUntil(Func<bool> predicate, Action action)
    {
        Host.Current.Routines.Start(Steps(), Host.Current.Root);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Until(predicate);
            action();
        }
    }

    /// <summary>Acts when this frame has been drawn.</summary>
    public static void WaitForEndOfFrame(Action action) => Host.Current.AtEndOfFrame(action);
}
