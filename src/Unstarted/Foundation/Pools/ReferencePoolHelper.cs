namespace Lumaret.Foundation;

/// <summary>Records that are used again instead of being made anew.</summary>
public static class ReferencePoolHelper
{
    /// <summary>A record whose fields may still hold what its last user left: set all that matter.</summary>
    public static T Acquire<T>() where T : class, IPooled, new() => Host.Current.Pool.Acquire<T>();

    public static void SafeRelease(IPooled? reference)
    {
        if (reference != null)
            Host.Current.Pool.Release(reference);
    }
}
